#pragma once

namespace game {

struct ActionInfo;

/// Leads through the first game. Outside of it, it does nothing.
class ITutorialController {
public:
  struct StandIn;
  virtual ~ITutorialController() = default;

  /// Whether the player's answer belongs to what he is taught now, or is free anyway. All of them pass here.
  virtual bool Allows(const ActionInfo& answer) const = 0;
  /// The player reads, and confirms that he goes on.
  virtual bool OwnsButtons() const = 0;
  virtual void OnUndo() = 0;
  /// The player confirms while there is only something to read.
  virtual void GoOn() = 0;
  /// The player has tried something that the current step doesn't ask for.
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
