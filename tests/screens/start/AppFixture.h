#pragma once

#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/platform/Platform.h"
#include "engine/storage/TemporaryFolder.h"
#include "engine/text/Text.h"
#include "tests/engine/support/Frames.h"
#include "tools/programs/LocalApp.h"
#include "ui/UIPopup.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <gmock/gmock.h>

namespace Plumvine::Testing
{

using namespace Trellis::Testing;

// A test of the whole app, in English, for what a journey cannot see or bring about.
class AppFixture : public testing::Test
{
protected:
    explicit AppFixture(LocalAppOptions const& options = {})
        : m_app(m_folder.Root(), options)
    {
    }

    void Launch() const
    {
        Platform::Get().SetSystemLanguage("en-US");
        m_app.Launch();
    }

    static void WaitForScene(std::string_view name)
    {
        StepUntil([name] { return LocalApp::SceneName() == name; });
    }

    static std::vector<Ref<UIPopup>> Popups()
    {
        auto const service = App::Get<UIService>();
        return service ? service->Popups() : std::vector<Ref<UIPopup>>();
    }

    // Waits for a dialog, closes it by the back key, and gives its texts, each followed by "|".
    static std::string AnswerDialog()
    {
        StepUntil([] { return !Popups().empty(); });
        std::string texts;
        for (auto const& text : Popups().back()->Node().FindAllDown<Text>())
            texts += text->Node().IsActiveInHierarchy() ? text->GetText() + "|" : "";
        App::Get<UIService>()->OnClickBackKey();
        return texts;
    }

    TemporaryFolder m_folder;
    LocalApp m_app;
};

}
