/*
 * Holds the descriptions from which stage objects are made. A registry shares them as constant
 * entries, and a stage manager looks one up by its key, calls Create of its implementation and
 * hands the entry to the new object, which reads its resources and traits there. The key is the
 * plain id, except for illustrations, where the image source belongs to it.
 */
#pragma once

#include "engine/base/Color.h"
#include "foundation/enums/EpisodeEnums.h"
#include "player/loading/ResourceRegistry.h"
#include "player/stage/StageClass.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Episode
{

// Declarations are enough here, since an entry holds just a function pointer that returns the
// object. Including the interfaces would go round in a circle: theirs include this one.
class IBackground;
class IBGEffect;
class IBGM;
class ICharacter;
class IIllustration;
class ITextPrinter;
class ITitleCover;

// Describes one thing that can come on stage:
//     BGMMetadata(3, "BGM_NAME_NIGHT", ClassOf<BGM>(), SingleResourceRegistry{.Path = "Music/night"})
template<class Item, class IdType>
struct StageMetadata
{
    using KeyType = IdType;

    StageMetadata(IdType id, std::string name, StageClass<Item> implementation, IResourceRegistry resourceRegistry = {})
        : Id(id)
        , Name(std::move(name))
        , Implementation(implementation)
        , ResourceRegistry(std::move(resourceRegistry))
    {
    }

    virtual ~StageMetadata() = default;

    KeyType Key() const { return Id; }

    IdType Id;
    std::string Name;
    StageClass<Item> Implementation;
    IResourceRegistry ResourceRegistry;
};

using BGEffectMetadata = StageMetadata<IBGEffect, int>;
using BGMMetadata = StageMetadata<IBGM, int>;
using CharacterMetadata = StageMetadata<ICharacter, int64_t>;
using TextPrinterMetadata = StageMetadata<ITextPrinter, int64_t>;
using TitleCoverMetadata = StageMetadata<ITitleCover, int64_t>;

struct ColorBackgroundTrait
{
    Color TintColor = Color::Clear();
};

struct BackgroundMetadata : StageMetadata<IBackground, int64_t>
{
    using StageMetadata::StageMetadata;

    // The tints of the speaker and of everybody else in front of this background.
    Color ColorToActive = Color::White();
    Color ColorToDeactive{0.5f, 0.5f, 0.5f, 1};
    // Without it a ColorBackground stays white.
    std::optional<ColorBackgroundTrait> ColorTrait;
};

// The app's own illustrations and uploaded ones count their ids apart.
struct IllustrationKey
{
    ImageSourceType Type = ImageSourceType::None;
    int64_t Id = 0;

    // The registry and the manager find entries by this comparison, so both members must match.
    bool operator==(IllustrationKey const&) const = default;
};

struct IllustrationMetadata : StageMetadata<IIllustration, int64_t>
{
    using KeyType = IllustrationKey;

    // The name is that of the source type, so illustrations of one source share it and differ by
    // id.
    IllustrationMetadata(IllustrationKey key, StageClass<IIllustration> implementation, IResourceRegistry resourceRegistry)
        : StageMetadata(key.Id, std::string(EnumName(key.Type)), implementation, std::move(resourceRegistry))
        , Type(key.Type)
    {
    }

    // Hides the base's Key, which isn't virtual: through a reference to the base a caller gets the
    // bare id, and 5 of one source looks like 5 of another.
    KeyType Key() const { return {Type, Id}; }

    ImageSourceType Type;
};

}
