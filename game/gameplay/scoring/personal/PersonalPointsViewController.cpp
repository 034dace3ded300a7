#include "game/gameplay/scoring/personal/PersonalPointsViewController.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/gameplay/scoring/points/ScoreDetails.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Tabs.h"

namespace game {

using engine::Node;

void PersonalPointsViewController::OnCreated() {
  for (const auto& button : {YourPointsButton, TeammatePointsButton}) {
    Listen(button->Changed, [this](bool on) {
      if (on) Refresh();
    });
  }
}

void PersonalPointsViewController::Refresh() {
  const auto& model = GameOf(*this);
  const auto& helper = HelperOf(*this);
  if (!IsEnabled()) return;
  const int32_t viewer = helper.GetLastLocalAndHumanOrReplayRequester();
  if (std::exchange(currentPlayer, viewer) != viewer) Descriptions->SwitchAllOff();

  const auto& players = model.GetSystem<PlayersSystem>();
  const int32_t partner = IsTeamPlay(model) ? players.GetPartnersId(viewer) : -1;
  TeamplaySwitch->SetActive(partner >= 0);
  const int32_t shown = partner >= 0 && TeammatePointsButton->IsOn() ? partner : viewer;
  const auto& scoring = model.GetSystem<ScoringSystem>();
  const auto totalOf = [&](int32_t player) { return scoring.GetScoring(player)->GetToalScore(); };
  const auto withIcon = [&](int32_t player, const std::string& text) {
    const auto color = players.GetPlayerColor(player);
    return fmt::format("{} {}", PictureInText(SpritesManager::GetPlayerIconFillSpriteName(color)), text);
  };
  const auto tintIcon = [&](TextWithIcon_Core& text, int32_t player) {
    text.SetIconColor(0, TintOf(model, players.GetPlayerColor(player)));
  };
  if (partner >= 0) {
    HeaderText->SetText(LanguageManager::GetLocalized("LKey_TeamPoints"));
    for (const auto& [button, player, key] : {std::tuple(YourPointsButton, viewer, "LKey_YourPoints"),
                                              std::tuple(TeammatePointsButton, partner, "LKey_TeammatePoints")}) {
      auto& caption = *button->GetNode().FindBelow<TextWithIcon_Core>();
      caption.SetText(withIcon(player, fmt::format("{} {}", LanguageManager::GetLocalized(key), totalOf(player))));
      tintIcon(caption, player);
    }
  } else {
    HeaderText->SetText(withIcon(viewer, LanguageManager::GetLocalized("LKey_PersonalPoints")));
    tintIcon(*HeaderText, viewer);
  }
  TotalPoints->SetText(std::to_string(totalOf(viewer) + (partner >= 0 ? totalOf(partner) : 0)));
  showLines(model, *scoring.GetScoring(shown));
}

void PersonalPointsViewController::showLines(const ReadableGame& model, const PlayerScoringData& score) {
  const auto lines = LinesOf(score);
  scoring::Resize(points, lines.size(), [this] { return &AddScoreElement(*Lines, *Descriptions); });
  for (size_t i = 0; i < lines.size(); ++i) points[i]->Show(model, lines[i]);

  const bool hasMinerva = std::ranges::count(lines, ScoringType::Minerva, &ScoreLine::Source) > 0;
  MinervaSaltInfoText->GetNode().SetActive(hasMinerva && HasHouseForSalt(model, score.PlayerID));
  MinervaSaltInfoText->GetNode().SetLast();
}

void AddPersonalPoints(Node& page) {
  // The sheet is as high as its contents, but not higher than the page.
  Node& sheet = look::AddPanel(look::AddColumn(page, "Place"), "PersonalPoints").GetNode();
  auto& view = sheet.Add<PersonalPointsViewController>();

  look::MakeColumn(sheet, 8, {14, 30, 14, 14});
  sheet.Add<SelectableComponentContainer>();
  Node& head = look::AddRow(sheet, "Head", 6);
  auto& header = look::AddText(head, "Header");
  look::FitText(header);
  look::SetSize(header.GetNode(), 0, 44);
  look::Stretch(header.GetNode(), engine::Horizontal);
  view.HeaderText = header;
  auto& total = look::AddTitle(head, "Total");
  view.TotalPoints = total;

  Node& choices = look::AddRow(sheet, "Partners", 6);
  choices.Find<engine::LineGroup>()->SetSpreads(engine::Horizontal, true);
  auto& group = choices.Add<engine::ToggleGroup>();
  view.YourPointsButton = look::AddTab(choices, "LKey_YourPoints", group);
  view.TeammatePointsButton = look::AddTab(choices, "LKey_TeammatePoints", group);
  view.YourPointsButton->SetOnQuietly(true);
  view.TeamplaySwitch = choices;

  Node& lines = look::AddScrolledColumn(sheet, "Lines");
  lines.Find<engine::LineGroup>()->SetSpacing(6);
  lines.Add<engine::SameTextSize>();
  auto& descriptions = lines.Add<engine::ToggleGroup>();
  descriptions.AllowsNone = true;
  view.Descriptions = descriptions;
  view.Lines = lines;
  view.MinervaSaltInfoText = look::AddText(lines, "Salt", "LKey_Minerva_Salt", look::SmallTextSize);
}

}  // namespace game
