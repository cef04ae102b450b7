#pragma once

#include "models/scripts/EpisodeScriptModel.h"

#include <cstdint>
#include <optional>

namespace Plumvine
{

// An entry of the editor's list. Presenter, list and drag share entries by pointer and tell them apart by identity.
class IEpisodeScriptItemModel
{
public:
    virtual ~IEpisodeScriptItemModel() = default;

    virtual bool EqualsOrderId(int64_t) const = 0;

    // The opening background stays first.
    bool IsPinned() const { return EqualsOrderId(0); }

    bool IsChangedSize = false;
};

class EpisodeScriptItemModel final : public IEpisodeScriptItemModel
{
public:
    explicit EpisodeScriptItemModel(std::optional<IEpisodeScriptModel> script)
        : Script(std::move(script))
    {
    }

    bool EqualsOrderId(int64_t orderId) const override { return Script && Script->OrderId() == orderId; }

    std::optional<IEpisodeScriptModel> Script;
};

// Keeps the place of a line that is being dragged.
class EmptyScriptItemModel final : public IEpisodeScriptItemModel
{
public:
    bool EqualsOrderId(int64_t) const override { return false; }
};

}
