/*
 * Shows a row with a toggle for each supported language. Opening the window builds the rows if
 * needed, switches on the current language and scrolls to it. Confirm stores the language of the
 * row that is on and goes back. On a controller, Confirm reaches that step only from the row that
 * is already on; otherwise the base class handles the button.
 */
#include "game/shell/settings/SelectLanguageWindow.h"

#include <algorithm>

#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/controls/toggles/LanguageToggle_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void SelectLanguageWindow::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  // Hides the back button at the first start, because the user has to choose a language then.
  BackButton->GetNode().SetActive(PreviousWindow() != nullptr);
  // Rows are kept between openings. Only their number is compared, so a change of languages that
  // keeps the number wouldn't rebuild them.
  if (languagesToggles.size() != LanguageManager::GetSupportedLangugages().size()) initToggles();
  const auto current = GlobalPrefs_core::Instance().Language();
  for (const auto& row : languagesToggles) {
    row->SetOn(row->Language() == current);
    if (!row->IsOn()) continue;
    // Makes the current language the remembered selection, so a controller user needn't search for
    // it.
    RememberSelection(*row->Toggle);
    auto* list = row->GetNode().FindAbove<ScrollRectEnsureVisible>();
    list->CenterOnItemWithFrameDelay(engine::Rectangle::Of(row->GetNode()), EnsureVisibleType::CENTER);
  }
}

void SelectLanguageWindow::initToggles() {
  // Empties the member first, so that it holds no rows which are being destroyed.
  for (const auto& row : std::exchange(languagesToggles, {})) row->GetNode().Destroy();
  for (const auto language : LanguageManager::GetSupportedLangugages()) {
    engine::Node& node = LanguageOptionsContainer->AddChild("Language", BuildToggle);
    languagesToggles.emplace_back(node.Find<LanguageToggle_core>());
    languagesToggles.back()->SetLanguage(language);
  }
  // No row follows the last one, so its Div is switched off.
  if (!languagesToggles.empty()) languagesToggles.back()->SetDivActive(false);
}

/// Sets the chosen language. All visible texts change by themselves, also in a running game.
void SelectLanguageWindow::OnConfirmButtonClicked() {
  auto& prefs = GlobalPrefs_core::Instance();
  for (const auto& row : languagesToggles) {
    if (!row->IsOn()) continue;
    // At the first start Language() may already equal the row's language though none has been set.
    // It must be stored even then.
    if (row->Language() != prefs.Language() || !prefs.IsAnyLanguageSet()) prefs.SetLanguage(row->Language());
    break;
  }
  BackToPreviousWindow();
}

/// Lets the Confirm button close the window if the selected language is already chosen.
void SelectLanguageWindow::onControllerButtonDown(ActionType buttonType, int controllerId) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  const auto* selected = manager.CurrentSelectedComponent();
  const bool isOnChosen = std::ranges::any_of(languagesToggles, [&](const auto& row) {
    // Nothing may be selected, so `selected` is checked before its node is used.
    return row->IsOn() && selected && &selected->GetNode() == &row->Toggle->GetNode();
  });
  if (buttonType == ActionType::Confirm && isOnChosen && manager.CanControllerButtonsBeProceededInWindows()) {
    return OnConfirmButtonClicked();
  }
  MainMenuWindowTemplate_core::onControllerButtonDown(buttonType, controllerId);
}

}  // namespace game
