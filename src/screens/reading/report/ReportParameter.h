#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

#include <cstdint>
#include <string>

namespace Plumvine::Screens
{

enum class ReportedType
{
    NOVEL,
    COMMENT,
};

struct ReportParameter
{
    ReportedType Type = ReportedType::NOVEL;
    int64_t Id = 0; // Of the novel or of the comment.
    std::string NovelName;
    std::string WriterName; // Blank for a writer who has withdrawn.
    std::string Contents; // The comment's text.
};

UI_VIEW(ReportScreen, ReportParameter, Const::UI::Path::NOVEL_REPORT_SCREEN);

}
