#include "game/shell/menu/MenuScene.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "engine/scene/Templates.h"
#include "game/foundation/ClientAppVersion.h"
#include "game/foundation/MetaDataLoader_core.h"
#include "game/localization/Localize.h"
#include "game/services/media/MusicLooper_Core.h"
#include "game/services/platform/PlatformHelper_core.h"
#include "game/shell/menu/GameButtonContent.h"
#include "game/shell/menu/HangingBanner.h"
#include "game/shell/menu/HarbourView.h"
#include "game/shell/menu/LanguageSettingsDetector_core.h"
#include "game/shell/menu/MainMenu.h"
#include "game/shell/menu/MainMenuButtons.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/menu/OnlineMultiplayerIssueBadge.h"
#include "game/shell/menu/PageButtons.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/shell/newgame/StartTutorial.h"
#include "game/shell/promotions/MainMenuSeeOurOtherGames.h"
#include "game/shell/promotions/PromotionWindow.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

using engine::Node;

namespace {

constexpr float BannerLeft = 28;
constexpr float SkyLeft = 520;
constexpr float TitleSize = 220;
constexpr float MottoSize = 30;
/// Adds the banner that holds the menu.
Node& addBanner(Node& screen) {
  auto& banner = AddHangingBanner(screen, "Strip");
  banner.SetAnchors({0, 0.5f}, {0, 0.5f});
  banner.SetPivot({0, 0.5f});
  banner.SetAnchoredPosition({BannerLeft, 0});
  Node& column = look::AddColumn(banner.GetNode(), "Content", 8);
  column.Add<engine::SameTextSize>();
  return column;
}

/// Adds the title in the sky of the picture, beside the banner.
void addTitle(Node& screen) {
  Node& sky = look::AddLayer(screen, "Sky", {SkyLeft, 0, 36, 24});
  auto& title = look::AddTitle(sky, "Title");
  title.SetText(GameTitle());
  LetterOnPainting(title, TitleSize, look::Terracotta);
  title.GetRectangle().SetAnchors({0, 0.74f}, {1, 1});
  title.GetRectangle().SetSizeDelta({0, 0});
  title.GetRectangle().SetAnchoredPosition({0, 0});
  auto& motto = look::AddText(sky, "Motto", "LKey_DLCDescriptionHeader_BaseGame");
  LetterOnPainting(motto, MottoSize, look::Ink);
  motto.Restyle([](engine::TextStyle& style) { style.Italic = true; });
  motto.GetRectangle().SetAnchors({0, 0.68f}, {1, 0.74f});
  motto.GetRectangle().SetSizeDelta({0, 0});
  motto.GetRectangle().SetAnchoredPosition({0, 0});
}

Node& addPair(Node& column, std::string name) {
  return look::AddRow(column, std::move(name), 12);
}

/// Adds a button that takes half of a line.
engine::Button& addHalf(Node& pair, std::string name, std::string_view key) {
  auto& button = look::AddSizedButton(pair, std::move(name), key, 0);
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
  auto& lobby = look::AddSizedButton(online, "Lobby", "LKey_Menu_Online", 0);
  look::Stretch(lobby.GetNode(), engine::Horizontal);
  games.LobbyButton = lobby;
  games.AccountSettingsButton = look::AddIconButton(online, "Account", "ic_player");

  // Leaves room for a notice below the caption.
  lobby.GetNode().Find<engine::LayoutGroup>()->SetPadding({.Left = 20, .Right = 20, .Top = 4, .Bottom = 8});
  Node& lines = look::AddColumn(lobby.GetNode(), "Lines");
  lobby.GetNode().FindChild("Caption")->SetParent(&lines);
  auto& title = AddNotice(lines, "Issue", "", look::Terracotta);
  Node& sign = *title.GetNode().Parent();
  auto& issue = sign.Add<OnlineMultiplayerIssueBadge>();
  issue.TextLabel = title;
  issue.TooltipTrigger = sign.Add<TextTooltipTrigger>();
  games.OnlineMultiplayerIssueBadge = issue;
}

/// Adds the less important buttons at the lower right.
void addCorner(Node& screen) {
  Node& corner = look::AddRow(screen, "Corner", 16, {20, 20, 10, 10});
  corner.Find<engine::LayoutGroup>()->SetAlignment({1, 0.5f});
  engine::Rectangle::Of(corner).SetAnchors({0, 0}, {1, 0});
  engine::Rectangle::Of(corner).SetPivot({0.5f, 0});
  engine::Rectangle::Of(corner).SetSizeDelta({0, look::ControlHeight + 20});
  engine::Rectangle::Of(corner).SetAnchoredPosition({0, 0});
  AddPageButtons(corner, {MakerPage::Community, MakerPage::Account, MakerPage::Chat}, false);
  auto& version = look::AddText(corner, "Version", "", look::SmallTextSize);
  version.SetColor(look::Parchment);
  version.Restyle([](engine::TextStyle& style) {
    style.OutlineWidth = 2.5f;
    style.OutlineColor = look::Sea;
  });
  auto& text = version.GetNode().Add<LocalizeMultiple>();
  text.FormatedPattern = {"LKey_Menu_Version"};
  text.Values = {{std::string(ClientAppVersion()), false}};
}

MainMenuWindowTemplate_core& addMainMenu(Node& menu) {
  Node& screen = look::AddLayer(menu, "MainMenu");
  screen.Add<engine::ElementGroup>();
  auto& window = screen.Add<MainMenu>();
  screen.Add<SelectableComponentContainer>();

  addTitle(screen);
  Node& column = addBanner(screen);
  auto& games = screen.Add<MainMenuWhiteBarButtons>();
  games.MainMenu = window;
  games.ContinueLocalGame = AddGameButton(column, "Continue", "LKey_Core_Continue");
  games.SeeResults = AddGameButton(column, "SeeResults", "LKey_Core_SeeResults");
  games.NewGame = look::AddSizedButton(column, "NewGame", "LKey_Core_NewGame");
  games.LocalGame = look::AddSizedButton(column, "LocalGame", "LKey_Saved Games");
  addOnline(column, games);
  for (const auto& button : {games.ContinueLocalGame, games.SeeResults}) {
    look::Emphasise(*button);
    button->GetNode().Find<GameButtonContent>()->Detail->SetColor(look::Parchment);
  }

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
  window.DefaultSelectableComponent = others.SettingsButton->GetNode().Find<SelectableComponent>();
  addCorner(screen);
  return window;
}

/// Adds the button for the maker's other games to the left of those in the corner.
void addOtherGames(Node& menu, MainMenuWindowTemplate_core& mainMenu) {
  auto& button =
      look::AddButton(*mainMenu.GetNode().FindChild("Corner"), "OtherGames", "LKey_Menu_OtherGames", "ic_othergames");
  button.GetNode().SetFirst();
  auto& entry = mainMenu.GetNode().Add<MainMenuSeeOurOtherGames>();
  entry.SeeOurOtherGamesButton = button;
  entry.SpecialPromoLocalization = AddPromotionSign(button.GetNode());
  entry.MainWindow = mainMenu;
  entry.CrosspromotionWindow = AddPromotionWindow(menu);
}

void build(Node& menu) {
  menu.Add<engine::Canvas>();
  menu.Add<engine::CanvasScaler>().SetMatch(1);
  menu.Add<MainCanvasManager>();
  menu.Add<MusicLooper_Core>();
  AddHarbour(menu);
  auto& navigator = menu.Add<MainMenuNavigator_core>();
  navigator.MenuOverlay = AddMenuOverlay(menu);
  auto& mainMenu = addMainMenu(menu);
  navigator.AddWindow(WindowToLoad::MainMenu, mainMenu);
  AddMenuWindows(menu, navigator);
  if (PlatformHelper_core::CrossPromotionAllowed) addOtherGames(menu, mainMenu);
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
