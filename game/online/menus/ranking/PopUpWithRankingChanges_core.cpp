#include "game/online/menus/ranking/PopUpWithRankingChanges_core.h"

#include <fmt/format.h>

#include "game/services/texts/GroupDigits.h"
#include "game/windows/look/Look.h"

namespace game {

void RankingChangeRow::Setup(const RankingChange& change) {
  RankLabel->SetText(GroupDigits(change.Rank));
  NameLabel->SetPlainText(change.Name);
  PointsLabel->SetText(GroupDigits(change.Points));
  GainLabel->SetText(fmt::format("{:+}", change.PointsGained));
  GainLabel->SetColor(change.PointsGained < 0 ? look::Loss : look::Gain);
}

void PopUpWithRankingChanges_core::OnCreated() {
  PopUpWindow::OnCreated();
  Listen(AbandonButton->Clicked, [this] { choose(ContinuationOption::Abandon); });
  Listen(MainMenuButton->Clicked, [this] { choose(ContinuationOption::GoToMainMenu); });
}

void PopUpWithRankingChanges_core::Show(const std::vector<RankingChange>& changes, bool gameGoesOn,
                                        OnContinuationOptionChosen onChosen) {
  showWhenFree([this, changes, gameGoesOn, onChosen = std::move(onChosen)] {
    continuationHandler = onChosen;
    Rows.Show(changes, [](RankingChangeRow& row, const RankingChange& change) { row.Setup(change); });
    AbandonButton->GetNode().SetActive(gameGoesOn);
    MainMenuButton->GetNode().SetActive(!gameGoesOn);
    showWindow();
  });
}

void PopUpWithRankingChanges_core::choose(ContinuationOption option) {
  const auto tell = std::exchange(continuationHandler, {});
  Close();
  if (tell) tell(option);
}

}  // namespace game
