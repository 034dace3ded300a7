/*
 * Maps the type of a confirm button to an icon name and a text, and gives both to those parts that
 * are set.
 */
#include "game/windows/controls/ConfirmButtonSetup.h"

#include "game/localization/ChangeCase.h"

namespace game {

void ConfirmButtonSetup::Setup(LocalizationHelper_core::ConfirmButtonTextType type) {
  using enum LocalizationHelper_core::ConfirmButtonTextType;
  std::string_view icon;
  switch (type) {
    case Next:
    case NewGame:
    case LoadGame:
    case SeeResults:
    case Join:
      icon = "ic_next";
      break;
    case Continue:
      icon = "ic_continue";
      break;
    case Create:
      icon = "ic_create";
      break;
    case StartGame:
      icon = "ic_startgame";
      break;
    // Returns before any part is touched, so the button keeps the icon and text it had.
    default:
      return;
  }
  if (ConfirmButtonImage) ConfirmButtonImage->SetPicture(icon);
  const std::string text = LocalizationHelper_core::GetConfirmButtonLocalizationKey(type);
  // With an empty text the label stays as it was, though the icon has already changed.
  if (ConfirmButtonText && !text.empty()) ConfirmButtonText->SetText(ChangeCase(text, StringFormatType));
}

}  // namespace game
