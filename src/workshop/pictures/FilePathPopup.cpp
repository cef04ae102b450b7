/*
 * Asks for a path in a text field and closes with the chosen file, or with an empty optional on
 * cancelling. Confirm resolves the text and takes the way for saving when the request has a name
 * to save, else the one for opening. Either way ends in an answer or in a refusal that leaves the
 * popup open; saving over a file first asks for consent. Nothing is read or written here, only the
 * state of the path is looked at.
 */
#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "ui/UIPopup.h"
#include "ui/UIService.h"
#include "ui/controls/AlertMessageContainer.h"
#include "ui/controls/inputs/InputFieldAids.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/pictures/FilePathPopupParameter.h"

#include <cstdlib>

namespace Plumvine::Workshop
{

namespace
{

Path HomeFolder()
{
    // The variable may be unset, and a path must not be built from null.
    auto const* const home = std::getenv("HOME");
    return home ? home : "/";
}

// What does not begin at the root begins in the home folder, with or without a "~".
Path Resolve(std::string_view typed)
{
    typed = TrimWhiteSpace(typed);
    // Joining with an absolute path drops the left side, so "/tmp/a.png" stays as it is, while
    // "a.png" and "~/a.png" both land in the home folder.
    return HomeFolder() / (typed.starts_with("~/") ? typed.substr(2) : typed == "~" ? "" : typed);
}

// What cannot be looked at counts as missing.
std::filesystem::file_status StatusOf(Path const& path)
{
    // With an error code the call does not throw, and a failed look passes neither the test for a
    // folder nor the one for a regular file.
    std::error_code ignored;
    return status(path, ignored);
}

}

// Stands in for the desktop's file dialog where there is none.
class FilePathPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { Service().ClosePopup(this, std::optional<Path>()); }

private:
    void OnShow() override { m_inputField->Focus(); }
    void Confirm();
    void ChooseToOpen(Path const&);
    void ChooseToSave(Path const&);
    void Refuse(std::string_view reasonKey);
    void Answer(Path const& file) { Service().ClosePopup(this, std::optional(file)); }

    Ref<Text> m_titleText;
    Ref<Text> m_guideText;
    Ref<InputField> m_inputField;
    Ref<AlertMessageContainer> m_alertContainer;
    Ref<Button> m_confirmButton;
    std::vector<Ref<Button>> m_cancelButtons;

    TRELLIS_DESCRIBE(FilePathPopup, m_titleText, m_guideText, m_inputField, m_alertContainer, m_confirmButton, m_cancelButtons)
};

TRELLIS_COMPONENT(FilePathPopup);

void FilePathPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    auto const& request = ParameterAs<FileDialog::Request>();
    m_titleText->SetText(request.Title);
    m_guideText->SetText(GetString("FILE_TEXT_PATH_GUIDE", fmt::format("{}", fmt::join(request.Type.Extensions, ", "))));
    // Confirmed unchanged, this saves into the home folder under the suggested name.
    if (request.NameToSave)
        m_inputField->SetText("~/" + *request.NameToSave);

    ClickAtEnter(*m_inputField, m_confirmButton);
    // The field looks wrong for as long as the alert is shown.
    m_alertContainer->ShownChanged.Connect(this, [this](bool isShown) { ShowState(m_inputField->Node(), ControlState::Error, isShown); });
    m_confirmButton->OnClick(this, [this] { Confirm(); });
    for (auto const& button : m_cancelButtons)
        button->OnClick(this, [this] { OnClose(); });
}

void FilePathPopup::Confirm()
{
    auto const& nameToSave = ParameterAs<FileDialog::Request>().NameToSave;
    auto const path = Resolve(m_inputField->GetText());
    // A folder alone is enough when saving: if "~/Pictures" exists and the suggested name is
    // "a.png", the file becomes "~/Pictures/a.png".
    if (nameToSave)
        ChooseToSave(is_directory(StatusOf(path)) ? path / *nameToSave : path);
    else
        ChooseToOpen(path);
}

void FilePathPopup::ChooseToOpen(Path const& file)
{
    if (is_regular_file(StatusOf(file)))
        Answer(file);
    else
        Refuse("FILE_ERROR_NO_FILE");
}

void FilePathPopup::ChooseToSave(Path const& file)
{
    // Comes before the test for a new file, which a path in a missing folder would pass as well.
    if (!is_directory(StatusOf(file.parent_path())))
        return Refuse("FILE_ERROR_NO_FOLDER");
    if (!exists(StatusOf(file)))
        return Answer(file);
    // The name may belong to a folder or a device, which cannot be replaced by a file.
    if (!is_regular_file(StatusOf(file)))
        return Refuse("FILE_ERROR_NO_FILE");
    // The answer waits for the confirmation, so the path is captured by copy. Without it this
    // popup stays open and the path can be changed.
    Service().ShowPopupUI<NoticePopup>(
        {.MessageText = GetString("FILE_TEXT_REPLACE"), .Cancelable = true, .OnClickConfirm = {this, [this, file] { Answer(file); }}});
}

// A click has ended the editing, and the author is about to correct the path.
void FilePathPopup::Refuse(std::string_view reasonKey)
{
    m_inputField->Focus();
    m_alertContainer->UpdateMessage(GetString(reasonKey));
}

}
