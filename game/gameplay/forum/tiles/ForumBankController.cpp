/*
 * Runs the forum window, in which tiles can be looked at or, after a Tribune, chosen. `Refresh`
 * works out which of the two applies, fills the slots and piles, and ends in `showSelection`,
 * which redraws the marks and texts. Clicks end there too. `selected` is the tile to take and
 * `describedPlace` the one explained below; they differ when the player looks at a tile beyond his
 * reach. Both are indices into `tiles` and `Slots`, or -1, and must be cleared when the tiles
 * move.
 */
#include "game/gameplay/forum/tiles/ForumBankController.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/forum/tiles/ForumPileWindows.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

// Writes a price as the picture of a card and a number, such as "3+" for three cards or more.
std::string priceOf(int32_t position) {
  return fmt::format("{} {}+", PictureInText("ic_playerspanel_cards"),
                     ForumTilesSystem::GetNumberOfCardsForForumTileIndex(position));
}

}  // namespace

void ForumBankController::OnCreated() {
  IForumBankController::OnCreated();
  // Each handler keeps a copy of its index, which is the place in the forum. The slots, piles and
  // pile windows must be assigned before this runs.
  for (int32_t i = 0; i < std::ssize(Slots); ++i) {
    const auto& slot = Slots[static_cast<size_t>(i)];
    Listen(slot->Tile->OnForumTileClicked, [this, i](ForumTileView&) { onSlotClicked(i); });
    Listen(slot->Reveal->Clicked, [this] { OnRevealTileClicked(); });
  }
  Listen(DrawPile->Button->Clicked, [this] { DrawPileWindow->RequestOpening(); });
  Listen(Discard->Button->Clicked, [this] { DiscardWindow->RequestOpening(); });
}

void ForumBankController::Refresh() {
  const auto& model = GameOf(*this);
  const auto& helper = HelperOf(*this);
  if (!model.ForumTilesSystem()) return;
  const int32_t player = model.GetCurrentPlayerId();
  const auto* wanted = GetViewControllerThatShouldBeActiveNow();
  // The player chooses only if he sits at this device, the game expects his choice of a tile, and
  // no other window should be active instead. Otherwise he is just browsing.
  const bool isChoosing = helper.IsPlayerLocalAndHuman(player) && model.Expects<SelectForumTileFromBankE>(player) &&
                          (!wanted || wanted == this);
  visitType = isChoosing ? ForumBankVisitType::Tribune : ForumBankVisitType::Browsing;
  showSlots();
  showPiles();
  // Applies the last known count again, since the visit type and the tiles may have changed. It
  // must follow both, because it decides by them what is dimmed and whether the selection
  // survives.
  RefreshPickableTiles(selectableTilesCount);
}

void ForumBankController::showSlots() {
  const auto& model = GameOf(*this);
  // Starts with a null entity for every slot, so hidden and empty places stay null. The old list
  // is kept to notice changes.
  const auto before = std::exchange(tiles, std::vector<Entity>(Slots.size()));
  const auto row =
      IsForumOpen(model) ? model.ForumTilesSystem()->GetRevealedForumTilesData(true) : std::vector<TileInForumData>();
  for (size_t place = 0; place < Slots.size(); ++place) {
    // Looks for the place by its index, since the row may have gaps. A place that isn't found is
    // shown as empty, and so are all of them while the forum is closed.
    const auto found = std::ranges::find(row, static_cast<int32_t>(place), &TileInForumData::Index);
    if (found == row.end()) {
      Slots[place]->SetupForumTileAsEmpty();
    } else if (!found->IsRevealed) {
      Slots[place]->SetupForumTileAsUnrevealed();
    } else {
      tiles[place] = found->ForumEntity;
      Slots[place]->SetupForumTile(found->ForumEntity);
    }
  }
  // The selection ends if any tile has changed its place.
  if (before != tiles) selected = describedPlace = -1;
}

void ForumBankController::showPiles() {
  const auto& model = GameOf(*this);
  DrawPile->Show(model.ForumTilesSystem()->GetForumTilesInDeck().size());
  // `back` needs an entry, so an empty pile gets a null entity instead.
  const auto played = PlayedCitizens(model);
  Discard->Show(played.size(), played.empty() ? Entity() : played.back());
}

// The limit is inclusive: a count of 2 allows the places 0, 1 and 2. While browsing, every place
// can be selected.
bool ForumBankController::isSelectable(int32_t position) const {
  return visitType != ForumBankVisitType::Tribune || position <= selectableTilesCount;
}

// Stores the new limit and redraws. The instruction also depends on the number of returned cards,
// whose setter redraws nothing, so that number should be set before this call.
void ForumBankController::RefreshPickableTiles(int32_t count) {
  selectableTilesCount = count;
  for (int32_t i = 0; i < std::ssize(Slots); ++i) {
    Slots[static_cast<size_t>(i)]->Tile->SetIllustrationActive(isSelectable(i));
  }
  // If place 3 was selected and the limit falls to 2, the selection ends.
  if (!isSelectable(selected)) selected = describedPlace = -1;
  showSelection();
}

ForumTileType ForumBankController::CurrentSelectedForumTile() const {
  return selected < 0 ? ForumTileType::NoType
                      : GameOf(*this).GetComponentData<ForumTile>(tiles[static_cast<size_t>(selected)]).ForumTileType;
}

// Gives one entity, which is null if nothing is selected.
UnconfirmedChoice ForumBankController::GetChoice() const {
  return {.Things = {selected < 0 ? Entity() : tiles[static_cast<size_t>(selected)]}};
}

// Repeats a choice as if the player had clicked it. A tile that is gone or out of reach is
// skipped. A second click would end the selection, so the tile must not be selected yet. A null
// entity can match a hidden place, which leaves nothing selected.
void ForumBankController::ChooseAgain(const UnconfirmedChoice& choice) {
  for (const Entity tile : choice.Things) {
    const auto place = std::ranges::find(tiles, tile);
    const auto position = static_cast<int32_t>(place - tiles.begin());
    if (place != tiles.end() && isSelectable(position)) onSlotClicked(position);
  }
}

// Describes the clicked tile, and selects it if it is within reach. With a limit of 2 and place 1
// selected, a click on place 4 describes that tile but keeps 1 selected. A click on 1 then clears
// both. A hidden or empty place within reach also clears the selection.
void ForumBankController::onSlotClicked(int32_t position) {
  describedPlace = tiles[static_cast<size_t>(position)] ? position : -1;
  if (isSelectable(position)) {
    // A second click ends the selection.
    if (describedPlace == selected) describedPlace = -1;
    selected = describedPlace;
  }
  showSelection();
  // Listeners hear of every click during a Tribune, with `NoType` if nothing is selected.
  if (visitType == ForumBankVisitType::Tribune) OnForumTileSelected(CurrentSelectedForumTile());
}

void ForumBankController::showSelection() {
  for (int32_t i = 0; i < std::ssize(Slots); ++i) Slots[static_cast<size_t>(i)]->Tile->SetSelected(i == selected);
  const auto& model = GameOf(*this);
  if (describedPlace >= 0) {
    const auto tile = model.GetComponentData<ForumTile>(tiles[static_cast<size_t>(describedPlace)]);
    TileDescription->SetText(DescribeForumTile(tile, GameRulesOf(*this)));
  } else {
    TileDescription->SetText(Translate(IsForumOpen(model) ? "LKey_SelectTileForMoreInfo" : "LKey_ForumTiles_Hidden"));
  }
  // This can only be true during a Tribune, since every place is selectable while browsing.
  const bool isOutOfReach = describedPlace >= 0 && !isSelectable(describedPlace);
  Instruction->SetColor(isOutOfReach ? look::Terracotta : look::Ink);
  Instruction->SetText(isOutOfReach ? Translate("LKey_NotEnoughCardsReturned") : instruction());
}

// Says what the player can take. The first player of a team shares the returned cards with his
// partner, so he also reads their sum and, once he has chosen, what is left for the partner. An
// empty reach then means that the partner gets no tile.
std::string ForumBankController::instruction() const {
  if (visitType != ForumBankVisitType::Tribune) return {};
  const auto& model = GameOf(*this);
  const bool isSharing = model.GetRules().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled &&
                         model.IsPlayerFirstPlayerToMakeATrueActionInATeam(model.GetCurrentPlayerId());
  const std::string reach = describeReach(isSharing);
  if (!isSharing) return Translate("LKey_AvailableForumCards", {reach});
  const std::string sum = WithHeadline(Translate("LKey_Team Play Category"),
                                       Translate("LKey_Teamplay_CardSum", {std::to_string(discardedCardsCount)})) +
                          " ";
  if (selected >= 0 && reach.empty()) return sum + Translate("LKey_PartnerCantChooseForum");
  const auto key = selected < 0 ? "LKey_AvailableForumCards" : "LKey_PartnerCanChooseForum";
  return sum + Translate(key, {reach});
}

/// Lists the places from which the player can take a tile. If he shares the returned cards with a partner and has
/// chosen a tile, it lists those that are left for the partner.
std::string ForumBankController::describeReach(bool isSharing) const {
  const int32_t chosen = isSharing ? selected : -1;
  // This is only used once a tile is chosen. If 7 cards were returned and the chosen tile needs 3,
  // the partner has 4 left.
  const int32_t left = discardedCardsCount - ForumTilesSystem::GetNumberOfCardsForForumTileIndex(chosen);
  std::vector<std::string> places;
  for (int32_t i = 0; i < std::ssize(Slots) && i <= selectableTilesCount; ++i) {
    // Stops at the first place that costs too much, which relies on prices that don't fall from
    // one place to the next.
    if (chosen >= 0 && ForumTilesSystem::GetNumberOfCardsForForumTileIndex(i) > left) break;
    if (i != chosen) places.push_back(priceOf(i));
  }
  return Enumerate(places);
}

}  // namespace game
