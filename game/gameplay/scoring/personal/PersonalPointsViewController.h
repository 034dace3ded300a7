#pragma once

#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/gameplay/scoring/personal/ScoreElement.h"

namespace game {

/// Shows what the viewing player would score if the game ended now. In team play he can look at his partner's points
/// too.
class PersonalPointsViewController : public engine::Element, public IVisibleView {
public:
  engine::Ref<TextWithIcon_Core> HeaderText, MinervaSaltInfoText;
  engine::Ref<engine::Label> TotalPoints;
  /// A line in the colour of the player whose points are shown.
  engine::Ref<engine::Graphic> ColorLine;
  engine::Ref<engine::Node> TeamplaySwitch, Lines;
  /// A button that shows one partner's points, with his total on it.
  struct Partner {
    engine::Ref<engine::Toggle> Button;
    engine::Ref<engine::PictureView> Icon;
    engine::Ref<engine::Label> Total;
  };
  Partner YourPoints, TeammatePoints;
  engine::Ref<engine::ToggleGroup> Descriptions;

  void Refresh() override;

protected:
  void OnCreated() override;
  void OnEnabled() override { Refresh(); }

private:
  void showLines(const ReadableGame& model, const PlayerScoringData& score);

  std::vector<engine::Ref<ScoreElement>> points;
  int32_t currentPlayer = -1;
};

/// Builds the points in a page of the left panel.
void AddPersonalPoints(engine::Node& page);

}  // namespace game
