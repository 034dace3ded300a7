#pragma once

#include "engine/interface/DropDown.h"
#include "game/gameplay/scoring/tables/GroupPointsElement.h"

namespace game {

/// All sources of points below each other, with what every player gets from them, in the order that the user chooses.
class ScoringInformationController : public engine::Component {
public:
  // Its parts.
  engine::Ref<engine::Node> Groups;
  engine::Ref<TextWithIcon_Core> TieBreak;
  engine::Ref<engine::DropDown> Order;

  /// Where points are still a secret, only those of the viewing player are shown.
  void Setup(const ReadableGame& model, bool showsEverybody);

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  /// Those of teams are there in team play alone.
  void offerOrders(bool inTeams);
  void show(const ReadableGame& model);
  std::vector<ScoredSide> sidesOf(const ReadableGame& model, ScoringType source) const;

  /// That of the sums, then one for each source in the order of their table.
  std::vector<engine::Ref<GroupPointsElement>> groups;
  std::vector<SwitchSortType> orders;
  SwitchSortType currentSwitchSortType = SwitchSortType::Invalid;
  bool showsEverybody = false;
};

/// The groups below each other, with their order on the first one. They scroll.
ScoringInformationController& AddScoringInformation(engine::Node& parent);

}  // namespace game
