#pragma once

#include "engine/interface/TextField.h"
#include "game/windows/controls/fields/PointerHandlerInterceptor_core.h"

namespace game {

/// Shows a password in plain text while the pointer is over ShowElement.
class ShowsPasswordOnEnter : public engine::Component {
public:
  engine::Ref<engine::TextField> PasswordInputField;
  engine::Ref<PointerHandlerInterceptor_core> ShowElement;

protected:
  void OnEnabled() override;

private:
  void show(bool plain);
};

}  // namespace game
