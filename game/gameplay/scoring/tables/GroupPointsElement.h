#pragma once

#include "game/gameplay/scoring/tables/PlayerPointsElement.h"

namespace engine {
class Button;
}

namespace game {

/// One source of points, with what everybody gets from it. A click on its head unfolds why. What only one player can
/// have is told in words.
class GroupPointsElement : public engine::Element {
public:
  // Its parts.
  engine::Ref<engine::Button> Head;
  engine::Ref<engine::PictureView> Icon, Arrow;
  engine::Ref<TextWithIcon_Core> NameText, Rule, Description;
  scoring::LaurelledNumber ScoringMultiplier;
  engine::Ref<engine::Node> Sides;

  /// Without sides there is nothing to show.
  void Setup(const ReadableGame& model, ScoringType source, const std::vector<ScoredSide>& sides);
  void Minimalize() { unfold(false); }

protected:
  void OnCreated() override;

private:
  void showHead(const ReadableGame& model, ScoringType source, const PlayerScoringData& first);
  void unfold(bool unfolded);

  std::vector<engine::Ref<PlayerPointsElement>> elements;
  bool isUnfolded = false;
};

/// Below the other groups.
GroupPointsElement& AddGroupPointsElement(engine::Node& groups);

}  // namespace game
