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
#include "game/shell/menu/MainMenuFocusManager.h"
#include "game/shell/menu/MainMenuFoldIcon.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/menu/OnlineMultiplayerIssueBadge.h"
#include "game/shell/menu/PageButtons.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/shell/newgame/StartTutorial.h"
#include "game/shell/promotions/MainMenuSeeOurOtherGames.h"
#include "game/shell/promotions/PromotionWindow.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

using engine::Node;

namespace {

constexpr float BannerLeft = 28;
/// The height at which the banner begins, as a part of the screen. It's fixed, so that nothing moves away from under
/// the pointer when the banner gets longer.
constexpr float BannerTop = 0.78f;
constexpr float SkyLeft = 520;
constexpr float TitleSize = 220;
constexpr float MottoSize = 30;
constexpr float UpperPanelMargin = 20;
constexpr float ButtonGap = 8;
constexpr float FoldIconSize = 26;
/// How much an entry of the foldable menu is narrower than its header, at each side.
constexpr float EntryInset = 20;

/// Adds the banner that holds the menu.
Node& addBanner(Node& screen) {
  auto& banner = AddHangingBanner(screen, "Strip");
  banner.SetAnchors({0, BannerTop}, {0, BannerTop});
  banner.SetPivot({0, 1});
  banner.SetAnchoredPosition({BannerLeft, 0});
  Node& column = look::AddColumn(banner.GetNode(), "Content", ButtonGap);
  column.Add<engine::SameTextSize>();
  return column;
}

/// Adds the title in the sky of the picture, beside the banner.
void addTitle(Node& screen) {
  Node& sky = look::AddLayer(screen, "Sky", {SkyLeft, 0, 36, 24});
  auto& title = look::AddTitle(sky, "Title");
  title.SetText(GameTitle());
  LetterOnPainting(title, TitleSize, look::Terracotta);
  title.GetRectangle().SetAnchors({0, 0.7f}, {1, 0.96f});
  title.GetRectangle().SetSizeDelta({0, 0});
  title.GetRectangle().SetAnchoredPosition({0, 0});
  auto& motto = look::AddText(sky, "Motto", "LKey_DLCDescriptionHeader_BaseGame");
  LetterOnPainting(motto, MottoSize, look::Ink);
  motto.Restyle([](engine::TextStyle& style) { style.Italic = true; });
  motto.GetRectangle().SetAnchors({0, 0.655f}, {1, 0.715f});
  motto.GetRectangle().SetSizeDelta({0, 0});
  motto.GetRectangle().SetAnchoredPosition({0, 0});
}

/// Hangs a button at the upper edge of the foldable menu.
void hangInMenu(engine::Rectangle& button, float inset) {
  button.SetAnchors({0, 1}, {1, 1});
  button.SetPivot({0.5f, 1});
  button.SetSizeDelta({-2 * inset, look::ControlHeight});
  button.SetAnchoredPosition({0, 0});
}

/// Adds an entry of the foldable menu for online play. The button has a parent to fade with, because its own group
/// shows whether it is available.
CustomInteractabilityButton_core& addOnlineEntry(FoldableMenu& menu, std::string name, std::string_view key) {
  auto& place = look::AddBox(menu.GetNode(), std::move(name));
  hangInMenu(place, EntryInset);
  place.GetNode().Add<engine::ElementGroup>();
  auto& button = look::AddButton(place.GetNode(), "Button", key);
  button.GetRectangle().Stretch();
  auto& entry = place.GetNode().Add<FoldableMenuElement>();
  entry.AnimateCanvasAlpha = true;
  menu.ContentList.emplace_back(entry);
  return button;
}

/// Adds the button that folds and unfolds the entries of the menu. Folded entries lie hidden behind it.
void addOnlineHeader(FoldableMenu& menu, MainMenuWhiteBarButtons& games) {
  auto& header = look::AddButton(menu.GetNode(), "Header", "LKey_Menu_OnlineGroup");
  hangInMenu(header.GetRectangle(), 0);
  menu.Header = header.GetNode();
  menu.Button = header;
  Node& place = look::AddBox(header.GetNode(), "FoldIcon", glm::vec2(FoldIconSize)).GetNode();
  place.Add<engine::LayoutElement>().SetIgnored(true);
  engine::Rectangle::Of(place).SetAnchors({1, 0.5f}, {1, 0.5f});
  engine::Rectangle::Of(place).SetAnchoredPosition({-32, 2});
  place.Add<MainMenuFoldIcon>().FoldableMenu = menu;
  auto& arrow = look::AddPicture(place, "Arrow", "arrow");
  arrow.SetTakesHits(false);
  arrow.GetRectangle().Stretch();
  arrow.GetRectangle().SetLocalRotation(glm::angleAxis(glm::radians(90.f), glm::vec3(0, 0, 1)));

  // Leaves room for a notice below the caption.
  header.GetNode().Find<engine::LayoutGroup>()->SetPadding({.Left = 52, .Right = 52, .Top = 4, .Bottom = 8});
  Node& lines = look::AddColumn(header.GetNode(), "Lines");
  header.GetNode().FindChild("Caption")->SetParent(&lines);
  auto& title = AddNotice(lines, "Issue", "", look::Terracotta);
  Node& sign = *title.GetNode().Parent();
  auto& issue = sign.Add<OnlineMultiplayerIssueBadge>();
  issue.TextLabel = title;
  issue.TooltipTrigger = sign.Add<TextTooltipTrigger>();
  games.OnlineMultiplayerIssueBadge = issue;
}

void addOnline(Node& column, MainMenuWhiteBarButtons& games) {
  Node& place = look::AddBox(column, "Online").GetNode();
  place.Add<engine::LayoutElement>();
  auto& menu = place.Add<FoldableMenu>();
  menu.Content = place;
  games.Online = menu;
  games.LobbyButton = addOnlineEntry(menu, "Lobby", "LKey_Menu_Online");
  games.AccountSettingsButton = addOnlineEntry(menu, "Account", "LKey_Menu_Account");
  addOnlineHeader(menu, games);
  menu.SetSpacing({.Top = look::ControlHeight + ButtonGap, .Between = ButtonGap, .Bottom = 0});
}

/// A button of the upper panel, and the gamepad button that presses it.
struct UpperButton {
  engine::Ref<engine::Button> MainMenuUpperButtonsContent::*Button;
  std::string_view Name;
  std::string_view TooltipKey;
  std::string_view Icon;
  std::string_view GamepadButton;
};
constexpr UpperButton UpperButtons[] = {
    {&MainMenuUpperButtonsContent::RuleBookButton, "Rulebook", "LKey_Menu_Rulebook", "ic_rulebook", "XboxOne_Windows"},
    {&MainMenuUpperButtonsContent::SettingsButton, "Settings", "LKey_Menu_Settings", "ic_settings", "XboxOne_Menu"},
    {&MainMenuUpperButtonsContent::HelpButton, "Feedback", "LKey_Core_FeedbackType_Feedback", "ic_help", "XboxOne_Y"},
    {&MainMenuUpperButtonsContent::InfoButton, "Credits", "LKey_Menu_Credits", "ic_info", "XboxOne_Dpad_Up"},
    {&MainMenuUpperButtonsContent::ExitButton, "Exit", "LKey_Core_Exit", "ic_exit", "XboxOne_Dpad_Left"},
};

/// Adds the buttons for everything but games in the upper right corner.
MainMenuUpperButtonsContent& addUpperPanel(Node& screen) {
  Node& panel = look::AddRow(screen, "UpperPanel", 16, {UpperPanelMargin, UpperPanelMargin, UpperPanelMargin, 0});
  panel.Find<engine::LayoutGroup>()->SetAlignment({1, 0.5f});
  auto& place = engine::Rectangle::Of(panel);
  place.SetAnchors({0, 1}, {1, 1});
  place.SetPivot({0.5f, 1});
  place.SetSizeDelta({0, look::ControlHeight + UpperPanelMargin});
  place.SetAnchoredPosition({0, 0});
  AddPageButtons(panel, {MakerPage::Community, MakerPage::Account, MakerPage::Chat}, false);
  auto& buttons = screen.Add<MainMenuUpperButtonsContent>();
  for (const auto& [member, name, tooltipKey, icon, gamepadButton] : UpperButtons) {
    auto& button = look::AddIconButton(panel, std::string(name), icon);
    button.GetNode().Add<TextTooltipTrigger>().SetLocalizationKey(std::string(tooltipKey));
    AddGamepadSign(button.GetNode(), gamepadButton, {1, 0});
    buttons.*member = button;
  }
  return buttons;
}

/// Adds the program's version at the lower right.
void addVersion(Node& screen) {
  Node& corner = look::AddRow(screen, "Corner", 0, {20, 20, 10, 10});
  corner.Find<engine::LayoutGroup>()->SetAlignment({1, 0.5f});
  engine::Rectangle::Of(corner).SetAnchors({0, 0}, {1, 0});
  engine::Rectangle::Of(corner).SetPivot({0.5f, 0});
  engine::Rectangle::Of(corner).SetSizeDelta({0, look::ControlHeight + 20});
  engine::Rectangle::Of(corner).SetAnchoredPosition({0, 0});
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

/// Makes the list of games and the upper panel areas of their own. Arrow keys and sticks also lead from one to the
/// other.
void addFocusAreas(Node& screen, Node& games, Node& upperPanel) {
  auto& manager = screen.Add<MainMenuFocusManager>();
  manager.MainMenuFocusArea = games.Add<FocusArea>();
  manager.UpperPanelFocusArea = upperPanel.Add<FocusArea>();
  auto& list = games.Add<SelectableComponentContainer>();
  auto& panel = upperPanel.Add<SelectableComponentContainer>();
  list.Connect(NavigationDirection::UP, panel);
  list.SetSelectableInDirection(NavigationDirection::RIGHT, &panel);
}

MainMenuWindowTemplate_core& addMainMenu(Node& menu) {
  Node& screen = look::AddLayer(menu, "MainMenu");
  screen.Add<engine::ElementGroup>();
  auto& window = screen.Add<MainMenu>();

  addTitle(screen);
  Node& column = addBanner(screen);
  auto& games = screen.Add<MainMenuWhiteBarButtons>();
  games.MainMenu = window;
  games.ContinueLocalGame = AddGameButton(column, "Continue", "LKey_Core_Continue");
  games.SeeResults = AddGameButton(column, "SeeResults", "LKey_Core_SeeResults");
  games.PlayTutorial = look::AddSizedButton(column, "Tutorial", "LKey_Tutorial");
  games.LocalGame = look::AddSizedButton(column, "LocalGame", "LKey_Core_LocalGame");
  addOnline(column, games);
  for (const auto& button : {games.ContinueLocalGame, games.SeeResults}) {
    look::Emphasise(*button);
    button->GetNode().Find<GameButtonContent>()->Detail->SetColor(look::Parchment);
  }
  look::Emphasise(*games.PlayTutorial);

  auto& others = addUpperPanel(screen);
  others.MainMenu = window;
  window.DefaultSelectableComponent = others.SettingsButton->GetNode().Find<SelectableComponent>();
  addFocusAreas(screen, column, *screen.FindChild("UpperPanel"));
  addVersion(screen);
  return window;
}

/// Adds the button for the maker's other games to the left of those in the upper panel.
void addOtherGames(Node& menu, MainMenuWindowTemplate_core& mainMenu) {
  auto& button = look::AddButton(*mainMenu.GetNode().FindChild("UpperPanel"), "OtherGames", "LKey_Menu_OtherGames",
                                 "ic_othergames");
  button.GetNode().SetFirst();
  auto& entry = mainMenu.GetNode().Add<MainMenuSeeOurOtherGames>();
  entry.SeeOurOtherGamesButton = button;
  mainMenu.GetNode().Find<MainMenuUpperButtonsContent>()->CrossPromoButton = button;
  AddGamepadSign(button.GetNode(), "XboxOne_Dpad_Down", {1, 0});
  entry.SpecialPromoLocalization = AddPromotionSign(button.GetNode());
  entry.MainWindow = mainMenu;
  entry.CrosspromotionWindow = AddPromotionWindow(menu);
}

void buildMenu(Node& menu) {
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
  if (const auto* addOnlineWindows = menu.GetScene().GetTemplates().Find(OnlineTemplate)) {
    (*addOnlineWindows)(menu);
  } else {
    navigator.Listen(navigator.OnTutorialRequested, StartTutorial);
  }
  menu.Add<LanguageSettingsDetector_core>();
  AddSignOfConfirm(menu);
}

}  // namespace

void AddMenuScene(engine::Templates& templates) {
  templates.Add("Scenes/Menu", buildMenu);
}

}  // namespace game
