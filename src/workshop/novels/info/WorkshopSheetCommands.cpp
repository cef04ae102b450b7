/*
 * Carries out the workbook commands of the novel info screen. An import picks a file, reads it
 * under a size limit, turns it into episode scripts and hands them to OnCreateWithImportScript. An
 * export asks for permission, builds the template in memory, asks where to save it and writes it.
 * The helpers in the unnamed namespace return failures as localized text, so the presenter's
 * methods only have to show it. The slow steps run under a SpinnerPopup with the presenter's
 * token.
 */
#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "core/App.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Worker.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf16.h"
#include "engine/workbook/Workbook.h"
#include "foundation/assets/IAssetMgr.h"
#include "foundation/tables/AppTableMgr.h"
#include "workshop/novels/info/WorkshopNovelInfoScreenPresenter.h"
#include "workshop/novels/sheets/ExcelSheetExporter.h"
#include "workshop/novels/sheets/ExcelSheetImporter.h"
#include "workshop/pictures/FilePicker.h"

namespace Plumvine::Workshop
{

namespace
{

FileType WorkbookType()
{
    return {UIService::GetString("WORKSHOP_SHEET_TEXT_FILE_TYPE"), {"xlsx"}};
}

LocalKey MessageFor(ExcelSheetExportError error)
{
    using enum ExcelSheetExportError;
    // There is no default case, so a compiler can warn when an enumerator is added without a
    // message. A value that matches no case reaches the return below, which puts the error itself
    // into the text.
    switch (error)
    {
    case TemplateLoadFailed: return "WORKSHOP_SHEET_ERROR_TEMPLATE_MISSING";
    case InvalidTemplate: return "WORKSHOP_SHEET_ERROR_TEMPLATE_INVALID";
    case BackgroundTextureLoadFailed: return "WORKSHOP_SHEET_ERROR_TEXTURE";
    // The three missing-sheet errors share one message and differ in the sheet name passed to it.
    case BackgroundSheetNotFound: return {"WORKSHOP_SHEET_ERROR_SHEET_MISSING", EpisodeSheet::BACKGROUND_SHEET};
    case FacialSheetNotFound: return {"WORKSHOP_SHEET_ERROR_SHEET_MISSING", EpisodeSheet::FACIAL_SHEET};
    case MotionSheetNotFound: return {"WORKSHOP_SHEET_ERROR_SHEET_MISSING", EpisodeSheet::MOTION_SHEET};
    }
    return {"WORKSHOP_SHEET_ERROR_UNKNOWN", error};
}

// The error is the message to show. No more is read than the size tells: a device, a pipe or a file of /proc might never end.
Task<Result<Bytes, std::string>> ReadWorkbookAsync(Path file, CancellationToken token)
{
    // A failed file_size throws filesystem_error, which derives from runtime_error, so a missing
    // file ends in the same message as a failed read.
    try
    {
        auto const size = std::filesystem::file_size(file);
        // A file of exactly sizeLimit bytes is still accepted. The check comes before the read, so
        // an oversized file is never loaded.
        if (size > Workbook::sizeLimit)
            co_return Error(UIService::GetString("WORKSHOP_SHEET_ERROR_TOO_LARGE"));
        // The lambda copies the path and the size, so the worker does not reach into this
        // coroutine's variables.
        co_return Ok(co_await RunOnWorker([=] { return Files::ReadRange(file, 0, size); }, token));
    }
    catch (std::runtime_error const& error)
    {
        Log::Error("The workbook cannot be read: {}", error.what());
        co_return Error(UIService::GetString("WORKSHOP_SHEET_ERROR_READ"));
    }
}

// The parameters are taken by value because the coroutine outlives the call that starts it.
Task<Result<List<IEpisodeScriptModel>, std::string>> Import(int64_t novelId, Path file, CancellationToken token)
{
    auto bytes = co_await ReadWorkbookAsync(std::move(file), token);
    if (!bytes.IsOk())
        co_return Error(bytes.Error());
    auto const importer = Make<ExcelSheetImporter>(
        App::Get<AssetManagement::IAssetMgr>(), App::Get<Services::CharacterPartService>(), App::Get<Services::CharacterService>());
    // Awaiting here, rather than passing the task on, keeps the importer alive until it has
    // finished.
    co_return co_await importer->Import(novelId, std::move(bytes).Value(), token);
}

Task<Result<Bytes, std::string>> GenerateTemplateFile(CancellationToken token)
{
    auto const& tables = *App::Get<AppTableMgr>();
    auto const exporter = Make<ExcelSheetExporterImpl>(
        App::Get<AssetManagement::IAssetMgr>(), tables.BackgroundTable(), tables.AnimationFacialTable(), tables.AnimationMotionTable());
    // Export can fail in two ways: by a returned error, which MessageFor translates, or by an
    // exception, whose text is shown in the unknown-error message.
    try
    {
        auto file = co_await exporter->Export(token);
        if (!file.IsOk())
            co_return Error(UIService::GetString(MessageFor(file.Error())));
        co_return Ok(std::move(file).Value());
    }
    catch (std::exception const& error)
    {
        Log::Error("The template cannot be made: {}", error.what());
        // The exception's text is foreign to the message, so it is escaped lest its characters be
        // read as rich text markup.
        co_return Error(UIService::GetString("WORKSHOP_SHEET_ERROR_UNKNOWN", EscapeRichText(error.what())));
    }
}

// Gives the message to show.
Task<std::string> SaveAsync(Path file, Bytes bytes)
{
    try
    {
        co_await Files::WriteAsync(std::move(file), std::move(bytes), Files::Kind::Replaceable);
        // Success also yields a message, so the caller shows the result without asking which it
        // was.
        co_return UIService::GetString("WORKSHOP_SHEET_TEXT_SAVED");
    }
    catch (FileError const& error)
    {
        Log::Error("The template cannot be saved: {}", error.what());
        co_return UIService::GetString("WORKSHOP_SHEET_ERROR_WRITE");
    }
}

}

Task<> WorkshopNovelInfoScreenPresenter::OnImport()
{
    auto const file = co_await PickFile();
    if (!file)
        co_return;
    // bind_front fixes the novel id and the path and leaves the token as the one argument that the
    // popup supplies.
    auto const lines = co_await SpinnerPopup::Run(*m_service, std::bind_front(Import, m_novelId, *file), m_token);
    if (lines.IsOk())
        OnCreateWithImportScript(lines.Value());
    else
        ShowNoticePopup(lines.Error());
}

Task<std::optional<Path>> WorkshopNovelInfoScreenPresenter::PickFile()
{
    return FilePicker::OpenAsync(m_service, WorkbookType(), m_token);
}

Task<> WorkshopNovelInfoScreenPresenter::OnExport()
{
    if (co_await FilePicker::RequestPermissionAsync(m_service, m_token))
        co_await ExportFile();
}

Task<> WorkshopNovelInfoScreenPresenter::ExportFile()
{
    // The template is built before a place is asked for, so a failure is reported without
    // troubling the author with a file dialog.
    auto bytes = co_await SpinnerPopup::Run(*m_service, GenerateTemplateFile, m_token);
    if (!bytes.IsOk())
        co_return ShowNoticePopup(bytes.Error());
    auto const file = co_await FilePicker::SaveAsync(m_service, WorkbookType(), std::string(ExcelSheetExporter::TEMPLATE_FILE), m_token);
    // No file means that no place was chosen, so the finished template is dropped without a
    // notice.
    if (!file)
        co_return;
    // The lambda refers to locals of this coroutine, which stay alive as the popup is awaited
    // below. It moves the bytes out and so may run only once. The token is not passed on to the
    // write.
    auto const save = [&](CancellationToken const&) { return SaveAsync(*file, std::move(bytes).Value()); };
    ShowNoticePopup(co_await SpinnerPopup::Run(*m_service, save, m_token));
}

void WorkshopNovelInfoScreenPresenter::ShowNoticePopup(std::string const& text)
{
    if (!IsEmptyOrWhiteSpace(text))
        m_service->ShowPopupUI<NoticePopup>({.MessageText = text});
}

}
