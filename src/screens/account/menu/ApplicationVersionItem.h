/*
 * Declares a menu row that shows a version next to its labels.
 */
#pragma once

#include "screens/account/menu/MenuItem.h"

namespace Plumvine::Screens
{

struct ApplicationVersionItemParameter : MenuItemParameter
{
    /* Leave it empty when the version is unknown. */
    std::optional<std::string> Version;
};

class ApplicationVersionItem final : public MenuItem
{
public:
    void OnLocalize() override;

private:
    Ref<Text> m_versionText;

    TRELLIS_DESCRIBE(ApplicationVersionItem, m_versionText);
};

}
