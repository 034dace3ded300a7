#pragma once

#include <vector>

#include "engine/interface/Handlers.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/board/places/PlaceView.h"
#include "game/gameplay/controller/board/ILineViewUI.h"

namespace game {

struct LineTag;

class LineView;

/// A part of a line that takes the pointer: the line itself, the number of steps, or the colonists. While the pointer
/// is on one part, the whole line is highlighted.
class PartOfLine : public engine::Component, public engine::PointerEnterHandler, public engine::PointerExitHandler {
public:
  engine::Ref<LineView> Whole;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
};

/// A road or a sea route, drawn as a dashed line. The line shows the colonists who stand on it, and how many steps it
/// is away from the colonist who is about to move.
class LineView : public engine::Graphic, public ILineViewUI {
public:
  Entity Line;
  /// The node where colonists stand on the line. It isn't a child of the line's node, because colonists are on another
  /// layer.
  engine::Ref<engine::Node> Marker;
  engine::Ref<ColonistHolder> Colonists;
  engine::Ref<engine::Node> Range;
  engine::Ref<engine::Label> RangeText;
  /// A light behind the number of steps. It pulses together with the line.
  engine::Ref<engine::PictureView> RangeLight;

  void Setup(const LineTag& line);
  void Refresh(const ReadableGame& model);
  /// The distance from the line to a pixel, in pixels.
  float DistanceTo(const glm::vec2& pixel) const;
  /// Hides one colonist of a player until the animation of the colonist's move arrives here.
  void SetIncomingColonist(int32_t playerId) { incomingPlayer = playerId; }
  void ResetIncomingColonist() { incomingPlayer = -1; }
  /// Animates the colonist of a player who has just arrived, if there are others beside him.
  void PlayArrival(int32_t playerId);

  void ShowRange(int32_t steps);
  void HideRange(LineStatus newStatus);
  void SetColonistAvailableToSelect(int32_t playerId, bool available);
  /// Sets whether the line reacts to the pointer. If not, the pointer reaches what is below it. The line's colonists
  /// always keep the pointer from the province below them.
  void SetInteractable(bool interactable);
  void SetIgnoresHover(bool ignores) { ignoresHover = ignores; }
  void SetPointedAt(bool pointedAt);

  LineStatus Status() const override { return status; }
  IColonistBase* OccupyingColonist() const override;
  void SetColonistSelected(bool selected) override;

  void Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;
  bool IsHitAt(const glm::vec2& local) const override;

private:
  /// Whether the pointer is on the line, and the player can choose the line.
  bool isOffered() const { return isPointedAt && !ignoresHover && status == LineStatus::Available; }
  /// Lets the line answer the pointer: a line that the player can choose pulses while the pointer is on it, and one
  /// that no colonist can reach flashes once in red.
  void answerPointer();
  void shine(const glm::vec4& color);
  /// Fades the colour of a line that the player can choose in or out.
  void fadeReach(float goal);
  void drawEnds(engine::DrawList& list, const glm::mat4& place, const glm::vec4& color) const;
  void drawDashes(engine::DrawList& list, const glm::mat4& place, float width, const glm::vec4& color) const;

  /// Points along the line at equal distances, relative to its middle, in units of the canvas.
  std::vector<glm::vec2> points;
  ColonistType kind{};
  /// Whether colonists only pass the line and never stand on it.
  bool isCrossing = false;
  LineStatus status = LineStatus::Normal;
  bool ignoresHover = true;
  bool isPointedAt = false;
  /// The light with which the line answers the pointer.
  glm::vec4 light{0};
  engine::Motion answer;
  /// How far the colour of a line that the player can choose has appeared, from 0 to 1.
  float reach = 0;
  engine::Motion reaching;
  int32_t incomingPlayer = -1;
};

/// Adds a line to the node `lower`, its colonists to `middle`, and the number of steps to `upper`.
LineView& AddLineView(engine::Node& lower, engine::Node& middle, engine::Node& upper, const LineTag& line);

}  // namespace game
