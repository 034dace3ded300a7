/*
 * Gives a confirm button its icon and text by type, where several types share the icon of Next.
 */
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"

#include "game/localization/ChangeCase.h"
#include "game/services/media/SpritesManager_core.h"

namespace game {

void ConfirmButtonSetup::Setup(LocalizationHelper_core::ConfirmButtonTextType type) {
  using enum LocalizationHelper_core::ConfirmButtonTextType;
  auto icon = type;
  switch (type) {
    case Next:
    case Continue:
    case Create:
    case StartGame:
      break;
    case NewGame:
    case LoadGame:
    case SeeResults:
    case Join:
      // Only the icon is replaced: Join shows the sprite of Next, but its text is still looked up
      // by type, as Join.
      icon = Next;
      break;
    default:
      return;
  }
  if (ConfirmButtonImage) ConfirmButtonImage->SetPicture(SpritesManager_core::GetConfirmButtonIconSprite(icon));
  const std::string text = LocalizationHelper_core::GetConfirmButtonLocalizationKey(type);
  // An empty text leaves the label unchanged, while the icon has been set by then.
  if (ConfirmButtonText && !text.empty()) ConfirmButtonText->SetText(ChangeCase(text, StringFormatType));
}

}  // namespace game
