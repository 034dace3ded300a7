#include "kit/controls/buttons/ButtonWithEnabledBackground.h"

namespace game {

void ButtonWithEnabledBackground::EnableBackground(bool setEnable) {
  const auto switchOn = [&](const engine::Ref<engine::Graphic>& graphic) {
    if (graphic) graphic->SwitchOn(setEnable);
  };
  switchOn(Shadow);
  switchOn(Background);
  // The other additional backgrounds belong to the button's content.
  if (!AdditionalBackgrounds.empty()) switchOn(AdditionalBackgrounds.front());
}

}  // namespace game
