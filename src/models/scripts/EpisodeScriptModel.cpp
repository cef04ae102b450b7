#include "models/scripts/EpisodeScriptModel.h"

namespace Plumvine
{

int64_t IEpisodeScriptModel::ScriptId() const
{
    return std::visit([](auto const& line) { return line.ScriptId; }, m_line);
}

int64_t IEpisodeScriptModel::OrderId() const
{
    return std::visit([](auto const& line) { return line.OrderId; }, m_line);
}

std::optional<IDialogueScriptModel> IEpisodeScriptModel::AsDialogue() const
{
    return std::visit(
        [](auto const& line) -> std::optional<IDialogueScriptModel>
        {
            if constexpr (requires { line.TextPrinterId; })
                return IDialogueScriptModel{line.TextPrinterId, line.Text};
            return std::nullopt;
        },
        m_line);
}

std::optional<IEpisodeScriptModel> EpisodeScriptUtility::Copy(std::optional<IEpisodeScriptModel> const& script, bool includeScriptId)
{
    if (!script || script->As<DefaultScriptModel>())
        return std::nullopt;
    return includeScriptId ? *script : With(*script, -1);
}

IEpisodeScriptModel EpisodeScriptUtility::With(
    IEpisodeScriptModel const& script, std::optional<int64_t> scriptId, std::optional<int64_t> orderId)
{
    if (script.As<DefaultScriptModel>())
        return script;
    return std::visit(
        [&](auto line) -> IEpisodeScriptModel
        {
            line.ScriptId = scriptId.value_or(line.ScriptId);
            line.OrderId = orderId.value_or(line.OrderId);
            return line;
        },
        script.Line());
}

}
