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

/// The colour of the ring around a place that can be chosen.
constexpr glm::vec4 ColorOfSelectedPlace = ColorExtender::FromBytes(102, 160, 29);

/// The gamepad's cursor on the board: a ring that the left stick moves. The button Confirm clicks on what is below the
/// cursor. A choice is something on the board that the player can choose now. The cursor snaps to choices: at first to
/// the nearest one, and after a short push of the stick to the next one in that direction. While the stick is held, the
/// cursor moves freely.
class GamepadMapCursorController : public GamepadMapCursorController_core {
public:
  engine::Ref<CameraControllerBase_core> Camera;
  engine::Ref<engine::Canvas> Board;
  engine::Ref<BoardCanvas> Places;
  engine::Ref<engine::PictureView> Cursor;
  /// The dot in the middle of the ring. It is hidden while the cursor is on a choice.
  engine::Ref<engine::PictureView> Dot;

  bool IsCursorActive() const override { return Cursor->GetNode().IsActive(); }
  glm::vec2 GetCursorScreenPosition() const override { return position; }
  glm::vec3 GetCursorWorldPosition() const override { return {Camera->PointAt(position), 0}; }
  glm::vec2 GetSignPosition() const override;
  /// Moves the cursor to the next choice in this direction, even if that choice isn't visible yet. A step in the
  /// opposite direction leads back. Returns false if there are no choices on the board.
  bool Step(const glm::vec2& way);
  void ResetCursorPosition() override;
  void BeginAt(const glm::vec3& place) override { beginning = place; }
  /// The element that a press on Confirm would click.
  engine::Hit Target() const;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  bool isFocusedOnMap() const;
  struct Choice {
    engine::Node* Node;
    /// The position on the board, in board units.
    glm::vec2 Place;
    glm::vec2 Pixel;
    /// The size of the choice in pixels. 0 if the ring around the choice keeps its usual size.
    glm::vec2 Size{0};
  };
  struct Push {
    glm::vec2 From;
    /// The choice to which the cursor had snapped before the push, or null.
    engine::Node* Start = nullptr;
    glm::vec2 Way{0};
    double Seconds = 0;
  };

  void follow(const glm::vec2& stick);
  void endPush();
  void stayInSight();
  bool leadsToNothing(const engine::Hit& hit) const;
  void keepOnChoice();
  void show();
  void findChoices();
  Choice choiceAt(engine::Node& node) const;
  bool isChoice(const engine::Hit& hit) const;
  engine::Node* nearest(float reach) const;
  const Choice* find(const engine::Node* node) const;
  engine::Node* next(const Push& push) const;
  engine::Node* choiceAfter(const Push& push);
  void onButtonDown(ActionType action);

  void bringToSight(engine::Node& choice);

  std::vector<Choice> choices;
  glm::vec2 position{0};
  /// The position where the cursor is drawn, in pixels. It glides to `position`.
  glm::vec2 shown{0};
  std::optional<Push> push;
  std::optional<glm::vec3> beginning;
  /// The choice to which the cursor has snapped.
  engine::Ref<engine::Node> chosen;
  struct StepTaken {
    engine::Ref<engine::Node> From, To;
    glm::vec2 Direction;
  };
  /// The latest steps of the cursor. A push in the opposite direction undoes the last one.
  std::vector<StepTaken> trail;
  /// Whether the cursor snaps to the nearest choice without a push of the stick. It does until the player moves the
  /// cursor.
  bool snapsByItself = true;
  /// Whether the camera has to move once more, after its present movement, so that the cursor's choice is visible.
  bool isToBeShown = false;
  bool isHovering = false;
};

GamepadMapCursorController& AddGamepadMapCursor(engine::Node& screen, CameraControllerBase_core& camera,
                                                engine::Canvas& board);

}  // namespace game
