#pragma once

#include <array>
#include <vector>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/board/places/PlaceView.h"
#include "game/gameplay/controller/board/ILineViewUI.h"

namespace game {

struct LineTag;

class LineView;

/// A part of a line: the line itself, its number, or its colonists. The whole line is highlighted if the pointer is on
/// one of them.
class PartOfLine : public engine::Component, public engine::PointerEnterHandler, public engine::PointerExitHandler {
public:
  engine::Ref<LineView> Whole;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
};

/// A road or a sea route, drawn as a dashed line. It also shows its colonists, and how many steps away it is.
class LineView : public engine::Graphic, public ILineViewUI {
public:
  Entity Line;
  /// The point where colonists stand on the line. It isn't below the line's node, but on a layer of its own.
  engine::Ref<engine::Node> Marker;
  engine::Ref<ColonistHolder> Colonists;
  engine::Ref<engine::Node> Range;
  engine::Ref<engine::Label> RangeText;
  /// The two places that the line connects.
  std::array<engine::Ref<PlaceView>, 2> Ends;

  void Setup(const LineTag& line);
  void Refresh(const ReadableGame& model);
  /// Points along the line from one end to the other, in units of the canvas.
  std::vector<glm::vec2> Curve() const;
  /// The distance from the line to a pixel, in pixels.
  float DistanceTo(const glm::vec2& pixel) const;
  /// Hides one colonist of a player until the animation of his move has arrived here.
  void SetIncomingColonist(int32_t playerId) { incomingPlayer = playerId; }
  void ResetIncomingColonist() { incomingPlayer = -1; }

  void ShowRange(int32_t steps);
  void HideRange(LineStatus newStatus);
  void SetColonistAvailableToSelect(int32_t playerId, bool available);
  /// Whether the line and its colonists take hits. Otherwise pointers reach what is below them.
  void SetInteractable(bool interactable);
  void SetIgnoresHover(bool ignores) { ignoresHover = ignores; }
  void SetPointedAt(bool pointedAt);

  LineStatus Status() const override { return status; }
  IColonistBase* OccupyingColonist() const override;
  void SetColonistSelected(bool selected) override;

  void Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;
  bool IsHitAt(const glm::vec2& local) const override;

private:
  /// Whether the pointer is on the line, and the line can be chosen.
  bool isOffered() const { return isPointedAt && !ignoresHover && status == LineStatus::Available; }
  /// Highlights the places at both ends while isOffered is true.
  void showOffer();
  void drawEnds(engine::DrawList& list, const glm::mat4& place, const glm::vec4& color) const;
  void drawDashes(engine::DrawList& list, const glm::mat4& place, float width, const glm::vec4& color,
                  size_t first = 0) const;

  /// Points along the line at equal distances, in units of the canvas from its middle.
  std::vector<glm::vec2> points;
  ColonistType kind{};
  LineStatus status = LineStatus::Normal;
  bool ignoresHover = true;
  bool isPointedAt = false;
  bool areEndsLit = false;
  /// Whether the line is red: the pointer is on it, but it is out of reach and none of its colonists can be chosen.
  bool isRefused = false;
  int32_t incomingPlayer = -1;
};

/// Adds a line to `lower`, its colonists to `middle`, and the number of steps to `upper`.
LineView& AddLineView(engine::Node& lower, engine::Node& middle, engine::Node& upper, const LineTag& line);

}  // namespace game
