#pragma once

#include "game/gameplay/scoring/tables/PlayerPointsElement.h"

namespace engine {
class Button;
}

namespace game {

/// A source of points, with the points that each player gets from it. A click on the head unfolds how these points come
/// about. If only one player can get points from the source, a text stands in place of the list.
class GroupPointsElement : public engine::Element {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::Button> Head;
  engine::Ref<engine::PictureView> Icon, Arrow;
  engine::Ref<engine::Graphic> HeaderGlow, ContentGlow;
  engine::Ref<TextWithIcon_Core> NameText, Description;
  scoring::LaurelledNumber ScoringMultiplier;
  engine::Ref<engine::Node> Sides;

  /// Shows a source, folded. Hides the element if `sides` is empty.
  void Setup(const ReadableGame& model, ScoringType source, const std::vector<ScoredSide>& sides);
  void Minimalize() { unfold(false); }

protected:
  void OnCreated() override;

private:
  void showHead(const ReadableGame& model, ScoringType source, const PlayerScoringData& first);
  std::string descriptionOf(const ReadableGame& model, ScoringType source, const PlayerScoringData& first) const;
  void unfold(bool unfolded);

  std::vector<engine::Ref<PlayerPointsElement>> elements;
  bool isUnfolded = false;
};

/// Adds an element below the others.
GroupPointsElement& AddGroupPointsElement(engine::Node& groups);

}  // namespace game
