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
constexpr int pictureColumn = 3;

struct NameRow
{
    int64_t Id = 0;
    std::string Name;
    std::optional<Bitmap> Picture;
};

struct NameSheet
{
    std::string_view Name;
    ExcelSheetExportError IfMissing = InvalidTemplate;
    std::vector<NameRow> Rows;
};

std::vector<NameRow> NamesOf(auto const& table, ExcelSheetExporter::ILocalTextProvider const& getText)
{
    std::vector<NameRow> rows;
    for (auto const id : table.KeyList())
    {
        if (auto const row = table.Get(id))
            rows.push_back({id, getText(row->localKey)});
    }
    return rows;
}

void LockSheet(Worksheet* sheet)
{
    if (sheet)
        sheet->Protect();
}

void WriteRows(Worksheet& sheet, std::vector<NameRow> const& rows)
{
    auto number = 0;
    for (auto const& row : rows)
    {
        sheet.SetRow(++number, {std::to_string(row.Id), row.Name});
        if (row.Picture)
            sheet.AddJpeg(number, pictureColumn, row.Picture->EncodeJpeg(jpegQuality));
    }
}

Result<Bytes, ExcelSheetExportError> Fill(Bytes const& file, std::vector<NameSheet> const& sheets)
{
    Workbook workbook(file);
    for (auto const& content : sheets)
    {
        auto* const sheet = workbook.FindSheet(content.Name);
        if (!sheet)
            return Error(content.IfMissing);
        WriteRows(*sheet, content.Rows);
        LockSheet(sheet);
    }
    LockSheet(workbook.FindSheet("Extrude"));
    return Ok(workbook.Save());
}

// Pictures that are loaded already come at once, so each gets a frame of its own.
Task<std::optional<Bitmap>> BackgroundTextureProvider(Ref<AssetManagement::IAssetMgr> assetMgr, std::string path, CancellationToken token)
{
    co_await Frame::Next(token);
    AssetManagement::AssetScope<Texture> scope(std::move(assetMgr), std::move(path), token);
    auto const texture = co_await scope.Task;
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
        auto const row = m_backgroundTable.Get(static_cast<int>(entry.Id));
        if (row->type == BGType::COLOR)
            entry.Picture = Bitmap(colourPictureSize, Color::Parse(row->color).value_or(Color::Black()));
        if (row->type != BGType::IMAGE || IsEmptyOrWhiteSpace(row->path))
            continue;
        entry.Picture = co_await m_backgroundTextureProvider(row->ThumbnailPath(), token);
        if (!entry.Picture)
            co_return Error(BackgroundTextureLoadFailed);
    }

    std::vector<NameSheet> sheets;
    sheets.push_back({EpisodeSheet::BACKGROUND_SHEET, BackgroundSheetNotFound, std::move(backgrounds)});
    sheets.push_back({EpisodeSheet::FACIAL_SHEET, FacialSheetNotFound, NamesOf(m_facialTable, m_localTextProvider)});
    sheets.push_back({EpisodeSheet::MOTION_SHEET, MotionSheetNotFound, NamesOf(m_motionTable, m_localTextProvider)});
    try
    {
        co_return co_await RunOnWorker([file = std::move(*file), sheets = std::move(sheets)] { return Fill(file, sheets); }, token);
    }
    catch (WorkbookError const& error)
    {
        Log::Error("The template is no workbook: {}", error.what());
        co_return Error(InvalidTemplate);
    }
}

std::optional<Bytes> ExcelSheetExporter::LoadTemplate() const
{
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

ExcelSheetExporterImpl::ExcelSheetExporterImpl(Ref<AssetManagement::IAssetMgr> assetMgr, BackgroundTable const& backgroundTable,
    AnimationFacialTable const& facialTable, AnimationMotionTable const& motionTable)
    : ExcelSheetExporter(backgroundTable, facialTable, motionTable, ExcelTemplateLoader, LocalTextProvider,
          std::bind_front(BackgroundTextureProvider, std::move(assetMgr)))
{
}

}
