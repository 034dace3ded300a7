#pragma once

#include "game/rules/model/Enumerations.h"
#include "game/windows/manager/ViewController.h"

namespace game {

enum class ForumBankVisitType : int32_t { NoType, Browsing, Tribune };

/// The window where forum tiles are taken.
class IForumBankController : public ViewController {
public:
  engine::Event<void(ForumTileType tile)> OnForumTileSelected;
  engine::Event<void()> OnRevealTileClicked;

  void Refresh(bool /*animating*/) override {}
  virtual void SetVisitType(ForumBankVisitType /*type*/) {}
  virtual void SetDiscardedCardsCount(int32_t /*count*/) {}
  virtual void RefreshPickableTiles(int32_t /*count*/) {}
  virtual ForumTileType CurrentSelectedForumTile() const { return ForumTileType::NoType; }
};

}  // namespace game
