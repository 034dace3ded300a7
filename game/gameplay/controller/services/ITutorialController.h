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
  virtual ~ITutorialControllerState() = default;

  virtual TutorialStateType Type() const { return TutorialStateType::Other; }
  /// The step has a button of its own to go on.
  virtual bool IsNextButtonAvailable() const { return false; }
  /// Whether the player has chosen what the step asks for.
  virtual bool Validate(const std::vector<Entity>& /*selection*/) { return false; }
};

/// Leads through the first game. Outside of it, it does nothing.
class ITutorialController {
public:
  virtual ~ITutorialController() = default;

  /// None outside of the tutorial.
  virtual ITutorialControllerState* GetCurrentTutorialState() { return nullptr; }
  virtual void OnUndo() {}
  /// The player confirms while there is only something to read.
  virtual void GoOn() {}
  /// The player has tried something that the current step doesn't ask for.
  virtual void Remind() {}
};

}  // namespace game
