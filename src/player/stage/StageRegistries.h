#pragma once

#include "player/stage/Metadata.h"

#include <algorithm>
#include <concepts>
#include <memory>
#include <vector>

namespace Plumvine::Episode
{

// The entries of one kind in the order in which they were added. Copies share the entries; a default registry is empty.
template<class M>
class StageRegistry
{
public:
    using Entry = std::shared_ptr<M const>;

    int Count() const { return static_cast<int>(m_entries.size()); }
    std::vector<Entry> const& All() const { return m_entries; }

    // The first entry with this key, or null.
    Entry FindById(typename M::KeyType key) const
    {
        auto const found = std::ranges::find(m_entries, key, &M::Key);
        return found == m_entries.end() ? nullptr : *found;
    }

    template<std::derived_from<M> Derived>
    void Add(Derived metadata)
    {
        m_entries.push_back(std::make_shared<Derived const>(std::move(metadata)));
    }

    // Of illustrations and title covers it takes every entry with the key, of the other kinds the first.
    bool Remove(typename M::KeyType key)
    {
        constexpr auto removesAll = std::same_as<M, IllustrationMetadata> || std::same_as<M, TitleCoverMetadata>;
        auto const first = FindById(key);
        return std::erase_if(m_entries, [&](Entry const& entry) { return removesAll ? entry->Key() == key : entry == first; }) > 0;
    }

    bool operator==(StageRegistry const&) const = default;

private:
    std::vector<Entry> m_entries;
};

using IBackgroundRegistry = StageRegistry<BackgroundMetadata>;
using IBGEffectRegistry = StageRegistry<BGEffectMetadata>;
using IBGMRegistry = StageRegistry<BGMMetadata>;
using ICharacterRegistry = StageRegistry<CharacterMetadata>;
using IIllustrationRegistry = StageRegistry<IllustrationMetadata>;
using ITextPrinterRegistry = StageRegistry<TextPrinterMetadata>;
using ITitleCoverRegistry = StageRegistry<TitleCoverMetadata>;

// All that an episode may name. The host fills it before the engine's set-up.
struct StageRegistries
{
    IBackgroundRegistry BackgroundRegistry;
    ICharacterRegistry CharacterRegistry;
    IBGMRegistry BGMRegistry;
    IBGEffectRegistry BGEffectRegistry;
    ITextPrinterRegistry TextPrinterRegistry;
    IIllustrationRegistry IllustrationRegistry;
    ITitleCoverRegistry TitleCoverRegistry;

    bool operator==(StageRegistries const&) const = default;
};

}
