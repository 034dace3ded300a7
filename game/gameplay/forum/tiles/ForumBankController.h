#pragma once

#include <vector>

#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/controller/windows/IForumBankController.h"
#include "game/gameplay/forum/tiles/ForumBankSlot.h"
#include "game/gameplay/forum/tiles/ForumPileButton.h"

namespace game {

/// The window of the forum: the tiles on offer, the draw pile, and the pile of played tiles. After playing a Tribune,
/// the player takes a tile here. The more cards he has returned to his hand, the more tiles he can choose from.
class ForumBankController : public IForumBankController, public IVisibleView {
public:
  // Parts, which are set when the view is built.
  std::vector<engine::Ref<ForumBankSlot>> Slots;
  engine::Ref<ForumPileButton> DrawPile, Discard;
  engine::Ref<ViewController> DrawPileWindow, DiscardWindow;
  /// The description of the clicked tile, and what the player may do.
  engine::Ref<engine::Label> TileDescription, Instruction;

  void Refresh() override;
  void SetVisitType(ForumBankVisitType type) override { visitType = type; }
  void SetDiscardedCardsCount(int32_t count) override { discardedCardsCount = count; }
  /// Lets the player choose the tiles at the places from 0 to `count`, and dims the others.
  void RefreshPickableTiles(int32_t count) override;
  ForumTileType CurrentSelectedForumTile() const override;
  UnconfirmedChoice GetChoice() const override;
  void ChooseAgain(const UnconfirmedChoice& choice) override;

protected:
  void OnCreated() override;

private:
  bool isSelectable(int32_t position) const;
  void onSlotClicked(int32_t position);
  void showSlots();
  void showPiles();
  void showSelection();
  std::string instruction() const;
  std::string describeReach(bool isSharing) const;

  ForumBankVisitType visitType = ForumBankVisitType::Browsing;
  int32_t selectableTilesCount = 0;
  int32_t discardedCardsCount = 0;
  /// The tile at each place; null for a hidden tile or an empty place.
  std::vector<Entity> tiles;
  int32_t selected = -1;
  /// The place whose tile is described, or -1. The player may not be able to take this tile.
  int32_t describedPlace = -1;
};

void AddForumBank(engine::Node& screen);

}  // namespace game
