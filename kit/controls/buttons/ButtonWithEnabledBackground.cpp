#include "kit/controls/buttons/ButtonWithEnabledBackground.h"

namespace game {

void ButtonWithEnabledBackground::EnableBackground(bool setEnable) {
  const auto switchOn = [&](const engine::Ref<engine::Graphic>& graphic) {
    if (graphic) graphic->SwitchOn(setEnable);
  };
  switchOn(Shadow);
  switchOn(Background);
  // The others belong to what the button shows.
  if (!AdditionalBackgrounds.empty()) switchOn(AdditionalBackgrounds.front());
}

}  // namespace game
