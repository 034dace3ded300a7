#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/windows/controls/tabs/HeaderTab.h"

namespace game {

/// A page beside the list of the user's friends, with his results in the ranked games of this season. It can't be
/// opened if games aren't ranked.
class RankedInformationPanel : public engine::Component {
public:
  struct Tab {
    engine::Ref<HeaderTab> Header;
    engine::Ref<engine::Node> Holder;
  };
  engine::Ref<engine::Node> Tabs;
  Tab Players;
  Tab Leaderboard;

  engine::Ref<engine::Label> SeasonNameText;
  engine::Ref<engine::Label> UsernameText;
  engine::Ref<engine::Node> RankedInformationPanelHolder;
  engine::Ref<engine::Node> YouHaventPlayedInSeasonYetHolder;
  engine::Ref<engine::Label> RankingNumber;
  engine::Ref<engine::Label> PointsNumber;
  engine::Ref<engine::Label> GamesFinished;
  engine::Ref<engine::Label> VictoriesNumber;
  /// Opens the window of the leaderboard, if the menu has one.
  engine::Ref<engine::Button> RankingButton;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  OnlineDesk& desk() const { return GetScene().Service<OnlineDesk>(); }
  void select(const Tab& tab);
  void refresh();
};

/// Adds the page with the user's results, and two tabs: one for `players`, the lists of friends and other users, and
/// one for the new page. Returns the column of this page, to which the caller has to add the list of users with similar
/// ranks.
engine::Node& AddRankedInformation(engine::Node& tabs, engine::Node& players);

}  // namespace game
