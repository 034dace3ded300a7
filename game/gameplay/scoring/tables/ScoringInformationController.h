#pragma once

#include "game/gameplay/scoring/tables/GroupPointsElement.h"

namespace game {

class SelectableComponent;

/// All sources of points below each other, with what every player gets from them, in the order that the user chooses.
class ScoringInformationController : public engine::Component {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::Node> Groups;
  engine::Ref<TextWithIcon_Core> TieBreak;
  /// The row with the button that switches between two orders. Team play has a row of four buttons in its place.
  engine::Ref<engine::Node> NormalSort, TeamPlaySort;
  engine::Ref<engine::Button> SwitchSortButton;
  /// The lines on the switch that mark the present order.
  std::vector<std::pair<SwitchSortType, engine::Ref<engine::PictureView>>> SortImages;
  std::vector<std::pair<SwitchSortType, engine::Ref<engine::Toggle>>> TeamPlayButtons;

  /// Shows the tables. If `showsEverybody` is false, points are still secret, and only the viewing player's are shown.
  void Setup(const ReadableGame& model, bool showsEverybody);
  /// The control for the order at which a gamepad begins.
  SelectableComponent& SortSelectable() const;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void sortBy(SwitchSortType type);
  void show(const ReadableGame& model);
  std::vector<ScoredSide> sidesOf(const ReadableGame& model, ScoringType source) const;

  /// The groups of the list: first the one with the totals, then one for each source, in the order of PointSources().
  std::vector<engine::Ref<GroupPointsElement>> groups;
  SwitchSortType currentSwitchSortType = SwitchSortType::Invalid;
  bool showsEverybody = false;
};

/// Adds a scrolling list of the groups. Above it are the buttons for the order of the players.
ScoringInformationController& AddScoringInformation(engine::Node& parent);

}  // namespace game
