#include "game/online/menus/ranking/RankedInformationPanel.h"

#include <fmt/format.h>

#include <cmath>

#include "game/services/texts/GroupDigits.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

namespace {

std::string victoriesOf(const SeasonResult& result) {
  const int32_t played = result.GamesFinished + result.GamesAbandoned;
  // Halves are rounded to the even neighbour.
  return fmt::format("{}%", played < 1 ? 0 : std::lrint(100.0 * result.GamesWon / played));
}

}  // namespace

void RankedInformationPanel::OnCreated() {
  for (const Tab* tab : {&Players, &Leaderboard}) {
    Listen(tab->Header->OnTabClicked, [this, tab](HeaderTab&) { select(*tab); });
  }

  auto* window = GetNode().FindAbove<MainMenuWindowTemplate_core>();
  auto* target = window && window->Navigator ? window->Navigator->FindWindow(WindowToLoad::Leaderboard) : nullptr;
  RankingButton->GetNode().SetActive(target != nullptr);
  // SwitchToWindow first leads to the sign-in if the user isn't signed in.
  Listen(RankingButton->Clicked, [window, target] { window->SwitchToWindow(target); });
}

void RankedInformationPanel::OnEnabled() {
  select(Players);
  Tabs->SetActive(desk().Ranking != nullptr);
  if (!desk().Ranking) return;
  ListenWhileEnabled(desk().Ranking->OnRankingChanged, &RankedInformationPanel::refresh);
  refresh();
  desk().Ranking->Refresh();
}

void RankedInformationPanel::select(const Tab& tab) {
  for (const Tab* each : {&Players, &Leaderboard}) {
    each->Header->SetSelected(each == &tab);
    each->Holder->SetActive(each == &tab);
  }
}

void RankedInformationPanel::refresh() {
  const auto own = desk().Ranking->OwnResult();
  SeasonNameText->SetText(desk().Ranking->SeasonName());
  UsernameText->SetPlainText(desk().Account->Own().Username);
  RankedInformationPanelHolder->SetActive(own.has_value());
  YouHaventPlayedInSeasonYetHolder->SetActive(!own);
  if (!own) return;
  RankingNumber->SetText(GroupDigits(own->Rank));
  PointsNumber->SetText(GroupDigits(static_cast<int>(std::lrint(own->Points))));
  GamesFinished->SetText(GroupDigits(own->GamesFinished));
  VictoriesNumber->SetText(victoriesOf(*own));
}

}  // namespace game
