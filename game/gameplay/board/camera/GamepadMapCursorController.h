#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Canvases.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/board/camera/CameraControllerBase_core.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/GamepadMapCursorController_core.h"

namespace game {

class BoardCanvas;

/// Of the ring around what a press would choose.
constexpr glm::vec4 ColorOfSelectedPlace = ColorExtender::FromBytes(102, 160, 29);

/// A ring that the left stick moves over the board while a gamepad is led there. Confirm clicks what lies under it.
///
/// It rests on what can be chosen: at first on the nearest, after a short push on the next one in that direction. A
/// stick that is held moves it freely.
class GamepadMapCursorController : public GamepadMapCursorController_core {
public:
  engine::Ref<CameraControllerBase_core> Camera;
  engine::Ref<engine::Canvas> Board;
  engine::Ref<BoardCanvas> Places;
  engine::Ref<engine::PictureView> Cursor;
  /// In its middle, where it points at nothing that would be hidden.
  engine::Ref<engine::PictureView> Dot;

  bool IsCursorActive() const override { return Cursor->GetNode().IsActive(); }
  glm::vec2 GetCursorScreenPosition() const override { return position; }
  glm::vec3 GetCursorWorldPosition() const override { return {Camera->PointAt(position), 0}; }
  glm::vec2 GetSignPosition() const override;
  /// To the next place in that direction that can be chosen, seen or not, and by the opposite one back. False while
  /// nothing can be chosen on the board.
  bool Step(const glm::vec2& way);
  void ResetCursorPosition() override;
  void BeginAt(const glm::vec3& place) override { beginning = place; }
  /// What it points at.
  engine::Hit Target() const;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  bool isFocusedOnMap() const;
  struct Choice {
    engine::Node* Node;
    /// On the board.
    glm::vec2 Place;
    glm::vec2 Pixel;
    /// In pixels. None where the ring is large enough for it.
    glm::vec2 Size{0};
  };
  struct Push {
    glm::vec2 From;
    /// On what it rested there.
    engine::Node* Start = nullptr;
    glm::vec2 Way{0};
    double Seconds = 0;
  };

  void follow(const glm::vec2& stick);
  void endPush();
  void stayInSight();
  bool leadsToNothing(const engine::Hit& hit) const;
  void rest();
  void show();
  void findChoices();
  Choice choiceAt(engine::Node& node) const;
  bool isChoice(const engine::Hit& hit) const;
  engine::Node* nearest(float reach) const;
  const Choice* find(const engine::Node* node) const;
  engine::Node* next(const Push& push) const;
  engine::Node* leadOn(const Push& push);
  void onButtonDown(ActionType action);

  void bringToSight(engine::Node& choice);

  std::vector<Choice> choices;
  glm::vec2 position{0};
  /// Where it is seen, on its way to the position.
  glm::vec2 shown{0};
  std::optional<Push> push;
  std::optional<glm::vec3> beginning;
  /// What it rests on.
  engine::Ref<engine::Node> chosen;
  struct StepTaken {
    engine::Ref<engine::Node> From, To;
    glm::vec2 Direction;
  };
  /// Those that the opposite direction takes back.
  std::vector<StepTaken> trail;
  /// The player has not led it away from what he can choose.
  bool seeks = true;
  /// It has found a choice while the board still moved.
  bool isToBeShown = false;
  bool isHovering = false;
};

GamepadMapCursorController& AddGamepadMapCursor(engine::Node& screen, CameraControllerBase_core& camera,
                                                engine::Canvas& board);

}  // namespace game
