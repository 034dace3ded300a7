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
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Sign.h"
#include "game/windows/look/Tabs.h"

namespace game {

using engine::Node;

namespace {

// Sizes of the buttons for the partners. The name of each is above his points.
constexpr float PartnerHeight = 74;
constexpr float PartnerLineHeight = 26;
constexpr float PartnerIconSize = 30;
constexpr float ColorLineHeight = 4;

PersonalPointsViewController::Partner addPartner(Node& choices, std::string_view key, engine::ToggleGroup& group) {
  auto& button = look::AddTab(choices, key, group);
  Node& tab = button.GetNode();
  look::SetSize(tab, 0, PartnerHeight);
  tab.Find<engine::LineGroup>()->SetPadding({10, 10, 4, 14});
  tab.Find<engine::LineGroup>()->SetSpacing(6);
  auto& icon = look::AddSign(tab, "Icon", "White", PartnerIconSize);
  Node& words = look::AddColumn(tab, "Words");
  look::SetSize(words, 0, -1);
  look::Stretch(words, engine::Horizontal);
  Node& caption = *tab.FindChild("Caption");
  caption.SetParent(&words, false);
  look::FitText(*caption.Find<engine::Label>());
  look::SetSize(caption, 0, PartnerLineHeight);
  auto& total = look::AddText(words, "Total", "", look::SmallTextSize);
  look::FitText(total);
  look::SetSize(total.GetNode(), 0, PartnerLineHeight);
  return {button, icon, total};
}

}  // namespace

void PersonalPointsViewController::OnCreated() {
  for (const auto& button : {YourPoints.Button, TeammatePoints.Button}) {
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
  const int32_t shown = partner >= 0 && TeammatePoints.Button->IsOn() ? partner : viewer;
  ColorLine->SetColor(TintOf(model, players.GetPlayerColor(shown)));
  const auto& scoring = model.GetSystem<ScoringSystem>();
  const auto totalOf = [&](int32_t player) { return scoring.GetScoring(player)->GetToalScore(); };
  if (partner >= 0) {
    HeaderText->SetText(Translate("LKey_TeamPoints"));
    for (const auto& [tab, player] : {std::pair(YourPoints, viewer), std::pair(TeammatePoints, partner)}) {
      const auto color = players.GetPlayerColor(player);
      tab.Icon->SetPicture(SpritesManager::GetPlayerIconFill(color));
      tab.Icon->SetColor(TintOf(model, color));
      tab.Total->SetText(std::to_string(totalOf(player)));
    }
  } else {
    const auto color = players.GetPlayerColor(viewer);
    HeaderText->SetText(fmt::format("{} {}", PictureInText(SpritesManager::GetPlayerIconFillSpriteName(color)),
                                    Translate("LKey_PersonalPoints")));
    HeaderText->SetIconColor(0, TintOf(model, color));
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
  view.YourPoints = addPartner(choices, "LKey_YourPoints", group);
  view.TeammatePoints = addPartner(choices, "LKey_TeammatePoints", group);
  view.YourPoints.Button->SetOnQuietly(true);
  view.TeamplaySwitch = choices;

  auto& colorLine = look::AddSurface(sheet, "ColorLine", look::Ink);
  look::SetSize(colorLine.GetNode(), -1, ColorLineHeight);
  view.ColorLine = colorLine;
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
