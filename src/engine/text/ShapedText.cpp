/*
 * Keeps the last 2048 shaped texts for reuse. The list runs from the most recent to the oldest and
 * owns a share of each text, while the index finds list positions by key. The keys are views into
 * the Source of the entries themselves, so an entry must leave the index before its text changes.
 */
#include "engine/text/ShapedText.h"

#include "engine/base/Shutdown.h"
#include "engine/text/TextShaper.h"

#include <list>
#include <unordered_map>

namespace Trellis
{

namespace
{

class ShapeCache
{
public:
    std::shared_ptr<ShapedText const> Get(std::string_view text, bool isBold, bool isRichText)
    {
        Key const key{text, isBold, isRichText};
        if (auto const found = m_index.find(key); found != m_index.end())
        {
            // Splicing moves the list node itself, so the iterator in the index stays valid.
            m_recent.splice(m_recent.begin(), m_recent, found->second);
            return m_recent.front();
        }

        m_scratch.Source = text;
        m_scratch.IsBold = isBold;
        m_scratch.IsRichText = isRichText;
        // Shaping happens in the scratch text, so list and index are untouched if it throws.
        m_shaper.Shape(m_scratch);
        if (m_recent.size() < capacity)
            Add();
        else
            ReplaceOldest();
        return m_recent.front();
    }

    void Clear()
    {
        // The index goes first, since its keys look into the texts of the list. Texts that callers
        // still hold live on.
        m_index.clear();
        m_recent.clear();
    }

private:
    static constexpr size_t capacity = 2048;

    struct Key
    {
        std::string_view Text;
        bool IsBold = false;
        bool IsRichText = false;

        static Key Of(ShapedText const& shaped) { return {shaped.Source, shaped.IsBold, shaped.IsRichText}; }
        bool operator==(Key const&) const = default;
    };

    struct Hash
    {
        // The rich text flag is left to the comparison; both variants merely share a hash.
        size_t operator()(Key const& key) const { return std::hash<std::string_view>()(key.Text) + key.IsBold; }
    };

    using Entries = std::list<std::shared_ptr<ShapedText>>;

    void Add()
    {
        m_recent.push_front(std::make_shared<ShapedText>(m_scratch));
        m_index.emplace(Key::Of(*m_recent.front()), m_recent.begin());
    }

    // The memory of the oldest entry is used again, so that a list which scrolls through new texts allocates next to nothing.
    void ReplaceOldest()
    {
        m_recent.splice(m_recent.begin(), m_recent, std::prev(m_recent.end()));
        auto& entry = m_recent.front();
        // Taken out while the old Source still matches its hash. The node is kept, and its
        // iterator still points to the right entry.
        auto node = m_index.extract(Key::Of(*entry));
        // A text that someone else holds must not change under them, so it gets a successor
        // instead of being overwritten.
        if (entry.use_count() == 1)
            *entry = m_scratch;
        else
            entry = std::make_shared<ShapedText>(m_scratch);
        // The old key may point into memory that is gone, so it is renewed before the node is
        // inserted.
        node.key() = Key::Of(*entry);
        m_index.insert(std::move(node));
    }

    TextShaper m_shaper;
    ShapedText m_scratch;
    Entries m_recent;
    std::unordered_map<Key, Entries::iterator, Hash> m_index;
};

}

std::shared_ptr<ShapedText const> ShapedText::Of(std::string_view text, bool isBold, bool isRichText)
{
    return Singleton<ShapeCache>().Get(text, isBold, isRichText);
}

void ShapedText::ForgetAll()
{
    Singleton<ShapeCache>().Clear();
}

}
