#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/newgame/LocalGameWindow.h"
#include "game/shell/newgame/MapSelectionWindow.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

constexpr float SlotHeight = 148;
constexpr float MapSize = 116;
constexpr float SignSize = 60;
constexpr float LineHeight = 36;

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
  auto& sign = look::AddPicture(empty, "Sign", "ic_plus");
  look::SetSize(sign.GetNode(), SignSize, SignSize);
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
  const auto addFact = [&](std::string_view icon, std::string fact) -> engine::Label& {
    if (!icon.empty()) {
      auto& picture = look::AddPicture(facts, "Icon", icon);
      look::SetSize(picture.GetNode(), 28, 28);
    }
    auto& text = look::AddText(facts, std::move(fact), "", look::SmallTextSize);
    text.SetColor(look::FadedInk);
    return text;
  };
  slot.SaveDate = addFact("", "Date");
  slot.Players = addFact("ic_player", "Players");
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
  window.ConfirmCaption = AddConfirm(frame.AddFooter(), window);
  return window;
}

}  // namespace game
