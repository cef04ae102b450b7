#pragma once

#include "foundation/enums/EpisodeEnums.h"
#include "workshop/editor/pickers/PickerPresenter.h"

namespace Plumvine
{
class AppTableMgr;
}

// What each picker offers: its items in their order, its default and its list of recent picks.
namespace Plumvine::Workshop::PickerChoices
{

using Choices = PickerPresenter::Choices;

Choices Backgrounds(AppTableMgr const&, int currentId);
Choices Effects(AppTableMgr const&, int currentId, int backgroundId);
Choices Music(AppTableMgr const&, int currentId);
Choices TextPrinters(AppTableMgr const&, EpisodeTextPrinterType, int64_t currentId, int backgroundId);
Choices TitleCards(AppTableMgr const&, int currentId);

// These have no default: an unknown id stays until the author picks another.
Choices Motions(AppTableMgr const&, int64_t currentId);
Choices Facials(AppTableMgr const&, int64_t currentId);

}
