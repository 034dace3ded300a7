#pragma once

#include "game/gameplay/controller/windows/IPopupGameplayWindow.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

class PopupGameplayWindow : public IPopupGameplayWindow {
public:
  engine::Ref<TextWithIcon_Core> Header, Description;
  engine::Ref<CustomInteractabilityButton_core> Confirm, Cancel;

  void SetupTexts(const std::string& header, const std::string& message) override;
  void SetupButtonsInteractability(bool confirm, bool cancel) override;

protected:
  void OnCreated() override;
};

void AddPopupGameplayWindow(engine::Node& screen);

}  // namespace game
