#pragma once

#include <vector>

#include "game/rules/model/Entity.h"

namespace game {

/// The steps in which the tutorial lets an input state do something.
enum class TutorialStateType : int32_t {
  Other,
  TutorialBuildState,
  TutorialConfirmGainFromGalliaState,
  TutorialConfirmMoveState,
  TutorialEndTurnState,
  TutorialMercatorState,
  TutorialPlayArchitectState,
  TutorialPlayPrefectState,
  TutorialPlaySenatorState,
  TutorialRefreshProvincesState,
  TutorialSelectGalliaState,
  TutorialTribuneState,
};

class ITutorialControllerState {
public:
  struct StandIn;
  virtual ~ITutorialControllerState() = default;

  virtual TutorialStateType Type() const = 0;
  /// The step has a button of its own to go on.
  virtual bool IsNextButtonAvailable() const = 0;
  /// Whether the player has chosen what the step asks for.
  virtual bool Validate(const std::vector<Entity>& selection) = 0;
};

struct ITutorialControllerState::StandIn : ITutorialControllerState {
  TutorialStateType Type() const override { return TutorialStateType::Other; }
  bool IsNextButtonAvailable() const override { return false; }
  bool Validate(const std::vector<Entity>&) override { return false; }
};

/// Leads through the first game. Outside of it, it does nothing.
class ITutorialController {
public:
  struct StandIn;
  virtual ~ITutorialController() = default;

  /// None outside of the tutorial.
  virtual ITutorialControllerState* GetCurrentTutorialState() = 0;
  virtual void OnUndo() = 0;
  /// The player confirms while there is only something to read.
  virtual void GoOn() = 0;
  /// The player has tried something that the current step doesn't ask for.
  virtual void Remind() = 0;
};

struct ITutorialController::StandIn : ITutorialController {
  ITutorialControllerState* GetCurrentTutorialState() override { return nullptr; }
  void OnUndo() override {}
  void GoOn() override {}
  void Remind() override {}
};

}  // namespace game
