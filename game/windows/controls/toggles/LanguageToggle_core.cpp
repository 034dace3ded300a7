#include "game/windows/controls/toggles/LanguageToggle_core.h"

#include "game/services/texts/LanguageManager.h"

namespace game {

void LanguageToggle_core::SetOn(bool value) {
  if (Toggle) Toggle->SetOn(value);
}

void LanguageToggle_core::SetLanguage(game::Language value) {
  language = value;
  const auto name = LanguageManager::GetLanguageNativeName(value);
  if (name.empty()) {
    GetNode().SetActive(false);
    return;
  }
  if (LanguageNameLabel) LanguageNameLabel->SetText(name);
  if (EnglishNameLabel) EnglishNameLabel->SetText(LanguageManager::GetEnglishLanguageName(value));
}

void LanguageToggle_core::SetDivActive(bool active) {
  if (Div) Div->SetActive(active);
}

}  // namespace game
