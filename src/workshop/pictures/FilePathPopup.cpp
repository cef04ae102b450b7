#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "ui/UIPopup.h"
#include "ui/UIService.h"
#include "ui/controls/AlertMessageContainer.h"
#include "workshop/pictures/FilePathPopupParameter.h"

#include <cstdlib>

namespace Plumvine::Workshop
{

namespace
{

Path HomeFolder()
{
    auto const* const home = std::getenv("HOME");
    return home ? home : "/";
}

// What does not begin at the root begins in the home folder, with or without a "~".
Path Resolve(std::string_view typed)
{
    typed = TrimWhiteSpace(typed);
    return HomeFolder() / (typed.starts_with("~/") ? typed.substr(2) : typed == "~" ? "" : typed);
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
    std::string_view ObjectionToSaving(Path const&);

    Ref<Text> m_titleText;
    Ref<Text> m_guideText;
    Ref<InputField> m_inputField;
    Ref<AlertMessageContainer> m_alertContainer;
    Ref<Button> m_confirmButton;
    std::vector<Ref<Button>> m_cancelButtons;
    Path m_fileToReplace;

    TRELLIS_DESCRIBE(FilePathPopup, m_titleText, m_guideText, m_inputField, m_alertContainer, m_confirmButton, m_cancelButtons)
};

TRELLIS_COMPONENT(FilePathPopup);

void FilePathPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    auto const& request = ParameterAs<FileDialog::Request>();
    m_titleText->SetText(request.Title);
    m_guideText->SetText(GetString("FILE_TEXT_PATH_GUIDE", fmt::format("{}", fmt::join(request.Type.Extensions, ", "))));
    if (request.NameToSave)
        m_inputField->SetText("~/" + *request.NameToSave);

    m_inputField->Submitted.Connect(this, [this](auto const&) { Confirm(); });
    m_confirmButton->OnClick(this, [this] { Confirm(); });
    for (auto const& button : m_cancelButtons)
        button->OnClick(this, [this] { OnClose(); });
}

void FilePathPopup::Confirm()
{
    auto const& nameToSave = ParameterAs<FileDialog::Request>().NameToSave;
    auto file = Resolve(m_inputField->GetText());
    std::error_code ignored;
    if (nameToSave && is_directory(file, ignored))
        file /= *nameToSave;

    auto const objection = nameToSave ? ObjectionToSaving(file) : is_regular_file(file, ignored) ? "" : "FILE_ERROR_NO_FILE";
    if (objection.empty())
        Service().ClosePopup(this, std::optional(file));
    else
        m_alertContainer->UpdateMessage(GetString(objection));
}

// An existing file is objected to once.
std::string_view FilePathPopup::ObjectionToSaving(Path const& file)
{
    std::error_code ignored;
    if (!exists(file, ignored))
        return is_directory(file.parent_path(), ignored) ? "" : "FILE_ERROR_NO_FOLDER";
    if (!is_regular_file(file, ignored))
        return "FILE_ERROR_NO_FILE";
    return std::exchange(m_fileToReplace, file) == file ? "" : "FILE_TEXT_REPLACE";
}

}
