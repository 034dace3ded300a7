#include "game/shell/menu/MenuScene.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/scene/Templates.h"
#include "game/foundation/ClientAppVersion.h"
#include "game/foundation/MetaDataLoader_core.h"
#include "game/localization/Localize.h"
#include "game/services/media/MusicLooper_Core.h"
#include "game/shell/menu/LanguageSettingsDetector_core.h"
#include "game/shell/menu/MainMenu.h"
#include "game/shell/menu/MainMenuButtons.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/menu/OnlineMultiplayerIssueBadge.h"
#include "game/shell/menu/PageButtons.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/shell/newgame/StartTutorial.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/places/WindowRatioAdjuster_core.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

using engine::Node;
using engine::Vertical;

namespace {

constexpr float StripWidth = 440;
constexpr float TitleSize = 66;

void addMap(Node& menu) {
  auto& map = look::AddPicture(menu, "Map", "menu_map");
  map.SetNativeSize();
  auto& cover = menu.Add<WindowRatioAdjuster>();
  cover.ImageToAdjust = map.GetNode();
  cover.WindowCanvas = menu;
}

/// The sheet on the left, like the legend of the map.
Node& addStrip(Node& screen) {
  auto& shade = look::AddPicture(screen, "Shade", "shade_right");
  shade.SetTakesHits(false);
  shade.SetKeepsAspect(false);
  shade.GetRectangle().SetAnchors({0, 0}, {0, 1});
  shade.GetRectangle().SetPivot({0, 0.5f});
  shade.GetRectangle().SetSizeDelta({48, 0});
  shade.GetRectangle().SetAnchoredPosition({StripWidth, 0});

  auto& paper = look::AddSurface(screen, "Strip", look::Parchment);
  auto& place = paper.GetRectangle();
  place.SetAnchors({0, 0}, {0, 1});
  place.SetPivot({0, 0.5f});
  place.SetSizeDelta({StripWidth, 0});
  place.SetAnchoredPosition({0, 0});
  for (const auto& [inset, width, color] : {std::tuple{0.f, 3.f, look::Ink}, std::tuple{9.f, 1.5f, look::Terracotta}}) {
    auto& line = look::AddSurface(paper.GetNode(), "Line", color);
    line.SetTakesHits(false);
    line.GetRectangle().SetAnchors({1, 0}, {1, 1});
    line.GetRectangle().SetPivot({1, 0.5f});
    line.GetRectangle().SetSizeDelta({width, 0});
    line.GetRectangle().SetAnchoredPosition({-inset, 0});
  }
  return look::AddColumn(paper.GetNode(), "Content", 12, {60, 60, 36, 24});
}

void addTitle(Node& column) {
  auto& title = look::AddTitle(column, "Title");
  title.SetText(GameTitle());
  title.SetColor(look::Terracotta);
  look::FitText(title);
  title.Restyle([](engine::TextStyle& style) {
    style.Alignment = engine::TextAlignment::MiddleCenter;
    style.LargestSize = TitleSize;
    style.Wraps = false;
  });
  look::SetSize(title.GetNode(), -1, 84);
  auto& ornament = look::AddPicture(column, "Ornament", "meander");
  ornament.SetFit(engine::PictureView::Fit::Tiled);
  ornament.SetKeepsAspect(false);
  look::SetSize(ornament.GetNode(), -1, 24);
  auto& motto = look::AddText(column, "Motto", "LKey_DLCDescriptionHeader_BaseGame", look::SmallTextSize);
  motto.SetColor(look::FadedInk);
  motto.Restyle([](engine::TextStyle& style) {
    style.Italic = true;
    style.LargestSize = style.Size;
    style.SmallestSize = style.Size * 0.6f;
  });
  // Two small lines, where one would be smaller still.
  look::SetSize(motto.GetNode(), -1, 48);
}

void addRoom(Node& column) {
  Node& room = look::AddLayer(column, "Room");
  look::SetSize(room, -1, 0);
  look::Stretch(room, Vertical);
}

engine::Button& addButton(Node& column, std::string name, std::string_view key) {
  auto& button = look::AddButton(column, std::move(name), key);
  look::SetSize(button.GetNode(), -1, look::ControlHeight);
  return button;
}

Node& addPair(Node& column, std::string name) {
  return look::AddRow(column, std::move(name), 12);
}

/// Two of them share a line.
engine::Button& addHalf(Node& pair, std::string name, std::string_view key) {
  auto& button = look::AddButton(pair, std::move(name), key);
  look::SetSize(button.GetNode(), 0, look::ControlHeight);
  look::Stretch(button.GetNode(), engine::Horizontal);
  auto& caption = *button.GetNode().FindChild("Caption")->Find<engine::Label>();
  caption.Restyle([](engine::TextStyle& style) {
    style.LargestSize = look::SmallTextSize;
    style.Wraps = false;
  });
  button.GetNode().Find<engine::LayoutGroup>()->SetPadding({.Left = 10, .Right = 10, .Top = 6, .Bottom = 10});
  return button;
}

void addOnline(Node& column, MainMenuWhiteBarButtons& games) {
  Node& online = addPair(column, "Online");
  games.Online = online;
  auto& lobby = look::AddButton(online, "Lobby", "LKey_Menu_Online");
  look::SetSize(lobby.GetNode(), 0, look::ControlHeight);
  look::Stretch(lobby.GetNode(), engine::Horizontal);
  games.LobbyButton = lobby;
  games.AccountSettingsButton = look::AddIconButton(online, "Account", "ic_player");

  auto& sign = look::AddSurface(lobby.GetNode(), "Issue", look::Terracotta);
  sign.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  sign.GetRectangle().SetAnchors({0, 1}, {1, 1});
  sign.GetRectangle().SetSizeDelta({-40, 26});
  sign.GetRectangle().SetAnchoredPosition({0, -2});
  auto& title = look::AddText(sign.GetNode(), "Title", "", 18);
  title.SetColor(look::Parchment);
  title.GetRectangle().Stretch();
  auto& issue = sign.GetNode().Add<OnlineMultiplayerIssueBadge>();
  issue.TextLabel = title;
  issue.TooltipTrigger = sign.GetNode().Add<TextTooltipTrigger>();
  games.OnlineMultiplayerIssueBadge = issue;
}

/// The selection begins at the first button that is offered.
void selectFirstOf(MainMenuWindowTemplate_core& window, std::initializer_list<engine::Ref<engine::Button>*> buttons) {
  SelectableComponent* before = nullptr;
  for (const auto* button : buttons) {
    auto* selectable = (*button)->GetNode().Find<SelectableComponent>();
    if (before) before->SetSelectableInDirection(NavigationDirection::RIGHT, selectable);
    if (!before) window.DefaultSelectableComponent = selectable;
    before = selectable;
  }
}

MainMenuWindowTemplate_core& addMainMenu(Node& menu) {
  Node& screen = look::AddLayer(menu, "MainMenu");
  screen.Add<engine::ElementGroup>();
  auto& window = screen.Add<MainMenu>();
  screen.Add<SelectableComponentContainer>();

  Node& column = addStrip(screen);
  addTitle(column);
  addRoom(column);
  auto& games = screen.Add<MainMenuWhiteBarButtons>();
  games.MainMenu = window;
  games.ContinueLocalGame = addButton(column, "Continue", "LKey_Core_Continue");
  games.SeeResults = addButton(column, "SeeResults", "LKey_Core_SeeResults");
  games.LocalGame = addButton(column, "LocalGame", "LKey_Core_LocalGame");
  addOnline(column, games);
  look::Emphasise(*games.ContinueLocalGame);
  look::Emphasise(*games.SeeResults);

  auto& others = screen.Add<MainMenuUpperButtonsContent>();
  others.MainMenu = window;
  Node& learning = addPair(column, "Learning");
  games.Tutorial = addHalf(learning, "Tutorial", "LKey_Tutorial");
  others.RuleBookButton = addHalf(learning, "Rulebook", "LKey_Menu_Rulebook");
  Node& help = addPair(column, "Help");
  others.SettingsButton = addHalf(help, "Settings", "LKey_Menu_Settings");
  others.HelpButton = addHalf(help, "Feedback", "LKey_Core_FeedbackType_Feedback");
  Node& about = addPair(column, "About");
  others.InfoButton = addHalf(about, "Credits", "LKey_Menu_Credits");
  others.ExitButton = addHalf(about, "Exit", "LKey_Core_Exit");
  selectFirstOf(
      window, {&games.ContinueLocalGame, &games.SeeResults, &games.LocalGame, &games.Tutorial, &others.SettingsButton});
  addRoom(column);
  AddPageButtons(column, {MakerPage::Community, MakerPage::Account, MakerPage::Chat}, false);

  auto& version = look::AddText(column, "Version", "", look::SmallTextSize);
  version.SetColor(look::FadedInk);
  auto& text = version.GetNode().Add<LocalizeMultiple>();
  text.FormatedPattern = {"LKey_Menu_Version"};
  text.Values = {{std::string(ClientAppVersion()), false}};
  return window;
}

void build(Node& menu) {
  menu.Add<engine::Canvas>();
  menu.Add<engine::CanvasScaler>().SetMatch(1);
  menu.Add<MainCanvasManager>();
  menu.Add<MusicLooper_Core>();
  addMap(menu);
  auto& navigator = menu.Add<MainMenuNavigator_core>();
  navigator.MenuOverlay = AddMenuOverlay(menu);
  navigator.AddWindow(WindowToLoad::MainMenu, addMainMenu(menu));
  AddMenuWindows(menu, navigator);
  AddNewGameWindows(menu, navigator);
  if (const auto* addOnlineWindows = menu.GetScene().GetTemplates().Find(OnlineTemplate)) (*addOnlineWindows)(menu);
  navigator.Listen(navigator.OnTutorialRequested, StartTutorial);
  menu.Add<LanguageSettingsDetector_core>();
  AddSignOfConfirm(menu);
}

}  // namespace

void AddMenuScene(engine::Templates& templates) {
  templates.Add("Scenes/Menu", build);
}

}  // namespace game
