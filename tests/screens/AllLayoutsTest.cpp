#include "engine/layout/Instantiate.h"
#include "engine/layout/XmlElement.h"
#include "engine/storage/Resources.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Trellis::Testing
{

namespace
{

// Layouts that elements name for later, as a list names its row.
void ExpectNamedLayoutsExist(XmlElement const& element)
{
    for (auto const* const attribute : {"row", "cell"})
    {
        auto const path = element.ValueOf(attribute);
        EXPECT_TRUE(path.empty() || LayoutExists(path)) << element.File << ":" << element.Line << ": no layout " << path;
    }
    for (auto const& child : element.Children)
        ExpectNamedLayoutsExist(child);
}

// Under an inactive parent no hook runs, so a layout needs none of the services that its screen asks for.
TEST(AllLayouts, Load)
{
    LogCapture const log;
    auto const parent = SceneObject::Create("parent");
    parent->SetSizeDelta({1080, 1920});
    parent->SetActive(false);

    auto const files = Resources::List("", ".xml");
    ASSERT_FALSE(files.empty());
    for (auto const& file : files)
    {
        auto const root = XmlElement::Read(file);
        if (root.Tag == "Styles" || root.Tag == "Log")
            continue;
        ExpectNamedLayoutsExist(root);
        EXPECT_NO_THROW(Instantiate(file.substr(0, file.rfind('.')), parent.Get())) << file;
    }
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

}

}
