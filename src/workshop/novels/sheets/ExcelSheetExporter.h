#pragma once

#include "core/Result.h"
#include "engine/base/Enum.h"
#include "engine/drawing/Bitmap.h"
#include "engine/objects/Object.h"

#include <functional>

namespace Corvelle::AssetManagement
{
class IAssetMgr;
}

namespace Plumvine
{
class AnimationFacialTable;
class AnimationMotionTable;
class BackgroundTable;
}

namespace Plumvine::Workshop
{

TRELLIS_ENUM(ExcelSheetExportError, int, TemplateLoadFailed, InvalidTemplate, BackgroundSheetNotFound, BackgroundTextureLoadFailed,
    FacialSheetNotFound, MotionSheetNotFound);

// Makes the workbook that authors fill in: the template, with the names of all backgrounds, expressions and motions.
class ExcelSheetExporter : public Object
{
public:
    static constexpr std::string_view TEMPLATE_FILE = "ExcelSheetTemplate_20220712.xlsx";

    // The loaders give nothing for what does not exist.
    using IExcelTemplateLoader = std::function<std::optional<Bytes>(std::string_view filename)>;
    using ILocalTextProvider = std::function<std::string(std::string const& localKey)>;
    using IBackgroundTextureProvider = std::function<Task<std::optional<Bitmap>>(std::string path, CancellationToken)>;

    ExcelSheetExporter(BackgroundTable const&, AnimationFacialTable const&, AnimationMotionTable const&, IExcelTemplateLoader,
        ILocalTextProvider, IBackgroundTextureProvider);

    // Only names and pictures are gathered on the main thread.
    Task<Result<Bytes, ExcelSheetExportError>> Export(CancellationToken = {});

private:
    std::optional<Bytes> LoadTemplate() const;

    BackgroundTable const& m_backgroundTable;
    AnimationFacialTable const& m_facialTable;
    AnimationMotionTable const& m_motionTable;
    IExcelTemplateLoader m_excelTemplateLoader;
    ILocalTextProvider m_localTextProvider;
    IBackgroundTextureProvider m_backgroundTextureProvider;
};

// With the app's template, texts and pictures.
class ExcelSheetExporterImpl final : public ExcelSheetExporter
{
public:
    ExcelSheetExporterImpl(
        Ref<AssetManagement::IAssetMgr>, BackgroundTable const&, AnimationFacialTable const&, AnimationMotionTable const&);
};

}
