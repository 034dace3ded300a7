/*
 * Builds the window in which a user sets up a new online room, and hands its controls to
 * RoomSettingsWindow. The room's own settings go into one half of a scrolled column, privacy and
 * colour into the other, and the chosen game and the confirm button into the footer. The drop-down
 * lists and the warning stay empty here, because the window fills them each time it is enabled.
 */
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/online/menus/Forms.h"
#include "game/online/menus/creation/RoomSettingsWindow.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/newgame/MapBand.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

constexpr float HalfWidth = 500;
// Leaves 500 - 306 = 194 of a half for the caption and the gap.
constexpr float ControlWidth = 306;
/// The width of a colour's symbol. It leaves room for six symbols beside their caption.
constexpr float SymbolWidth = 58;
// The order decides each colour's index in RoomSettingsWindow::Symbols, which the window uses to
// remember the chosen colour.
constexpr PlayerColor Colors[] = {PlayerColor::Red,    PlayerColor::Yellow, PlayerColor::Green,
                                  PlayerColor::Orange, PlayerColor::Blue,   PlayerColor::Purple};

// The caption starts with no width of its own and stretches, so that it takes what the controls
// beside it leave.
engine::Label& addName(Node& parent, std::string_view key) {
  auto& text = look::AddText(parent, "Name", key);
  look::FitText(text);
  look::SetSize(text.GetNode(), 0, look::ControlHeight);
  look::Stretch(text.GetNode(), Horizontal);
  return text;
}

engine::DropDown& addChoice(Node& column, std::string name, std::string_view key) {
  Node& row = look::AddRow(column, std::move(name), 16);
  addName(row, key);
  auto& choice = look::AddDropDown(row, "Choice", true);
  look::SetSize(choice.GetNode(), ControlWidth, look::ControlHeight);
  return choice;
}

// Puts a PlayerSelectableSymbol on an icon button. The white picture only fills the place until
// RefreshSymbolView sets that of the colour.
PlayerSelectableSymbol& addSymbol(Node& row, PlayerColor color) {
  auto& button = look::AddIconButton(row, "Color", "White");
  look::SetSize(button.GetNode(), SymbolWidth, look::ControlHeight);
  auto& symbol = button.GetNode().Add<PlayerSelectableSymbol>();
  symbol.SymbolButton = button;
  symbol.PlayerSymbolIconImage = button.GetNode().FindChild("Icon")->Find<engine::PictureView>();
  symbol.SymbolColor = color;
  auto& mark = look::AddPicture(button.GetNode(), "Chosen", "ic_check_small");
  // The mark lies over the button, so clicks on it have to reach the button below.
  mark.SetTakesHits(false);
  // Without this, the button's layout would place the mark beside the icon and ignore the anchors
  // set below.
  mark.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  mark.GetRectangle().SetAnchors({1, 0}, {1, 0});
  mark.GetRectangle().SetAnchoredPosition({-10, 12});
  symbol.SelectionBracket = mark.GetNode();
  return symbol;
}

}  // namespace

RoomSettingsWindow& AddRoomSettingsWindow(Node& menu) {
  MenuWindow frame(menu, "RoomSettings", "LKey_Core_CreateRoomKey", NewGameWidth, NewGameHeight);
  auto& window = frame.Become<RoomSettingsWindow>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Online Game Category";
  AddHelp(frame, window);
  Node& halves = AddHalves(look::AddScrolledColumn(frame.Body, "Scroll", NewGameHeight));
  auto& map = AddChosenGame(frame.Body);

  Node& room = AddHalf(halves, "Room", HalfWidth);
  window.RoomNameInputField = AddField(room, "RoomName", "LKey_RoomName");
  window.DefaultSelectableComponent = window.RoomNameInputField->GetNode().Find<SelectableComponent>();
  window.MaxPlayersDropdown = addChoice(room, "Players", "LKey_Max Players");
  window.TimeLimitForMoveDropdown = addChoice(room, "TimeLimit", "LKey_Time Limiit Paragraph");
  auto& warning = look::AddText(room, "LiveGame", "", look::SmallTextSize);
  warning.SetColor(look::Terracotta);
  look::SetSize(warning.GetNode(), -1, look::ControlHeight);
  window.LiveGameWarningText = warning;

  Node& people = AddHalf(halves, "People", HalfWidth);
  window.PasswordProtectedToggle = look::AddToggle(people, "Private", "LKey_Private Game Paragraph");
  window.PasswordInputField = AddField(people, "Password", "LKey_Password");
  Node& colors = look::AddRow(people, "Colors", 6);
  addName(colors, "LKey_Menu_Color");
  // Six symbols take 6 * 58 = 348 of the 500, which leaves 152 for the caption and the gaps.
  for (const auto color : Colors) window.Symbols.emplace_back(addSymbol(colors, color));

  Node& footer = frame.AddFooter();
  AddGameSetup(footer);
  // The child is dereferenced unchecked, so the footer must be filled before this line.
  map.Substitutes = {*footer.FindChild("Game")};
  window.ConfirmCaption = AddConfirm(footer, window);
  return window;
}

}  // namespace game
