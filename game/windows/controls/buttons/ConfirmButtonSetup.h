#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"
#include "game/services/texts/LocalizationHelper_core.h"

namespace game {

/// Sets the text and the icon of a window's confirm button.
class ConfirmButtonSetup : public engine::Component {
public:
  engine::Ref<engine::Label> ConfirmButtonText;
  engine::Ref<engine::PictureView> ConfirmButtonImage;
  game::StringFormatType StringFormatType = game::StringFormatType::Regular;

  /// Gives the button the text and the icon of this type. Does nothing for types without a text.
  void Setup(LocalizationHelper_core::ConfirmButtonTextType type);
};

}  // namespace game
