/*
 * Builds three windows that open from the settings: the choice of a language, the resolution and
 * the hot keys. Each builder creates a MenuWindow frame below the menu node, gets its window class
 * from Become, and fills the public fields of that class with the controls it adds to the body.
 * The confirm button goes into the footer last. The returned window is what an entry of the
 * settings window switches to.
 */
#include "engine/interface/ElementGroup.h"
#include "engine/interface/LineGroup.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/settings/HotKeysWindow.h"
#include "game/shell/settings/ResolutionSettingsWindow.h"
#include "game/shell/settings/SelectLanguageWindow.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/toggles/LanguageToggle_core.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/Line.h"

namespace game {

using engine::Horizontal;
using engine::Node;

namespace {

constexpr float ButtonWidth = 260;

void addConfirm(Node& footer, MainMenuWindowTemplate_core& window) {
  window.ConfirmButton = look::AddMainButton(footer, "Confirm", "LKey_Core_Confirm", ButtonWidth);
}

// A width of 0 together with the horizontal stretch lets the name take whatever room the other
// controls of the row leave.
engine::Label& addName(Node& row, std::string name, std::string_view key = {}) {
  auto& text = look::AddText(row, std::move(name), key);
  look::FitText(text);
  look::SetSize(text.GetNode(), 0, look::ControlHeight);
  look::Stretch(text.GetNode(), Horizontal);
  return text;
}

// Fills a node with both names of a language and a check box, and hands these parts to its
// LanguageToggle_core. The toggle belongs to no group yet; BuildToggle sets that afterwards.
void buildLanguage(Node& node) {
  engine::Rectangle::Of(node);
  node.Add<engine::Graphic>();
  look::SetSize(node, -1, look::ControlHeight);
  Node& row = look::AddRow(node, "Row", 20, {8, 8, 0, 0});
  auto& choice = node.Add<LanguageToggle_core>();
  choice.LanguageNameLabel = addName(row, "Native");
  auto& english = addName(row, "English");
  english.SetColor(look::FadedInk);
  choice.EnglishNameLabel = english;
  choice.Toggle = look::MakeToggle(node, look::AddCheckBox(row));
  choice.Div = look::AddLine(node, 0);
}

HotKeysWindow::KeyBindingSettings addBinding(Node& body, ActionType action, std::string_view key) {
  Node& row = look::AddRow(body, std::string(key), 20);
  addName(row, "Name", key);
  auto& button = look::AddSizedButton(row, "Key", "LKey_Settings_PressKey", ButtonWidth);
  // The existing caption is found and renamed before AddCaption puts a second label on the same
  // button, so the two can be told apart.
  engine::Node* choose = button.GetNode().FindChild("Caption");
  choose->Name = "Choose";
  return {
      .Action = action, .Button = button, .KeyBindingLabel = look::AddCaption(button.GetNode()), .ChooseLabel = choose};
}

}  // namespace

MainMenuWindowTemplate_core& AddSelectLanguageWindow(Node& menu) {
  MenuWindow frame(menu, "SelectLanguage", "LKey_Menu_ChooseLanguage", 760, 900);
  auto& window = frame.Become<SelectLanguageWindow>();
  Node& list = look::AddScrolledPage(frame.Body, "List");
  auto& group = list.Add<engine::ToggleGroup>();
  window.LanguageOptionsContainer = list;
  // The capture refers to the group component itself, not to a local of this function, so it stays
  // valid after the return for as long as the list keeps that component.
  window.BuildToggle = [&group](Node& node) {
    buildLanguage(node);
    // Needs the toggle that buildLanguage has just made. Sharing one group ties the rows together
    // as alternatives.
    node.Find<engine::Toggle>()->SetGroup(group);
  };
  addConfirm(frame.AddFooter(), window);
  return window;
}

MainMenuWindowTemplate_core& AddResolutionSettingsWindow(Node& menu) {
  MenuWindow frame(menu, "ResolutionSettings", "LKey_Settings_Resolution", 760);
  auto& window = frame.Become<ResolutionSettingsWindow>();
  window.GetNode().Add<LogsSender_core>();
  const auto addChoice = [&](std::string_view key) -> engine::DropDown& {
    Node& row = look::AddRow(frame.Body, std::string(key), 20);
    addName(row, "Name", key);
    auto& choice = look::AddDropDown(row, "Choice");
    look::SetSize(choice.GetNode(), 360, look::ControlHeight);
    return choice;
  };
  window.ResolutionDropdown = addChoice("LKey_Settings_Resolution");
  window.ModeDropdown = addChoice("LKey_Settings_WindowMode");
  window.DefaultSelectableComponent = window.ResolutionDropdown->GetNode().Find<SelectableComponent>();
  addConfirm(frame.AddFooter(), window);
  return window;
}

MainMenuWindowTemplate_core& AddHotKeysWindow(Node& menu) {
  MenuWindow frame(menu, "HotKeys", "LKey_Settings_HotKeys", 860);
  auto& window = frame.Become<HotKeysWindow>();
  // A braced list is evaluated from left to right, so the row for Confirm is added above the one
  // for Back and comes first in KeyBindings.
  window.KeyBindings = {addBinding(frame.Body, ActionType::Confirm, "LKey_Confirm or Choose"),
                        addBinding(frame.Body, ActionType::Back, "LKey_Cancel or Revert")};
  // Reads the first binding, so KeyBindings has to be filled before.
  window.DefaultSelectableComponent = window.KeyBindings.front().Button->GetNode().Find<SelectableComponent>();
  // The buttons in the footer are nearer to the back button than the rows.
  window.BackButton->GetNode().Find<SelectableComponent>()->SetSelectableInDirection(
      NavigationDirection::DOWN, window.DefaultSelectableComponent.Get());
  Node& footer = frame.AddFooter();
  window.ResetButton = look::AddSizedButton(footer, "Reset", "LKey_Settings_Reset", ButtonWidth);
  addConfirm(footer, window);
  return window;
}

}  // namespace game
