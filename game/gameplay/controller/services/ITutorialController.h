#pragma once

namespace game {

struct ActionInfo;

/// Leads the player through his first game, in lessons. In all other games, it does nothing.
class ITutorialController {
public:
  struct StandIn;
  virtual ~ITutorialController() = default;

  /// Whether the current lesson allows this move. Called before every move of the player.
  virtual bool Allows(const ActionInfo& answer) const = 0;
  /// Whether the tutorial shows a text. The main buttons don't act on the game then; Confirm leads to the next text.
  virtual bool OwnsButtons() const = 0;
  virtual void OnUndo() = 0;
  /// Goes on to the next text. Called when the player confirms while OwnsButtons is true.
  virtual void GoOn() = 0;
  /// Shows the player again what to do. Called when he has tried a move that the lesson doesn't allow.
  virtual void Remind() = 0;
};

struct ITutorialController::StandIn : ITutorialController {
  bool Allows(const ActionInfo&) const override { return true; }
  bool OwnsButtons() const override { return false; }
  void OnUndo() override {}
  void GoOn() override {}
  void Remind() override {}
};

}  // namespace game
