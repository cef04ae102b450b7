#include "workshop/novels/covers/SelectableCover.h"

namespace Plumvine::Workshop
{

SelectableCover SelectableCover::From(CoverSource const& source)
{
    switch (source.Type)
    {
    case ImageSourceType::Template: return {TemplateCover{source.TemplateId}};
    case ImageSourceType::Url: return {UserCover{.Url = source.Url}};
    default: return EMPTY();
    }
}

int64_t SelectableCover::Id() const
{
    return std::visit([](auto const& cover) { return cover.Id; }, Kind);
}

}
