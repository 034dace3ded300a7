#include "kit/controls/buttons/ButtonWithEnabledBackground.h"

namespace game {

void ButtonWithEnabledBackground::EnableBackground(bool setEnable) {
  const auto switchOn = [&](const engine::Ref<engine::Graphic>& graphic) {
    if (graphic) graphic->SwitchOn(setEnable);
  };
  switchOn(Shadow);
  switchOn(Background);
  // Only the first additional background is switched. The others belong to the button's content.
  if (!AdditionalBackgrounds.empty()) switchOn(AdditionalBackgrounds.front());
}

}  // namespace game
