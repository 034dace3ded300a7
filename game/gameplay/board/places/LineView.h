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

/// The line itself, its number, or who stands there: wherever the pointer is, the whole line answers.
class PartOfLine : public engine::Component, public engine::PointerEnterHandler, public engine::PointerExitHandler {
public:
  engine::Ref<LineView> Whole;

  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
};

/// A road or a way across the sea, dashed, with the colonists who stand on it and the steps that lead there.
class LineView : public engine::Graphic, public ILineViewUI {
public:
  Entity Line;
  /// Where colonists stand on the line. It is beside it among the nodes.
  engine::Ref<engine::Node> Marker;
  engine::Ref<ColonistHolder> Colonists;
  engine::Ref<engine::Node> Range;
  engine::Ref<engine::Label> RangeText;
  /// The two places that it connects.
  std::array<engine::Ref<PlaceView>, 2> Ends;

  void Setup(const LineTag& line);
  void Refresh(const ReadableGame& model);
  /// From one end to the other, on the canvas.
  std::vector<glm::vec2> Curve() const;
  /// In pixels of the screen.
  float DistanceTo(const glm::vec2& pixel) const;
  /// A piece of that player is on its way: he is not seen here before it arrives.
  void SetIncomingColonist(int32_t playerId) { incomingPlayer = playerId; }
  void ResetIncomingColonist() { incomingPlayer = -1; }

  void ShowRange(int32_t steps);
  void HideRange(LineStatus newStatus);
  void SetColonistAvailableToSelect(int32_t playerId, bool available);
  /// Otherwise pointers meet what lies below, also where somebody stands.
  void SetInteractable(bool interactable);
  void SetIgnoresHover(bool ignores) { ignoresHover = ignores; }
  void SetPointedAt(bool pointedAt);

  LineStatus Status() const override { return status; }
  IColonistBase* OccupyingColonist() const override;
  void SetColonistSelected(bool selected) override;

  void Draw(engine::DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;
  bool IsHitAt(const glm::vec2& local) const override;

private:
  /// It can be chosen, and the pointer is there.
  bool isOffered() const { return isPointedAt && !ignoresHover && status == LineStatus::Available; }
  /// While it is offered, so are its ends.
  void showOffer();
  void drawEnds(engine::DrawList& list, const glm::mat4& place, const glm::vec4& color) const;
  void drawDashes(engine::DrawList& list, const glm::mat4& place, float width, const glm::vec4& color,
                  size_t first = 0) const;

  /// In units of the canvas, at equal distances.
  std::vector<glm::vec2> points;
  ColonistType kind{};
  LineStatus status = LineStatus::Normal;
  bool ignoresHover = true;
  bool isPointedAt = false;
  bool areEndsLit = false;
  /// The pointer has come to a line out of reach, on which nobody can be chosen either.
  bool isRefused = false;
  int32_t incomingPlayer = -1;
};

/// The line lies on the lower node, and what stands on it on the middle one. On the upper one the player reads how far
/// it is.
LineView& AddLineView(engine::Node& lower, engine::Node& middle, engine::Node& upper, const LineTag& line);

}  // namespace game
