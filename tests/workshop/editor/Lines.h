#pragma once

#include "workshop/editor/script/ScriptDocument.h"

#include <span>
#include <sstream>

// Scripts in short: every word is a narration line, "bg" the opening background and "|" the cursor.
namespace Plumvine::Workshop::Testing
{

// As the server gives it: its script id is 100 more than its order id.
inline IEpisodeScriptModel Saved(int64_t orderId, std::string text)
{
    if (orderId == 0)
        return BackgroundScriptModel{.ScriptId = 100};
    return NarrationScriptModel{.ScriptId = 100 + orderId, .OrderId = orderId, .Text = std::move(text)};
}

inline IEpisodeScriptModel Unsaved(int64_t orderId, std::string text)
{
    return NarrationScriptModel{.OrderId = orderId, .Text = std::move(text)};
}

// With the order ids 0, 1, 2 and so on.
inline std::vector<IEpisodeScriptModel> SavedLines(std::string const& words)
{
    std::vector<IEpisodeScriptModel> lines;
    std::istringstream stream(words);
    for (std::string word; stream >> word;)
        lines.push_back(Saved(std::ssize(lines), word));
    return lines;
}

inline std::string WordOf(IEpisodeScriptModel const& item)
{
    return IsCursor(item) ? "|" : item.AsDialogue() ? item.AsDialogue()->Text : "bg";
}

inline std::string Words(std::span<IEpisodeScriptModel const> items)
{
    std::string words;
    for (auto const& item : items)
        words += (words.empty() ? "" : " ") + WordOf(item);
    return words;
}

inline Owned<ScriptDocument> DocumentOf(std::string const& words, int64_t cursorPosition)
{
    auto document = Make<ScriptDocument>();
    document->Load(SavedLines(words), cursorPosition, 0, false);
    return document;
}

}
