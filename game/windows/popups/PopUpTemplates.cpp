#include "game/windows/popups/PopUpTemplates.h"

#include "engine/interface/FlowGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "engine/interface/SizeFitter.h"
#include "game/localization/Localize.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/fields/CustomInputField_core.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/input/SelectableScroll.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Frame.h"
#include "game/windows/look/Line.h"
#include "game/windows/look/Look.h"
#include "game/windows/popups/InputPopUpWindow_core.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpWindowPlayerSelectIcon.h"
#include "game/windows/popups/PopUpWindowPlayerSelectIconWithTeam.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"
#include "game/windows/popups/ScreenKeyboard.h"
#include "game/windows/screen/SafeScreen.h"
#include "game/windows/screen/StretchToScreenEdge.h"

namespace game {

namespace {

/// Sort order of the canvas for pop-ups, above all windows.
constexpr int PopUpOrder = 1000;
constexpr float LongTextHeight = 340;

template <typename PopUp>
PopUp& buildFrame(engine::Node& node, float width) {
  auto& popUp = node.Add<PopUp>();
  FurnishPopUp(popUp, width);
  return popUp;
}

engine::Node& addRow(PopUpWindow& popUp, std::string name) {
  engine::Node& row = look::AddBox(*popUp.MainWindow, std::move(name)).GetNode();
  auto& line = row.Add<engine::HorizontalGroup>();
  line.SetSpacing(28);
  line.SetAlignment({0.5f, 0.5f});
  row.Add<engine::SameTextSize>();
  return row;
}

engine::Button& addAnswer(engine::Node& row, std::string name, std::string_view captionKey = {}) {
  auto& button = look::AddButton(row, std::move(name), {});
  look::AddCaption(button.GetNode(), captionKey);
  button.GetNode().Find<engine::LayoutElement>()->Set(engine::Horizontal, {.Min = 160, .Preferred = 279});
  return button;
}

/// Adds the cancel button and the confirm button. Without a key, the pop-up sets the caption when it is shown.
void addButtons(PopUpWindow& popUp, std::string_view cancelKey = {}, std::string_view confirmKey = {}) {
  engine::Node& row = addRow(popUp, "Buttons");
  popUp.CancelButton = addAnswer(row, "Cancel", cancelKey);
  popUp.ConfirmButton = addAnswer(row, "Confirm", confirmKey);
  popUp.CancelButton->GetNode().Find<SelectableComponent>()->Connect(
      NavigationDirection::RIGHT, *popUp.ConfirmButton->GetNode().Find<SelectableComponent>());
}

template <typename PopUp>
void buildMessage(engine::Node& node, bool isLong) {
  auto& popUp = buildFrame<PopUp>(node, PopUp::RegularModeWidth);
  AddPopUpTitle(popUp);

  engine::Node& iconRow = look::AddBox(*popUp.MainWindow, "Icon Container").GetNode();
  iconRow.Add<engine::LayoutElement>().Set(engine::Vertical, {.Min = 96, .Preferred = 96});
  popUp.IconContainer = iconRow;
  popUp.Icon = look::AddPicture(iconRow, "Icon", "ic_info");
  popUp.Icon->GetRectangle().Stretch();

  engine::Node& page =
      isLong ? look::AddScrolledColumn(*popUp.MainWindow, "Text Area", LongTextHeight) : *popUp.MainWindow;
  if (isLong) page.Find<SelectableScroll>()->ScrollsAlways = true;
  popUp.MessageLabel = look::AddText(page, "Message");

  addButtons(popUp);
  const auto captionOf = [](const engine::Ref<engine::Button>& button) {
    return button->GetNode().FindChild("Caption")->Find<TextWithIcon_Core>();
  };
  popUp.ConfirmButtonText = captionOf(popUp.ConfirmButton);
  popUp.CancelButtonText = captionOf(popUp.CancelButton);
  auto& colors = popUp.ConfirmButton->GetNode().template Add<ButtonColorSetter>();
  colors.ButtonImage = popUp.ConfirmButton->GetNode().template Find<engine::PictureView>();
  colors.ButtonText = popUp.ConfirmButtonText;
  popUp.ConfirmButtonColorSetter = colors;
}

void buildInput(engine::Node& node) {
  auto& popUp = buildFrame<InputPopUpWindow_core>(node, 690);
  AddPopUpTitle(popUp);
  popUp.MessageLabel = look::AddText(*popUp.MainWindow, "Message");
  auto& field = look::AddBox(*popUp.MainWindow, "Input").GetNode().Add<CustomInputField_core>();
  look::FurnishTextField(field);
  popUp.InputField = field;
  auto& keys = *AddScreenKeyboard(*popUp.MainWindow, field).Rows->Find<SelectableComponentContainer>();
  addButtons(popUp, PopUpWindow::DefaultCancelLocalizationKey, PopUpWindow::DefaultConfirmLocalizationKey);

  AddGamepadSign(popUp.ConfirmButton->GetNode(), "XboxOne_X", {1, 1});

  // While the on-screen keyboard is hidden, its container passes the selection on to the next neighbour.
  popUp.ConfirmButton->GetNode().Find<SelectableComponent>()->SetSelectableInDirection(NavigationDirection::UP, &keys);
  field.GetNode().Find<SelectableComponent>()->Connect(NavigationDirection::DOWN, keys);
  keys.Connect(NavigationDirection::DOWN, *popUp.CancelButton->GetNode().Find<SelectableComponent>());
}

void buildLoading(engine::Node& node) {
  auto& popUp = buildFrame<LoadingPopUpWindow_core>(node, 420);
  engine::Node& water = look::AddBox(*popUp.MainWindow, "Ship Area").GetNode();
  water.Add<engine::LayoutElement>().Set(engine::Vertical, {.Min = 110, .Preferred = 110});
  auto& ship = look::AddPicture(water, "Ship", "ic_ship");
  ship.GetRectangle().SetSizeDelta({110, 110});
  popUp.Ship = ship.GetNode();
  popUp.TitleLabel = look::AddTitle(*popUp.MainWindow, "Title");
}

PlayerColorButton& addColorButton(engine::Node& parent, std::string name) {
  auto& button = look::AddButton(parent, std::move(name), {});
  engine::Node& node = button.GetNode();
  node.Find<engine::LayoutElement>()->Set(engine::Vertical, {.Min = 116, .Preferred = 116});
  node.Find<engine::LayoutElement>()->Set(engine::Horizontal, {.Min = 140, .Preferred = 140});
  auto& choice = node.Add<PlayerColorButton>();
  choice.MainButton = button;
  const auto addLayer = [&](std::string layer, std::string_view picture, float size) -> engine::PictureView& {
    auto& view = look::AddPicture(node, std::move(layer), picture);
    view.GetRectangle().SetSizeDelta(glm::vec2(size));
    view.SetTakesHits(false);
    view.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
    return view;
  };
  choice.Portrait = addLayer("Portrait", "ic_color_Unknown", 92);
  look::AddFrame(choice.Portrait->GetNode());
  choice.Crest = addLayer("Crest", "ic_player_1", 40);
  choice.Crest->GetRectangle().SetAnchoredPosition({40, -28});
  return choice;
}

void buildColors(engine::Node& node) {
  constexpr int Colors = 6;
  auto& popUp = buildFrame<PopUpWindowPlayerSelectIcon>(node, 640);
  AddPopUpTitle(popUp);
  popUp.TitleLabel->GetNode().Add<Localize>().SetKey("LKey_Menu_Color");
  engine::Node& panel = look::AddBox(*popUp.MainWindow, "Colors").GetNode();
  auto& rows = panel.Add<engine::FlowGroup>();
  rows.SetSpacing(glm::vec2(20));
  rows.SetAlignment({0.5f, 1});
  auto& choice = panel.Add<PlayerColorSelectionPanel>();
  for (int color = 1; color <= Colors; ++color) {
    choice.ColorsButtons.emplace_back(addColorButton(panel, "Color"));
  }
  for (int color = 1; color <= Colors; ++color) {
    choice.ColorsButtons[color - 1]->GetNode().SetIndex(
        PlayerColorSelectionPanel::GetSiblingIndexForPlayerColor(static_cast<PlayerColor>(color)));
  }
  popUp.PlayerColorSelectionPanel = choice;
  popUp.CancelButton = addAnswer(addRow(popUp, "Buttons"), "Cancel", PopUpWindow::DefaultCancelLocalizationKey);
  popUp.DefaultSelectable = node.Add<SelectableComponentContainer>();
}

void buildTeams(engine::Node& node) {
  auto& popUp = buildFrame<PopUpWindowPlayerSelectIconWithTeam>(node, 690);
  constexpr int MostTeams = 3;
  for (int index = 0; index < MostTeams; ++index) {
    engine::Node& row = addRow(popUp, "Team");
    auto& team = row.Add<ChooseSymbolTeam>();
    team.Header = look::AddTitle(row, "Header");
    team.Header->GetNode().Add<engine::LayoutElement>().Set(engine::Horizontal, {.Min = 200, .Preferred = 240});
    team.PlayerColorButton1 = addColorButton(row, "First");
    team.PlayerColorButton2 = addColorButton(row, "Second");
    popUp.Teams.emplace_back(team);
  }
  engine::Node& splitter = look::AddBox(*popUp.MainWindow, "Splitter").GetNode();
  look::SetSize(splitter, -1, 2);
  look::AddLine(splitter, 0.5f);
  popUp.Splitter = splitter;
  popUp.CancelButton = addAnswer(addRow(popUp, "Buttons"), "Cancel", PopUpWindow::DefaultCancelLocalizationKey);
  popUp.DefaultSelectable = node.Add<SelectableComponentContainer>();
}

}  // namespace

void FurnishPopUp(PopUpWindow& popUp, float width) {
  engine::Node& node = popUp.GetNode();
  engine::Rectangle::Of(node).Stretch();
  auto& shade = look::AddSurface(node, "Background", look::Shade);
  popUp.Background = shade.GetNode();
  shade.GetNode().Add<StretchToScreenEdge>();
  popUp.BackgroundClickDetector = shade.GetNode().Add<UIOnClickEventDetector>();

  engine::Node& sheet = look::AddPanel(node, "Window", {width, 300}).GetNode();
  popUp.MainWindow = sheet;
  look::MakeColumn(sheet, 26, {.Left = 52, .Right = 52, .Top = 40, .Bottom = 44}).SetAlignment({0.5f, 1});
  sheet.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);
}

void AddPopUpTitle(PopUpWindow& popUp, std::string_view key) {
  engine::Node& container = look::AddBox(*popUp.MainWindow, "Title Container").GetNode();
  auto& column = container.Add<engine::VerticalGroup>();
  column.SetSpacing(10);
  column.SetAlignment({0.5f, 1});
  popUp.TitleContainer = container;
  popUp.TitleLabel = look::AddTitle(container, "Title", key);
  auto& ornament = look::AddPicture(container, "Ornament", "meander");
  ornament.SetFit(engine::PictureView::Fit::Tiled);
  ornament.SetKeepsAspect(false);
  ornament.SetTakesHits(false);
  ornament.GetNode().Add<engine::LayoutElement>().Set(engine::Horizontal, {.Min = 160, .Preferred = 160});
  ornament.GetNode().Find<engine::LayoutElement>()->Set(engine::Vertical, {.Min = 24, .Preferred = 24});
}

void AddPopUpTemplates(engine::Templates& templates) {
  const auto add = [&](std::string_view name, engine::Builder build) {
    templates.Add(std::string(PopUpWindow::pathToPopUpPrefabs).append(name), std::move(build));
  };
  add("Pop Up Canvas", [](engine::Node& node) { AddSafeScreen(node, PopUpOrder); });
  add("PopUp Window With Message", [](engine::Node& node) { buildMessage<PopUpWindowWithMessage>(node, false); });
  add("PopUp Window With Long Message",
      [](engine::Node& node) { buildMessage<PopUpWindowWithLongMessage>(node, true); });
  add("PopUp Window With Input Field", buildInput);
  add("PopUp Loading", buildLoading);
  add("Popup ChooseSymbol", buildColors);
  add("Popup ChooseSymbolTeam", buildTeams);
}

}  // namespace game
