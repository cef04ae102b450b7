/*
 * Sorts a folder of loose files into bundles and packs them for delivery. A Scanner lists the
 * files, then works through the rules in order, each taking its files off the list of unclaimed
 * ones; a file left at the end is an error. Publish takes that result, lets Pack join the files of
 * each bundle and fill in offsets, sizes and hashes, and only then builds the catalog from it.
 */
#include "engine/assets/ContentFolder.h"

#include "engine/assets/AssetError.h"
#include "engine/base/Ascii.h"
#include "engine/storage/Files.h"

#include <fmt/format.h>
#include <pugixml.hpp>

#include <algorithm>

namespace Trellis::ContentFolder
{

namespace
{

constexpr std::string_view rulesName = "Bundles.xml";
// The empty path claims every file, and the keys are then the file paths without their extensions.
constexpr std::string_view rulesForOneBundle = R"(<Bundles><Bundle name="content"><Folder path=""/></Bundle></Bundles>)";
constexpr size_t mostBundles = 6;

// Good for one Scan, because claiming uses up m_unclaimed. Fail counts lines in m_rules, so that
// text must stay as it was read.
class Scanner
{
public:
    explicit Scanner(Path const& content)
        : m_rulesFile(content / rulesName)
        , m_rules(Files::Exists(m_rulesFile) ? Files::ReadText(m_rulesFile) : rulesForOneBundle)
        , m_unclaimed(Files::List(content))
    {
        if (!std::filesystem::is_directory(content))
            throw AssetError(fmt::format("there is no content folder {}", content.string()));
        // The rules file describes the content and must neither become an asset nor count as left
        // over.
        std::erase(m_unclaimed, rulesName);
    }

    std::vector<CatalogBundle> Scan()
    {
        pugi::xml_document document;
        // load_buffer parses a copy, which leaves m_rules intact for the line numbers in errors.
        if (auto const result = document.load_buffer(m_rules.data(), m_rules.size()); !result)
            Fail(result.offset, result.description());

        std::vector<CatalogBundle> bundles;
        for (auto const element : document.document_element().children())
        {
            // Claims the files and drops the result, so they reach no bundle but still pass the
            // check for leftovers below.
            if (std::string_view(element.name()) == "Unpublished")
                Claim(FolderOf(element));
            else
                bundles.push_back(ReadBundle(element));
            if (bundles.size() > mostBundles)
                Fail(element.offset_debug(), fmt::format("there may be {} bundles at most", mostBundles));
        }
        // A new file that no rule covers stops the scan here, instead of silently missing from the
        // bundles.
        if (!m_unclaimed.empty())
            throw AssetError(fmt::format("{} names no folder that holds {}", m_rulesFile.string(), m_unclaimed.front()));
        return bundles;
    }

private:
    [[noreturn]] void Fail(ptrdiff_t offset, std::string_view problem) const
    {
        auto const line = std::ranges::count(m_rules.substr(0, static_cast<size_t>(offset)), '\n') + 1;
        throw AssetError(fmt::format("{}:{}: {}", m_rulesFile.string(), line, problem));
    }

    void Expect(pugi::xml_node element, std::string_view name, std::initializer_list<std::string_view> attributes) const
    {
        if (element.name() != name)
            Fail(element.offset_debug(), fmt::format("expected <{}>, found <{}>", name, element.name()));
        // Refuses unknown attributes, so a misspelt one is reported rather than ignored.
        for (auto const attribute : element.attributes())
        {
            if (std::ranges::count(attributes, attribute.name()) == 0)
                Fail(element.offset_debug(), fmt::format("<{}> has no attribute \"{}\"", name, attribute.name()));
        }
    }

    float ScaleOf(pugi::xml_node element, char const* attribute) const
    {
        // A missing attribute counts as 1. The negated comparison below also refuses NaN, which
        // "*scale <= 0" would let through.
        auto const scale = ParseNumber<float>(element.attribute(attribute).as_string("1"));
        if (!scale || !(*scale > 0))
            Fail(element.offset_debug(), fmt::format("\"{}\" must be a number above 0", attribute));
        return *scale;
    }

    static std::string FolderOf(pugi::xml_node element)
    {
        std::string const path = element.attribute("path").value();
        // The slash keeps the folder "Art" from claiming "Artwork/a.png". An empty path stays
        // empty and so matches everything.
        return path.empty() ? path : path + '/';
    }

    // Moves the files inside the folder from m_unclaimed to the result, so the first rule that
    // matches a file gets it. A rule for "Art/Icons" must therefore stand before one for "Art", or
    // it finds nothing.
    std::vector<std::string> Claim(std::string_view folder)
    {
        auto const isInside = [&](std::string const& file) { return file.starts_with(folder); };
        std::vector<std::string> files;
        std::ranges::copy_if(m_unclaimed, std::back_inserter(files), isInside);
        std::erase_if(m_unclaimed, isInside);
        return files;
    }

    CatalogBundle ReadBundle(pugi::xml_node element)
    {
        Expect(element, "Bundle", {"name"});
        CatalogBundle bundle{.Name = element.attribute("name").value(), .Labels = {std::string(AssetCatalog::defaultLabel)}};
        for (auto const folder : element.children())
            AddFolder(folder, bundle.Assets);
        return bundle;
    }

    void AddFolder(pugi::xml_node element, std::vector<CatalogAsset>& assets)
    {
        Expect(element, "Folder", {"path", "keys", "scale", "thumbnail"});
        auto const folder = FolderOf(element);
        // Without "keys" the folder itself is the prefix. With path="Art" and keys="ui/", the file
        // "Art/a/b.png" gets the key "ui/a/b".
        std::string const prefix = element.attribute("keys").as_string(folder.c_str());
        auto const scale = ScaleOf(element, "scale");
        auto const thumbnailScale = ScaleOf(element, "thumbnail");
        for (auto const& file : Claim(folder))
        {
            auto const key = prefix + Path(file.substr(folder.size())).replace_extension().string();
            assets.push_back({.Key = key, .File = file, .Scale = scale});
            // A second asset for the same file, at its own scale. It directly follows the first,
            // which is what lets Pack store the bytes once.
            if (element.attribute("thumbnail"))
                assets.push_back({.Key = key + "_Thumbnail", .File = file, .Scale = thumbnailScale});
        }
    }

    Path m_rulesFile;
    std::string m_rules;
    std::vector<std::string> m_unclaimed;
};

// Fills in places, sizes and hashes.
Bytes Pack(Path const& content, CatalogBundle& bundle)
{
    Bytes packed;
    CatalogAsset last;
    for (auto& asset : bundle.Assets)
    {
        // Compares with the previous asset only, so entries that share a file must be neighbours.
        // Files of 100 and 50 bytes get the offsets 0 and 100, and a bundle size of 150; a
        // thumbnail repeats the offset of its original.
        if (asset.File != last.File)
        {
            auto const bytes = Files::Read(content / asset.File);
            last = {.File = asset.File, .Offset = packed.size(), .Size = bytes.size(), .Hash = ContentHash(bytes)};
            packed.insert(packed.end(), bytes.begin(), bytes.end());
        }
        asset.Offset = last.Offset;
        asset.Size = last.Size;
        asset.Hash = last.Hash;
    }
    bundle.Size = packed.size();
    bundle.Hash = ContentHash(packed);
    return packed;
}

void WriteIfChanged(Path const& file, ByteSpan bytes)
{
    // A file that does not exist yet counts as changed.
    if (auto const old = Files::ReadIfExists(file); !old || AsText(*old) != AsText(bytes))
        Files::Write(file, bytes, Files::Kind::Replaceable);
}

}

std::vector<CatalogBundle> Scan(Path const& content)
{
    return Scanner(content).Scan();
}

AssetCatalog Publish(Path const& content, Path const& target)
{
    auto bundles = Scan(content);
    std::vector<Bytes> packs;
    packs.reserve(bundles.size());
    // Has to finish before the bundles move into the catalog, as it fills in their sizes and
    // hashes. Afterwards packs[i] belongs to bundle i, so the order must not change.
    for (auto& bundle : bundles)
        packs.push_back(Pack(content, bundle));
    AssetCatalog catalog(std::move(bundles));

    // The catalog comes after its bundles, so an app that reads meanwhile finds all that it lists.
    for (size_t i = 0; i < packs.size(); ++i)
        WriteIfChanged(target / catalog.Bundles()[i].FileName(), packs[i]);
    WriteIfChanged(target / AssetCatalog::fileName, AsBytes(catalog.ToText()));
    // Comes last, when the new catalog has already replaced one that may still name the old
    // bundles.
    catalog.RemoveOtherBundles(target);
    return catalog;
}

}
