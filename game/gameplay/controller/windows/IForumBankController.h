#pragma once

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

enum class ForumBankVisitType : int32_t { NoType, Browsing, Tribune };

/// The window where forum tiles are taken.
class IForumBankController : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<void(ForumTileType tile)> OnForumTileSelected;
  engine::Event<void()> OnRevealTileClicked;

  virtual void SetVisitType(ForumBankVisitType type) = 0;
  virtual void SetDiscardedCardsCount(int32_t count) = 0;
  virtual void RefreshPickableTiles(int32_t count) = 0;
  virtual ForumTileType CurrentSelectedForumTile() const = 0;
};

struct IForumBankController::StandIn : ChoiceWindowStandIn<IForumBankController> {
  void SetVisitType(ForumBankVisitType) override {}
  void SetDiscardedCardsCount(int32_t) override {}
  void RefreshPickableTiles(int32_t) override {}
  ForumTileType CurrentSelectedForumTile() const override { return ForumTileType::NoType; }
};

}  // namespace game
