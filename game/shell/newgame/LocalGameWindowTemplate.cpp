#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/newgame/LocalGameWindow.h"
#include "game/shell/newgame/MapSelectionWindow.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

constexpr float SlotHeight = 132;
constexpr float MapSize = 104;
constexpr float LineHeight = 34;

engine::Label& addLine(Node& column, std::string name, float size = look::SmallTextSize) {
  auto& text = look::AddText(column, std::move(name), "", size);
  look::FitText(text);
  look::SetSize(text.GetNode(), -1, LineHeight);
  return text;
}

void buildSlot(Node& node) {
  engine::Rectangle::Of(node);
  auto& slot = node.Add<SavedGameSlot>();
  slot.Card = MakeChoiceCard(node);
  look::SetSize(node, -1, SlotHeight);

  Node& empty = look::AddRow(node, "Free", 20);
  look::Stretch(empty, Horizontal);
  slot.EmptyPart = empty;
  // This picture must not look like a button, since a click only chooses the slot.
  auto& room = look::AddPicture(empty, "Map", "White");
  room.SetColor(ColorExtender::ModifyAlpha(look::Ink, 0.07f));
  look::SetSize(room.GetNode(), MapSize, MapSize);
  auto& ship = look::AddPicture(room.GetNode(), "Ship", "ic_ship");
  ship.SetColor(ColorExtender::ModifyAlpha(look::Ink, 0.3f));
  ship.GetRectangle().Stretch(glm::vec4(14));
  auto& free = look::AddText(empty, "Text", "LKey_Menu_FreeSlot");
  free.SetColor(look::FadedInk);

  Node& game = look::AddRow(node, "Game", 20);
  look::Stretch(game, Horizontal);
  slot.GamePart = game;
  auto& map = look::AddPicture(game, "Map", "White");
  look::SetSize(map.GetNode(), MapSize, MapSize);
  slot.MapImage = map;

  Node& texts = look::AddColumn(game, "Texts");
  look::Stretch(texts, Horizontal);
  auto& name = addLine(texts, "Name", look::TextSize);
  name.Restyle([](engine::TextStyle& style) { style.Bold = true; });
  slot.GameSlotName = name;

  Node& facts = look::AddRow(texts, "Facts", 28);
  slot.SaveDate = look::AddText(facts, "Date", "", look::SmallTextSize);
  slot.SaveDate->SetColor(look::FadedInk);
  slot.Players = look::AddText(facts, "Players", "", look::SmallTextSize);
  slot.Players->SetColor(look::FadedInk);
  slot.GameFinishedLabel = look::AddText(facts, "Finished", "LKey_GameFinished", look::SmallTextSize).GetNode();

  auto& modules = look::AddText(texts, "Modules", "", look::SmallTextSize);
  look::FitText(modules);
  look::SetSize(modules.GetNode(), -1, LineHeight);
  slot.ActiveModulesView = texts.Add<ActiveModulesView>();
  slot.ActiveModulesView->Text = modules;

  slot.DeleteButton = look::AddIconButton(node, "Delete", "ic_delete");
}

}  // namespace

MainMenuWindowTemplate_core& AddLocalGameWindow(Node& menu, MainMenuWindowTemplate_core& next) {
  MenuWindow frame(menu, "LocalGame", "LKey_Core_LocalGame", 1000);
  auto& window = frame.Become<LocalGameWindow>();
  window.MapSelectionWindow = dynamic_cast<MapSelectionWindow&>(next);
  window.GameSlotContainer = look::AddColumn(frame.Body, "Slots", 14);
  window.GameSlotTemplate = buildSlot;
  Node& footer = frame.AddFooter();
  auto& notice = look::AddText(*footer.FindChild("Room"), "NoPlace", "LKey_Menu_NoFreeSlot", look::SmallTextSize);
  notice.SetColor(look::Terracotta);
  notice.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  notice.GetRectangle().Stretch();
  window.NoPlaceNotice = notice.GetNode();
  window.ConfirmCaption = AddConfirm(footer, window);
  return window;
}

}  // namespace game
