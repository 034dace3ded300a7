#pragma once

#include "game/gameplay/controller/RulePages.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window with a page about a special rule of the game that is being played.
class IHintRulesWindowController : public ViewController {
public:
  struct StandIn;

  /// The page that the window shows.
  HintContent CurrentHintContent = HintContent::NoType;

  /// Whether the player has chosen not to see this page again.
  virtual bool SkipHintNextTime() const = 0;
};

struct IHintRulesWindowController::StandIn : IHintRulesWindowController {
  bool SkipHintNextTime() const override { return false; }
};

}  // namespace game
