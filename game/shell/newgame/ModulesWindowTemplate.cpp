/*
 * Builds the nodes of the ModulesWindow: a title, a flow of slots with one slot for each entry of
 * Groups, and a footer with the confirm button. A slot has a picture and a name at its head, and
 * beside them a column with the toggles of its modules. While building, the functions fill the
 * references of the window, such as Toggles and ModuleSlots, on which its event handlers depend.
 * The toggles must exist before the gamepad navigation and the default selection can refer to
 * them.
 */
#include <fmt/format.h>

#include "engine/interface/FlowGroup.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "game/catalogue/SpritesManager.h"
#include "game/catalogue/maps/RulesModulesDataHelper.h"
#include "game/foundation/EnumNames.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/newgame/ModuleSlot.h"
#include "game/shell/newgame/ModulesWindow.h"
#include "game/shell/newgame/NewGameWindows.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

// Two slots with their gap take 2 * 520 + 16 = 1056 units, which fits in NewGameWidth (1200).
// Three would take 1592, so a row has room for two.
constexpr float LeastSlotWidth = 520;
constexpr float SlotGap = 16;
constexpr glm::vec2 PictureSize{150, 93};
constexpr float ToggleHeight = 60;

struct Group {
  TolvarineDLC Dlc;
  std::string_view NameKey;
  std::string_view RulebookKey;
};

// The slots are added in this order. RulebookKey is copied into the ModuleSlot, while NameKey is
// only used for the text under the picture.
constexpr Group Groups[] = {
    {TolvarineDLC::BaseGame, "LKey_DLCName_BaseGame", "LKey_Base Game Subcategory"},
    {TolvarineDLC::Brindel, "LKey_DLCName_Brindel", "LKey_Brindel Subcategory"},
    {TolvarineDLC::Venus, "LKey_DLCName_Venus", "LKey_Venus Subcategory"},
    {TolvarineDLC::FishMarket, "LKey_Module_FishMarket", "LKey_Fishmarket Module Subcategory"},
};

void addModule(Node& column, Modules module, ModulesWindow& window) {
  // Adds no toggle for the two kinds of fish market, because they are the options of the drop-down.
  if (module == Modules::FishMarketCaostal || module == Modules::FishMarketMountainside) return;
  // The name of the enumerator is also the end of the localization key, as in "LKey_Module_"
  // followed by "VenusDeck". Whoever renames a module must therefore rename its key too.
  auto& toggle = look::AddToggle(column, std::string(NameOf(module)), fmt::format("LKey_Module_{}", NameOf(module)));
  look::SetSize(toggle.GetNode(), -1, ToggleHeight);
  window.Toggles[module] = toggle;
  // Only the fish market goes on from here: its drop-down comes right below its toggle, in the
  // same column.
  if (module != Modules::FishMarket) return;
  auto& kinds = look::AddDropDown(column, "Kind");
  look::SetSize(kinds.GetNode(), -1, ToggleHeight);
  window.FishMarketDropdown = kinds;
}

void addSlot(Node& slots, const Group& group, ModulesWindow& window) {
  Node& node = look::AddRow(slots, std::string(NameOf(group.Dlc)), 24, {20, 24, 14, 14});
  node.Find<engine::HorizontalGroup>()->SetAlignment({0, 1});
  node.Add<engine::PictureView>().SetColor(ColorExtender::ModifyAlpha(look::Ink, 0.07f));
  look::SetSize(node, LeastSlotWidth, -1);
  look::Stretch(node, Horizontal);
  look::Stretch(node, engine::Vertical);
  // The ModuleSlot sits on the node above all controls of the group. That is how
  // showHelpOfSelected finds the slot when it searches upwards from the selected control.
  auto& slot = node.Add<ModuleSlot>();
  slot.RulebookKey = group.RulebookKey;
  window.ModuleSlots.emplace_back(slot);

  Node& head = look::AddColumn(node, "Head", 6, {0, 0, 6, 0});
  head.Find<engine::VerticalGroup>()->SetSpreads(Horizontal, false);
  auto& picture = look::AddPicture(head, "Picture", "White");
  picture.SetPicture(SpritesManager::GetSpriteForModule(group.Dlc));
  look::SetSize(picture.GetNode(), PictureSize.x, PictureSize.y);
  // The picture itself is the help button, so a click anywhere on it opens the rulebook.
  auto& help = picture.GetNode().Add<engine::Button>();
  // Keeps the picture in its full colours when OnEnabled makes the button not interactable for
  // lack of a rulebook.
  help.SetColors({.Disabled = glm::vec4(1)});
  auto& selectable = look::MakeSelectable(help);
  slot.HelpButton = help;
  auto& sign = look::AddPicture(picture.GetNode(), "Help", "ic_help_small");
  // The sign lies on the button, so it must let clicks through. It hangs at the corner {1, 1},
  // moved 6 units inwards on both axes.
  sign.SetTakesHits(false);
  sign.GetRectangle().SetAnchors({1, 1}, {1, 1});
  sign.GetRectangle().SetAnchoredPosition({-6, -6});
  slot.HelpSign = sign.GetNode();
  auto& name = look::AddText(head, "Name", group.NameKey);
  // Long translations may shrink to 60 % of the usual size to fit under the picture, for example
  // from 30 to 18.
  name.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.LargestSize = style.Size;
    style.SmallestSize = style.Size * 0.6f;
  });
  look::SetSize(name.GetNode(), PictureSize.x, 44);

  Node& modules = look::AddColumn(node, "Modules");
  look::Stretch(modules, Horizontal);
  // The list must not be empty, and its first module must have a toggle of its own, so it can't be
  // one of the two kinds of fish market. Otherwise the lookup of `first` below would fail.
  const auto offered = RulesModulesDataHelper::GetModulesForDlc(group.Dlc);
  for (const auto module : offered) addModule(modules, module, window);
  // Lets the direction down select the first module. Otherwise it would select a later module, which is nearer.
  const auto& first = window.Toggles.at(offered.front())->GetNode();
  selectable.SetSelectableInDirection(NavigationDirection::DOWN, first.Find<SelectableComponent>());
}

}  // namespace

MainMenuWindowTemplate_core& AddModulesWindow(Node& menu, MainMenuWindowTemplate_core& next) {
  MenuWindow frame(menu, "Modules", "LKey_Menu_ChooseModules", NewGameWidth);
  frame.PlaceTitleForSize(NewGameWidth, NewGameHeight);
  auto& window = frame.Become<ModulesWindow>();
  // Only the window for local games is set here. RoomSettingsWindow stays as it is.
  window.PlayersSelectionWindow = next;
  AddHelp(frame, window);
  Node& page = look::AddScrolledColumn(frame.Body, "Scroll", NewGameHeight);
  Node& slots = look::AddLayer(page, "Slots");
  slots.Add<engine::FlowGroup>().SetSpacing(glm::vec2(SlotGap));
  slots.Add<engine::SameTextSize>();
  for (const auto& group : Groups) addSlot(slots, group, window);
  // Has to follow the loop that adds the slots, since at() throws if no group has added this
  // toggle.
  window.DefaultSelectableComponent =
      window.Toggles.at(Modules::ShowOpponentsCards)->GetNode().Find<SelectableComponent>();
  window.ConfirmCaption = AddConfirm(frame.AddFooter(), window);
  return window;
}

}  // namespace game
