#include "game/gameplay/scoring/personal/PersonalPointsViewController.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/CardPayment.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/windows/ICardBankController.h"
#include "game/gameplay/panels/player/PlayerSummary.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/model/Expected.h"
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

void PersonalPointsViewController::OnStarted() {
  Listen(GetNode().FindAbove<ViewControllersManager>()->Get<ICardBankController>().OnCardSlotClicked,
         [this](const auto&, const auto&) { Refresh(); });
}

/// The cards that the player has selected in the card bank while he buys cards. Otherwise empty.
std::vector<Entity> PersonalPointsViewController::chosenCards(int32_t playerId) const {
  const auto* windows = GetNode().FindAbove<ViewControllersManager>();
  if (!windows || !GameOf(*this).Expects<BuyCardsFromBankE>(playerId)) return {};
  return windows->Get<ICardBankController>().GetSelectedCards();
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
  const auto color = players.GetPlayerColor(shown);
  HeaderText->SetText(fmt::format("{} {}", PictureInText(SpritesManager::GetPlayerIconFillSpriteName(color)),
                                  LanguageManager::GetLocalized("LKey_PersonalPoints")));
  HeaderText->SetIconColor(0, TintOf(model, color));
  auto& scoring = model.GetSystem<ScoringSystem>();
  const int32_t own = scoring.GetScoring(shown)->GetToalScore();
  const auto cards = chosenCards(shown);
  const auto next = scoring.GetScoringWith(shown, cards, PaymentFor(model, shown, cards).Worth());
  showLines(model, next);
  // In team play, the total of the team follows in brackets, as for coins: "24 (51)".
  const int32_t other = partner >= 0 ? scoring.GetScoring(shown == viewer ? partner : viewer)->GetToalScore() : 0;
  const int32_t gain = next.GetToalScore() - own;
  TotalPoints->SetText((partner >= 0 ? fmt::format("{} ({})", own, own + other) : std::to_string(own)) +
                       (gain != 0 ? fmt::format(" {:+}", gain) : ""));
}

void PersonalPointsViewController::showLines(const ReadableGame& model, const PlayerScoringData& score) {
  const auto lines = LinesOf(score);
  scoring::Resize(points, lines.size(), [this] { return &AddScoreElement(*Lines, *Descriptions); });
  for (size_t i = 0; i < lines.size(); ++i) points[i]->Show(model, lines[i]);

  const bool hasMinerva = std::ranges::count(lines, ScoringType::Minerva, &ScoreLine::Source) > 0;
  const auto salt =
      model.GetSystem<CitiesSystem>().GetAllCitiesWithHouseOfPlayerWithProducedGood(score.PlayerID, GoodType::SALT);
  MinervaSaltInfoText->GetNode().SetActive(hasMinerva && !salt.empty());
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
  view.YourPointsButton = look::AddTab(choices, "LKey_PersonalPoints_Own", group);
  view.TeammatePointsButton = look::AddTab(choices, "LKey_PersonalPoints_Partner", group);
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
