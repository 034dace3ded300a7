/*
 * Builds the chain of windows for a new local game and the parts that they share: choice cards,
 * the confirm button, the help button and the summary of the chosen game. The windows are created
 * from the last to the first, since the builder of a window takes the one that follows. The shared
 * builders add nodes and components and put references to them into the component or window that
 * uses them.
 */
#include "game/shell/newgame/NewGameWindows.h"

#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/newgame/ChoiceCard.h"
#include "game/shell/newgame/GameSetup.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float ConfirmWidth = 280;

}  // namespace

void AddNewGameWindows(engine::Node& menu, MainMenuNavigator_core& navigator) {
  auto& players = AddPlayersSelectionWindow(menu);
  auto& modules = AddModulesWindow(menu, players);
  auto& maps = AddMapSelectionWindow(menu, modules);
  // Only the first window is registered with the navigator here. The others are reached through
  // the reference that the window before them holds.
  navigator.AddWindow(WindowToLoad::SingleGameBasicSettings, AddLocalGameWindow(menu, maps));
}

ChoiceCard& MakeChoiceCard(engine::Node& node) {
  auto& button = node.Add<CustomInteractabilityButton_core>();
  // Has to come before the lookups below: the line group, the graphics changer and the background
  // picture are dereferenced without a check.
  look::FurnishButton(button, "");
  auto& line = *node.Find<engine::HorizontalGroup>();
  line.SetPadding({.Left = 14, .Right = 14, .Top = 10, .Bottom = 14});
  line.SetSpacing(16);
  line.SetAlignment({0, 0.5f});
  // A card is too large to grow under the pointer.
  node.Find<TolvarineCustomInteractabilityGraphicsChanger>()->ExpandOnHover = false;

  auto& mark = look::AddPicture(node, "Chosen", "ic_check_small");
  // The mark lies over the card, so it lets clicks through to the button. The layout ignores it;
  // otherwise it would take a place in the row beside the other children.
  mark.SetTakesHits(false);
  mark.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  mark.GetRectangle().SetAnchors({1, 1}, {1, 1});
  mark.GetRectangle().SetAnchoredPosition({-12, -14});

  auto& card = node.Add<ChoiceCard>();
  card.Button = button;
  card.Background = *node.Find<engine::PictureView>();
  card.Marks = {mark.GetNode()};
  return card;
}

// Stores the button in the window but returns the caption, which the caller has to store itself.
// The text stays empty until the window calls Setup on the caption, as ModulesWindow does whenever
// it is enabled.
ConfirmButtonSetup& AddConfirm(engine::Node& footer, MainMenuWindowTemplate_core& window) {
  auto& confirm = look::AddButton(footer, "Confirm", "", "ic_next");
  auto& text = look::AddCaption(confirm.GetNode());
  // Keeps the button from becoming narrower than this when the caption is short.
  confirm.GetNode().Find<engine::LayoutElement>()->SetMin(engine::Horizontal, ConfirmWidth);
  look::Emphasise(confirm);
  window.ConfirmButton = confirm;
  auto& caption = confirm.GetNode().Add<ConfirmButtonSetup>();
  caption.ConfirmButtonText = text;
  caption.ConfirmButtonImage = confirm.GetNode().FindChild("Icon")->Find<engine::PictureView>();
  return caption;
}

void AddGameSetup(engine::Node& footer) {
  engine::Node& row = look::AddRow(footer, "Game", 14);
  // Moves the row to the left end, whatever the footer already contains.
  row.SetFirst();
  auto& game = row.Add<GameSetup>();
  game.MapImage = look::AddPicture(row, "Map", "White");
  look::SetSize(game.MapImage->GetNode(), 68, 68);
  engine::Node& texts = look::AddColumn(row, "Texts");
  look::SetSize(texts, 330, -1);
  engine::Node& first = look::AddRow(texts, "First", 14);
  // The column is wide enough for the pictures of all modules beside the longest name of a map, even while a warning
  // takes some of the footer.
  look::SetSize(first, -1, 36);
  game.MapNameText = look::AddText(first, "Name");
  game.ModulesText = look::AddText(first, "Modules");
  look::FitText(*game.ModulesText);
  // A width of 0 with stretching gives the pictures what the name leaves over. If the name takes
  // 120 of the 330 units, 330 - 120 - 14 = 196 remain, and FitText fits the pictures into them.
  look::SetSize(game.ModulesText->GetNode(), 0, 36);
  look::Stretch(game.ModulesText->GetNode(), engine::Horizontal);
  game.RecommendedPlayersText = look::AddText(texts, "Players", "", look::SmallTextSize);
  game.RecommendedPlayersText->SetColor(look::FadedInk);
  look::FitText(*game.RecommendedPlayersText);
}

void AddHelp(MenuWindow& frame, MainMenuWindowTemplate_core& window) {
  // The header is looked up by its name, so the frame must already have it.
  window.HelpButton = look::AddIconButton(*frame.Body.FindChild("Header"), "Help", "ic_help");
}

}  // namespace game
