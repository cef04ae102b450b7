/*
 * Holds the list of bundles with their assets, checks it on construction and answers where a key
 * lies. Parse goes through the same constructor, so a list read from text meets the same rules as
 * one built in memory. The constructor also derives the version from all that is listed, and Parse
 * compares it with the one written in the text. ToText writes the form that Parse reads.
 */
#include "engine/assets/AssetCatalog.h"

#include "engine/assets/AssetError.h"
#include "engine/crypto/Crypto.h"
#include "engine/json/Serialize.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Files.h"

#include <fmt/format.h>

#include <algorithm>

namespace Trellis
{

namespace
{

constexpr int currentFormat = 1;
constexpr uint64_t largestBundle = uint64_t{1} << 30;

struct Document
{
    int Format = 0;
    std::string Version;
    std::vector<CatalogBundle> Bundles;

    TRELLIS_DESCRIBE(Document, Format, Version, Bundles)
};

bool ConsistsOf(std::string_view text, std::string_view characters)
{
    return text.find_first_not_of(characters) == std::string_view::npos;
}

void Check(CatalogBundle const& bundle)
{
    // The name becomes part of a file name, so it must hold no separator or dot.
    if (bundle.Name.empty() || !ConsistsOf(bundle.Name, "abcdefghijklmnopqrstuvwxyz0123456789-"))
        throw AssetError(fmt::format("the bundle name \"{}\" must consist of small letters, digits and dashes", bundle.Name));
    if (!ConsistsOf(bundle.Hash, "0123456789abcdef"))
        throw AssetError(fmt::format("the hash of the bundle \"{}\" is not hexadecimal", bundle.Name));
    if (bundle.Size > largestBundle)
        throw AssetError(fmt::format("the bundle \"{}\" is too large", bundle.Name));

    for (auto const& asset : bundle.Assets)
    {
        if (!Paths::IsSafeRelative(asset.File))
            throw AssetError(fmt::format("the file of \"{}\" lies outside the content", asset.Key));
        // The sum of offset and size could overflow and pass; the subtraction cannot, because the
        // offset has been compared with the bundle's size first.
        if (asset.Offset > bundle.Size || asset.Size > bundle.Size - asset.Offset)
            throw AssetError(fmt::format("\"{}\" lies outside its bundle", asset.Key));
        // Written as a negation so that NaN is refused too.
        if (!(asset.Scale > 0))
            throw AssetError(fmt::format("the scale of \"{}\" is not above 0", asset.Key));
    }
}

}

std::string ContentHash(ByteSpan bytes)
{
    return Crypto::ToHex(Crypto::Sha256(bytes));
}

std::string CatalogBundle::Key() const
{
    return fmt::format("{}{}", Name, DownloadCache::bundleExtension);
}

std::string CatalogBundle::FileName() const
{
    // The first 16 digits of the hash go into the name, so two contents of one bundle can lie side
    // by side in a folder.
    return fmt::format("{}-{:.16}{}", Name, Hash, DownloadCache::bundleExtension);
}

// The locations point into m_bundles, so that vector must not change once they are filled. Moving
// the catalog is fine, since a moved vector keeps its elements where they are.
AssetCatalog::AssetCatalog(std::vector<CatalogBundle> bundles)
    : m_bundles(std::move(bundles))
{
    std::string summary;
    auto const add = [&](std::string const& key, Location location)
    {
        if (!m_locations.emplace(key, location).second)
            throw AssetError(fmt::format("the key \"{}\" occurs twice", key));
    };
    for (auto const& bundle : m_bundles)
    {
        Check(bundle);
        // Bundles and assets share one set of keys, so an asset may not be called like a bundle
        // either.
        add(bundle.Key(), {&bundle});
        summary += fmt::format("{} {} {} {}\n", bundle.Name, bundle.Size, bundle.Hash, fmt::join(bundle.Labels, " "));
        for (auto const& asset : bundle.Assets)
        {
            add(asset.Key, {&bundle, &asset});
            // A field left out here could change without changing the version, and
            // CheckForUpdateAsync would then report no update.
            summary += fmt::format("{} {} {} {} {} {}\n", asset.Key, asset.File, asset.Scale, asset.Offset, asset.Size, asset.Hash);
        }
    }
    m_version = ContentHash(AsBytes(summary)).substr(0, 16);
}

AssetCatalog AssetCatalog::Parse(std::string_view text, std::string_view origin)
{
    try
    {
        auto document = FromJson<Document>(ParseJson(text));
        if (document.Format != currentFormat)
            throw AssetError(fmt::format("its format is {}, and this app reads format {}", document.Format, currentFormat));
        AssetCatalog catalog(std::move(document.Bundles));
        if (catalog.Version() != document.Version)
            throw AssetError("its version does not match what it lists");
        return catalog;
    }
    catch (std::runtime_error const& error)
    {
        // AssetError is a runtime_error as well, so the failures thrown above also get the origin
        // put in front.
        throw AssetError(fmt::format("the catalog {} is broken: {}", origin, error.what()));
    }
}

std::string AssetCatalog::ToText() const
{
    return Trellis::ToText(ToJson(Document{currentFormat, m_version, m_bundles}));
}

AssetCatalog::Location AssetCatalog::Locate(std::string const& key) const
{
    auto const found = m_locations.find(key);
    if (found == m_locations.end())
        throw AssetError(fmt::format("the catalog has no key \"{}\"", key));
    return found->second;
}

void AssetCatalog::RemoveOtherBundles(Path const& folder) const
{
    for (auto const& name : Files::List(folder))
    {
        auto const isBundle = name.ends_with(DownloadCache::bundleExtension) && name.find('/') == std::string::npos;
        // The comparison is by full file name, so a listed bundle's file with another hash goes as
        // well.
        if (isBundle && std::ranges::count(m_bundles, name, &CatalogBundle::FileName) == 0)
            Files::Remove(folder / name);
    }
}

}
