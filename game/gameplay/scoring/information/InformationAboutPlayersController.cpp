/*
 * Runs a window with three tabs about the players and lets the rules of the game decide which tabs
 * can be chosen. The first time, opening the window leads through Refresh to showTabs, which picks
 * a tab; later refreshes keep the tab in activeView and only set up its content anew. A tab button
 * that is switched on, by the player or by turn, reports this through Changed, which calls open.
 * AddInformationAboutPlayers builds the buttons and contents that the methods expect to find in
 * Tabs.
 */
#include "game/gameplay/scoring/information/InformationAboutPlayersController.h"

#include <algorithm>

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/scoring/information/CardsInformationController.h"
#include "game/gameplay/scoring/information/ForumInformationController.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Tabs.h"
#include "game/windows/popups/PopUpWindow.h"
#include "game/windows/screen/AdjustToScreen.h"

namespace game {

namespace {

constexpr glm::vec2 PlayersWindowSize{1350, 900};
constexpr float TabsHeight = 52;
/// The distance from the contents of the window to the middle of the tabs on small screens, where the tabs are in the
/// window's head.
constexpr float HeadMiddle = 44;

/// The text keys for a view: the caption of its tab, and its page in the rulebook.
struct ViewTexts {
  const char* Caption;
  const char* Rule;
};
// Indexed by the value of Views, as is Tabs, so the order must be that of the enum.
constexpr ViewTexts Texts[] = {
    {"LKey_Personality Cards Category", "LKey_Card Bank Category"},
    {"LKey_ForumTiles", "LKey_ForumTableau Category"},
    {"LKey_Scoring", "LKey_Scoring Category"},
};

bool isAllowed(const ReadableGame& model, InformationAboutPlayersController::Views view) {
  using enum InformationAboutPlayersController::Views;
  const auto rules = model.GetRules();
  switch (view) {
    case Cards:
      return rules.ruleVariantShowOpponentsCards == RuleVariantShowOpponentsCards::Enabled;
    case ForumTiles:
      return rules.ruleVariantForumTabelum == RuleVariantForumTabelum::Enabled;
    case Scoring:
      return rules.ruleVariantLiveVictoryPoints == RuleVariantLiveVictoryPoints::Enabled;
  }
  return false;
}

/// On small screens the tabs stand in the place of the title, so that more is seen below.
void putIntoHeadWhenSmall(engine::Node& tabs, engine::Node& title) {
  auto& element = tabs.Add<engine::LayoutElement>();
  // Stored in the component and used after this function has returned, so the captured nodes must
  // live as long as the component does.
  tabs.Add<AdjustToScreen>().Adjust = [&](const glm::vec2&, bool isSmall) {
    title.SetActive(!isSmall);
    element.SetIgnored(isSmall);
    if (!isSmall) return;
    auto& place = engine::Rectangle::Of(tabs);
    place.SetAnchors({0, 1}, {1, 1});
    place.SetSizeDelta({0, TabsHeight});
    place.SetAnchoredPosition({0, HeadMiddle});
  };
}

}  // namespace

void InformationAboutPlayersController::OnCreated() {
  IInformationAboutPlayersController::OnCreated();
  for (const auto view : {Views::Cards, Views::ForumTiles, Views::Scoring}) {
    Listen(at(view).Button->Changed, [this, view](bool on) {
      // Changed also reports a button that goes off; only one that goes on opens its view.
      if (on) open(view);
    });
  }
}

void InformationAboutPlayersController::Open(bool animating) {
  IInformationAboutPlayersController::Open(animating);
  Refresh();
}

void InformationAboutPlayersController::Refresh() {
  const auto& model = GameOf(*this);
  // A window that is not enabled is left as it is; Open calls Refresh again.
  if (!IsEnabled()) return;
  // No tab has been chosen yet. showTabs ends in open, which sets activeView and calls Refresh
  // again, this time for the content.
  if (!activeView) return showTabs(model);
  if (*activeView == Views::Scoring) {
    at(Views::Scoring)
        .Content->FindBelow<ScoringInformationController>()
        ->Setup(model, isAllowed(model, Views::Scoring));
  } else {
    at(*activeView).Content->FindBelow<PlayersInformation>()->Setup(model);
  }
}

/// Shows the tabs that the rules of this game allow, and opens the tab with the points, which are looked at most often.
/// If the rules allow no tab, the points are shown nevertheless, but only those of the viewing player.
void InformationAboutPlayersController::showTabs(const ReadableGame& model) {
  auto first = Views::Scoring;
  for (const auto view : {Views::Scoring, Views::ForumTiles, Views::Cards}) {
    const bool isShown = isAllowed(model, view);
    at(view).Button->GetNode().SetActive(isShown);
    // If the points are not allowed, the last allowed tab wins: with both others allowed,
    // ForumTiles is set first and then replaced by Cards.
    if (isShown && !isAllowed(model, Views::Scoring)) first = view;
  }
  // Counts the buttons that are switched on, so it has to follow the loop above.
  for (const auto& icon : TabGamepadIcons) icon->SetActive(hasSeveralTabs());
  // Switched on quietly, because open is called directly afterwards and need not run a second time
  // through Changed.
  at(first).Button->SetOnQuietly(true);
  open(first);
}

void InformationAboutPlayersController::open(Views view) {
  // Must be set before Refresh, which would otherwise call showTabs and come back here without
  // end.
  activeView = view;
  ViewSpecificRuleLocalizationKey = Texts[static_cast<size_t>(view)].Rule;
  for (const auto other : {Views::Cards, Views::ForumTiles, Views::Scoring})
    at(other).Content->SetActive(other == view);
  Refresh();
}

bool InformationAboutPlayersController::hasSeveralTabs() const {
  return std::ranges::count_if(Tabs, [](const Tab& tab) { return tab.Button->GetNode().IsSwitchedOn(); }) > 1;
}

/// Turns to the next or the previous tab. The row of tabs ends at the tab with the points, even while it is hidden.
void InformationAboutPlayersController::turn(int step) {
  if (!hasSeveralTabs()) return;
  FxSingleton_core::Instance().PlayFx("SOUND_CLICK");
  constexpr int Count = 3;
  const auto isShown = [this](int view) { return Tabs[static_cast<size_t>(view)].Button->GetNode().IsSwitchedOn(); };
  int next = static_cast<int>(*activeView);
  do {
    // Adding Count keeps the value from going below zero: from 0 with a step of -1 it becomes (0 -
    // 1 + 3) % 3 = 2.
    next = (next + step + Count) % Count;
  } while (!isShown(next) && next != static_cast<int>(Views::Scoring));
  // The loop may have ended at the hidden tab with the points; then the present tab stays.
  // Otherwise SetOn reports the change, and the listener from OnCreated opens the view.
  if (isShown(next)) Tabs[static_cast<size_t>(next)].Button->SetOn(true);
}

void InformationAboutPlayersController::onControllerButtonDown(ActionType buttonType, int controllerId) {
  IInformationAboutPlayersController::onControllerButtonDown(buttonType, controllerId);
  // While a popup is visible, the buttons do not turn the tabs of this window.
  if (PopUpWindow::IsAnyPopupInstanceVisible()) return;
  if (buttonType == ActionType::NextTab) turn(1);
  if (buttonType == ActionType::PrevTab) turn(-1);
}

void AddInformationAboutPlayers(engine::Node& screen) {
  using Views = InformationAboutPlayersController::Views;
  const GameWindow frame(screen, "InformationAboutPlayers", "LKey_Players", PlayersWindowSize);
  auto& window = frame.View.GetNode().Add<InformationAboutPlayersController>();
  window.ViewSpecificRuleLocalizationKey = Texts[0].Rule;
  engine::Node& column = look::AddColumn(*frame.Content, "Column", 14);
  engine::Node& tabs = look::AddRow(column, "Tabs", 8);
  tabs.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
  putIntoHeadWhenSmall(tabs, frame.Title->GetNode());
  auto& group = tabs.Add<engine::ToggleGroup>();
  const auto addGamepadIcon = [&](std::string_view button) -> engine::Node& {
    engine::Node& place = look::AddBox(tabs, std::string(button), glm::vec2(TabsHeight)).GetNode();
    look::SetSize(place, TabsHeight, TabsHeight);
    AddGamepadSign(place, button, {0.5f, 0.5f});
    return place;
  };
  // The row takes its children in the order in which they are added, so this sign stands before
  // the tabs and the other one after them.
  window.TabGamepadIcons[0] = addGamepadIcon("XboxOne_LB");
  const auto addTab = [&](Views view) -> engine::Node& {
    auto& tab = window.Tabs[static_cast<size_t>(view)];
    tab.Button = look::AddTab(tabs, Texts[static_cast<size_t>(view)].Caption, group);
    engine::Node& content = look::AddLayer(column, "Content");
    look::Stretch(content, engine::Vertical);
    // Stays hidden until open shows the content of the chosen tab.
    content.SetActive(false);
    tab.Content = content;
    return content;
  };
  FurnishPlayersInformation(addTab(Views::Cards).Add<CardsInformationController>());
  FurnishPlayersInformation(addTab(Views::ForumTiles).Add<ForumInformationController>());
  AddScoringInformation(addTab(Views::Scoring));
  window.TabGamepadIcons[1] = addGamepadIcon("XboxOne_RB");
  window.DefaultSelectable = *window.Tabs.back().Button->GetNode().Find<SelectableComponent>();
}

}  // namespace game
