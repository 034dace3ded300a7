#pragma once

#include "game/windows/manager/ViewController.h"

namespace game {

/// What is special in a game, one page each.
enum class HintContent : int32_t {
  NoType,
  Map,
  Salt,
  ForumTiles,
  FishMarketCaostal,
  FishMarketMountainside,
  TeamPlay,
  VenusSolo,
};

/// The window that explains them before the first move.
class IHintRulesWindowController : public ViewController {
public:
  struct StandIn;

  HintContent CurrentHintContent = HintContent::NoType;
  /// Of how many, so that the player sees the end of them.
  size_t PageNumber = 1;
  size_t PageCount = 1;

  /// The player has seen enough of this page.
  virtual bool SkipHintNextTime() const = 0;
};

struct IHintRulesWindowController::StandIn : IHintRulesWindowController {
  bool SkipHintNextTime() const override { return false; }
};

}  // namespace game
