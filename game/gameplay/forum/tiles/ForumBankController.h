#pragma once

#include <vector>

#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/controller/windows/IForumBankController.h"
#include "game/gameplay/forum/tiles/ForumBankSlot.h"
#include "game/gameplay/forum/tiles/ForumPileButton.h"

namespace game {

/// The window of the forum: the tiles on offer, the pile they come from and those that were played. After a Tribune the
/// player takes a tile here, as far as the cards that he has taken back reach.
class ForumBankController : public IForumBankController, public IVisibleView {
public:
  // Its parts.
  std::vector<engine::Ref<ForumBankSlot>> Slots;
  engine::Ref<ForumPileButton> DrawPile, Discard;
  engine::Ref<ViewController> DrawPileWindow, DiscardWindow;
  /// What the tile does, and what the player may do.
  engine::Ref<engine::Label> TileDescription, Instruction;

  void Refresh() override;
  void SetVisitType(ForumBankVisitType type) override { visitType = type; }
  void SetDiscardedCardsCount(int32_t count) override { discardedCardsCount = count; }
  /// The highest place that can be chosen.
  void RefreshPickableTiles(int32_t count) override;
  ForumTileType CurrentSelectedForumTile() const override;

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
  /// What lies in the places; null for what is not to be seen.
  std::vector<Entity> tiles;
  int32_t selected = -1;
  /// The one that is described. It may be out of reach.
  int32_t looked = -1;
};

void AddForumBank(engine::Node& screen);

}  // namespace game
