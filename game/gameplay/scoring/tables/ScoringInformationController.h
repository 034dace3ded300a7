#pragma once

#include "engine/interface/DropDown.h"
#include "game/gameplay/scoring/tables/GroupPointsElement.h"

namespace game {

/// All sources of points below each other, with what every player gets from them, in the order that the user chooses.
class ScoringInformationController : public engine::Component {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::Node> Groups;
  engine::Ref<TextWithIcon_Core> TieBreak;
  engine::Ref<engine::DropDown> Order;

  /// Shows the tables. If `showsEverybody` is false, points are still secret, and only the viewing player's are shown.
  void Setup(const ReadableGame& model, bool showsEverybody);

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  /// Fills the drop-down with the orders in which players can be sorted. Orders of teams are only offered in team play.
  void offerOrders(bool inTeams);
  void show(const ReadableGame& model);
  std::vector<ScoredSide> sidesOf(const ReadableGame& model, ScoringType source) const;

  /// The groups of the list: first the one with the totals, then one for each source, in the order of PointSources().
  std::vector<engine::Ref<GroupPointsElement>> groups;
  std::vector<SwitchSortType> orders;
  SwitchSortType currentSwitchSortType = SwitchSortType::Invalid;
  bool showsEverybody = false;
};

/// Adds a scrolling list of the groups. The first group has a drop-down for the order of the players.
ScoringInformationController& AddScoringInformation(engine::Node& parent);

}  // namespace game
