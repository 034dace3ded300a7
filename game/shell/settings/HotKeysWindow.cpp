/*
 * Lets one row at a time wait for a key. A click arms a row, OnUpdate() takes the next key press,
 * and choose() stores it in the row. The keyboard map itself changes only when the user leaves
 * with Back or Confirm, which both save, or at once with the reset button. The pointer `armed` is
 * the shared state: while it is set, the usual handling of controller buttons and Escape is off.
 */
#include "game/shell/settings/HotKeysWindow.h"

#include <SDL_keyboard.h>

#include <algorithm>

#include "engine/input/Actions.h"
#include "engine/input/Input.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/texts/FillText.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/DefaultBindings.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

// Returns null if the binding's source isn't a key. The pointer leads into the binding, so it is
// valid only as long as that binding.
const SDL_Scancode* keyOf(const engine::Binding& binding) {
  return std::get_if<SDL_Scancode>(&binding.Source);
}

/// The name of a key on the user's keyboard.
std::string nameOf(SDL_Scancode key) {
  return SDL_GetKeyName(SDL_GetKeyFromScancode(key));
}

bool isFor(const engine::Binding& binding, std::initializer_list<ActionType> actions) {
  return std::ranges::any_of(actions, [&](ActionType action) { return NameOf(action) == binding.Action; });
}

/// Whether the action gets another key if the user chooses its key for Confirm or Back. The function chosenMap()
/// assigns the other key.
bool getsAnotherKey(const engine::Binding& binding) {
  return isFor(binding, {ActionType::Next, ActionType::StartGame, ActionType::Hold});
}

}  // namespace

void HotKeysWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  for (auto& row : KeyBindings) {
    // The listener keeps the address of the row, as `armed` does later. KeyBindings must therefore
    // not grow or be replaced after this.
    Listen(row.Button->Clicked, [this, &row] { click(row); });
  }
  Listen(ResetButton->Clicked, &HotKeysWindow::onResetButtonClicked);
}

void HotKeysWindow::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  anythingWasChanged = false;
  readBindings();
}

void HotKeysWindow::readBindings() {
  const auto map = PadlinkDozezInputManager::Instance().GetCurrentKeyboardMap();
  for (auto& row : KeyBindings) {
    const auto found = std::ranges::find(map, NameOf(row.Action), &engine::Binding::Action);
    // An action without a key gets SDL_SCANCODE_UNKNOWN.
    row.Key = found == map.end() || !keyOf(*found) ? SDL_SCANCODE_UNKNOWN : *keyOf(*found);
    row.KeyBindingLabel->SetPlainText(nameOf(row.Key));
  }
  arm(nullptr);
  refreshButtons();
}

void HotKeysWindow::click(KeyBindingSettings& row) {
  // If a key has pressed the button of a waiting row, that key is the user's choice.
  if (armed && GetScene().Service<engine::Input>().Keys().DidAnyGoDown()) return;
  // A second click on the waiting row cancels. A click on another row lets that one wait instead.
  arm(armed == &row ? nullptr : &row);
}

void HotKeysWindow::onControllerButtonDown(ActionType buttonType, int controllerId) {
  if (!armed) return MainMenuWindowTemplate_core::onControllerButtonDown(buttonType, controllerId);
  const bool hasGamepad = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
  // Back cancels only on a gamepad. On a keyboard its key may be the user's new choice, which
  // OnUpdate() picks up.
  if (buttonType == ActionType::Back && hasGamepad) arm(nullptr);
}

// Null ends the waiting: no row has that address, so all rows show their keys again.
void HotKeysWindow::arm(KeyBindingSettings* row) {
  armed = row;
  armedInFrame = GetScene().GetClock().Frame();
  for (const auto& each : KeyBindings) {
    each.ChooseLabel->SetActive(&each == armed);
    each.KeyBindingLabel->GetNode().SetActive(&each != armed);
  }
}

void HotKeysWindow::OnUpdate() {
  MainMenuWindowTemplate_core::OnUpdate();
  // Ignores the frame in which the row began to wait, because the key press of that frame isn't the user's choice.
  if (!armed || armedInFrame == GetScene().GetClock().Frame()) return;
  for (const auto& event : GetScene().Service<engine::Input>().Events()) {
    const auto* key = std::get_if<engine::KeyEvent>(&event);
    // Repeats of a held key don't count. The return is needed, because choose() sets `armed` to
    // null, and a second key in the same frame would then use it.
    if (key && key->Down && !key->Repeated) return choose(key->Key);
  }
}

// Needs an armed row. A key of another row is refused with a message, and the armed row keeps its
// old key. Its own key doesn't count as taken.
void HotKeysWindow::choose(SDL_Scancode key) {
  const bool isInOtherRow =
      std::ranges::any_of(KeyBindings, [&](const KeyBindingSettings& row) { return &row != armed && row.Key == key; });
  if (isInOtherRow) {
    PopUpWindowWithMessage::Instance().Show(Translate("LKey_Key Taken"));
  } else {
    anythingWasChanged = true;
    armed->Key = key;
    armed->KeyBindingLabel->SetPlainText(nameOf(key));
    refreshButtons();
  }
  arm(nullptr);
}

void HotKeysWindow::refreshButtons() {
  const bool isCustom = PadlinkDozezInputManager::Instance().CustomKeyboardMapIsBeingUsed();
  ConfirmButton->SetCustomInteractable(anythingWasChanged);
  ResetButton->SetCustomInteractable(isCustom || anythingWasChanged);
}

void HotKeysWindow::OnBackButtonClicked() {
  if (anythingWasChanged) {
    auto& manager = PadlinkDozezInputManager::Instance();
    // The new map has to be set first, because the next call saves the current one.
    manager.SetNewKeyboardMap(chosenMap());
    manager.SaveCurrentKeyboardMap();
  }
  BackToPreviousWindow();
}

/// The keyboard map with the chosen keys. If a chosen key belongs to Next, StartGame and Hold, these three actions get
/// a free key instead.
std::vector<engine::Binding> HotKeysWindow::chosenMap() const {
  const auto isChosen = [this](SDL_Scancode key) {
    return std::ranges::find(KeyBindings, key, &KeyBindingSettings::Key) != KeyBindings.end();
  };
  // Return is the substitute, or Enter on the keypad if a row already uses Return. If the user
  // gives Confirm a key that Next has by default, Next moves to this substitute.
  const auto spare = isChosen(SDL_SCANCODE_RETURN) ? SDL_SCANCODE_KP_ENTER : SDL_SCANCODE_RETURN;
  // Starts from the defaults and not from the current map, so Next, StartGame and Hold return to
  // their own keys once no row uses those.
  auto map = DefaultBindings();
  for (auto& binding : map) {
    const auto row = std::ranges::find_if(
        KeyBindings, [&](const KeyBindingSettings& each) { return NameOf(each.Action) == binding.Action; });
    const SDL_Scancode* key = keyOf(binding);
    // Bindings to other sources than keys stay as they are.
    if (!key) continue;
    if (row != KeyBindings.end()) {
      binding.Source = row->Key;
    } else if (getsAnotherKey(binding) && isChosen(*key)) {
      binding.Source = spare;
    }
  }
  return map;
}

void HotKeysWindow::onResetButtonClicked() {
  PadlinkDozezInputManager::Instance().SetDefaultMaps();
  GlobalPrefs_core::Instance().KeyboardMap.Set("");
  // Must come before readBindings(), which refreshes the buttons from this flag.
  anythingWasChanged = false;
  readBindings();
}

}  // namespace game
