/*
 * Fills a workbook template with the ids, names and pictures an author needs for writing an
 * episode. Export loads the template and collects everything from the tables, texts and textures
 * first; then it moves the collected data to a worker, where Fill writes, protects and saves the
 * sheets. The template, text and texture sources are passed in as functions, and
 * ExcelSheetExporterImpl binds them to the app's resources. Expected failures come back as
 * ExcelSheetExportError values.
 */
#include "workshop/novels/sheets/ExcelSheetExporter.h"

#include "engine/base/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/storage/Resources.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/Worker.h"
#include "engine/text/Utf16.h"
#include "engine/workbook/Workbook.h"
#include "foundation/assets/AssetScope.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "ui/UIService.h"
#include "workshop/novels/sheets/EpisodeSheet.h"

namespace Plumvine::Workshop
{

using enum ExcelSheetExportError;

namespace
{

constexpr PixelSize colourPictureSize{157, 100};
constexpr int jpegQuality = 80;
// Pictures stand in column C, behind the id in A and the name in B.
constexpr int pictureColumn = 3;

struct NameRow
{
    int64_t Id = 0;
    std::string Name;
    // Empty for facials and motions, and for backgrounds that have neither a colour nor an image
    // path.
    std::optional<Bitmap> Picture;
};

struct NameSheets
{
    std::vector<NameRow> Backgrounds;
    std::vector<NameRow> Facials;
    std::vector<NameRow> Motions;
};

std::vector<NameRow> NamesOf(auto const& table, ExcelSheetExporter::ILocalTextProvider const& getText)
{
    std::vector<NameRow> rows;
    for (auto const id : table.KeyList())
    {
        // Keys without a row are left out, which Export relies on when it looks the ids up again.
        if (auto const row = table.Get(id))
            rows.push_back({id, getText(row->localKey)});
    }
    return rows;
}

void LockSheet(Worksheet* sheet)
{
    // Null is accepted so that the result of FindSheet can be passed on directly for a sheet that
    // may be absent.
    if (sheet)
        sheet->Protect();
}

void WriteRows(Worksheet& sheet, std::vector<NameRow> const& rows)
{
    auto number = 0;
    for (auto const& row : rows)
    {
        // Numbering starts at row 1 with no header, which fits BuildNameToIdMap, as it reads these
        // sheets from their first stored row.
        sheet.SetRow(++number, {std::to_string(row.Id), row.Name});
        if (row.Picture)
            sheet.AddJpeg(number, pictureColumn, row.Picture->EncodeJpeg(jpegQuality));
    }
}

Result<Unit, ExcelSheetExportError> WriteCharacterAnimationRows(
    Workbook& workbook, std::string_view sheetName, std::vector<NameRow> const& rows)
{
    auto* const sheet = workbook.FindSheet(sheetName);
    // Anything but the facial sheet is reported as the motion sheet, so a third caller would need
    // an error of its own.
    if (!sheet)
        return Error(sheetName == EpisodeSheet::FACIAL_SHEET ? FacialSheetNotFound : MotionSheetNotFound);
    WriteRows(*sheet, rows);
    LockSheet(sheet);
    return Ok();
}

Result<Bytes, ExcelSheetExportError> Fill(Bytes const& file, NameSheets const& names)
{
    Workbook workbook(file);
    auto* const backgrounds = workbook.FindSheet(EpisodeSheet::BACKGROUND_SHEET);
    if (!backgrounds)
        return Error(BackgroundSheetNotFound);
    // Written before the sheet is protected.
    WriteRows(*backgrounds, names.Backgrounds);
    LockSheet(backgrounds);
    // Unlike the other sheets, this one may be missing without an error.
    LockSheet(workbook.FindSheet("Extrude"));

    if (auto const written = WriteCharacterAnimationRows(workbook, EpisodeSheet::FACIAL_SHEET, names.Facials); !written.IsOk())
        return Error(written.Error());
    if (auto const written = WriteCharacterAnimationRows(workbook, EpisodeSheet::MOTION_SHEET, names.Motions); !written.IsOk())
        return Error(written.Error());
    return Ok(workbook.Save());
}

// Pictures that are loaded already come at once, so each gets a frame of its own.
Task<std::optional<Bitmap>> BackgroundTextureProvider(Ref<AssetManagement::IAssetMgr> assetMgr, std::string path, CancellationToken token)
{
    co_await Frame::Next(token);
    AssetManagement::AssetScope<Texture> scope(std::move(assetMgr), std::move(path), token);
    auto const texture = co_await scope.Task;
    // The pixels are read while the scope still holds the texture, and the bitmap is what leaves
    // the function. A texture that is not alive gives nothing, which Export reports as
    // BackgroundTextureLoadFailed.
    co_return IsAlive(texture) ? std::optional(texture->ReadPixels()) : std::nullopt;
}

std::optional<Bytes> ExcelTemplateLoader(std::string_view filename)
{
    return Resources::Exists(filename) ? std::optional(Resources::Read(filename)) : std::nullopt;
}

std::string LocalTextProvider(std::string const& localKey)
{
    return UIService::GetString(localKey);
}

}

ExcelSheetExporter::ExcelSheetExporter(BackgroundTable const& backgroundTable, AnimationFacialTable const& facialTable,
    AnimationMotionTable const& motionTable, IExcelTemplateLoader excelTemplateLoader, ILocalTextProvider localTextProvider,
    IBackgroundTextureProvider backgroundTextureProvider)
    : m_backgroundTable(backgroundTable)
    , m_facialTable(facialTable)
    , m_motionTable(motionTable)
    , m_excelTemplateLoader(std::move(excelTemplateLoader))
    , m_localTextProvider(std::move(localTextProvider))
    , m_backgroundTextureProvider(std::move(backgroundTextureProvider))
{
}

Task<Result<Bytes, ExcelSheetExportError>> ExcelSheetExporter::Export(CancellationToken token)
{
    auto file = LoadTemplate();
    if (!file)
        co_return Error(TemplateLoadFailed);

    auto backgrounds = NamesOf(m_backgroundTable, m_localTextProvider);
    for (auto& entry : backgrounds)
    {
        // Not checked for null, because NamesOf kept only ids that have a row in this same table.
        auto const row = m_backgroundTable.Get(static_cast<int>(entry.Id));
        // A colour that cannot be parsed is drawn as black and does not stop the export.
        if (row->type == BGType::COLOR)
            entry.Picture = Bitmap(colourPictureSize, Color::Parse(row->color).value_or(Color::Black()));
        // An image background with a blank path is exported by id and name alone.
        if (row->type != BGType::IMAGE || IsEmptyOrWhiteSpace(row->path))
            continue;
        // Loaded one after another; the first picture that fails ends the whole export.
        entry.Picture = co_await m_backgroundTextureProvider(row->ThumbnailPath(), token);
        if (!entry.Picture)
            co_return Error(BackgroundTextureLoadFailed);
    }

    // The names are resolved here, before the worker starts, so the text provider is not called
    // from the worker.
    NameSheets names{std::move(backgrounds), NamesOf(m_facialTable, m_localTextProvider), NamesOf(m_motionTable, m_localTextProvider)};
    try
    {
        // The lambda owns the template and the names, so the worker does not depend on this
        // coroutine's locals. A WorkbookError thrown in Fill comes back through co_await and is
        // caught below.
        co_return co_await RunOnWorker([file = std::move(*file), names = std::move(names)] { return Fill(file, names); }, token);
    }
    catch (WorkbookError const& error)
    {
        Log::Error("The template is no workbook: {}", error.what());
        co_return Error(InvalidTemplate);
    }
}

std::optional<Bytes> ExcelSheetExporter::LoadTemplate() const
{
    // A loader that throws and one that returns nothing look the same to Export: both become
    // TemplateLoadFailed, and only the exception is logged.
    try
    {
        return m_excelTemplateLoader(TEMPLATE_FILE);
    }
    catch (std::exception const& error)
    {
        Log::Error("The template cannot be loaded: {}", error.what());
        return std::nullopt;
    }
}

// bind_front stores the asset manager as the first argument, so the exporter calls the provider
// with just a path and a token.
ExcelSheetExporterImpl::ExcelSheetExporterImpl(Ref<AssetManagement::IAssetMgr> assetMgr, BackgroundTable const& backgroundTable,
    AnimationFacialTable const& facialTable, AnimationMotionTable const& motionTable)
    : ExcelSheetExporter(backgroundTable, facialTable, motionTable, ExcelTemplateLoader, LocalTextProvider,
          std::bind_front(BackgroundTextureProvider, std::move(assetMgr)))
{
}

}
