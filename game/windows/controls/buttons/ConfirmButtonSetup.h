#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"
#include "game/services/texts/LocalizationHelper_core.h"

namespace game {

/// Gives the button that leads on from a window its text and its icon.
class ConfirmButtonSetup : public engine::Component {
public:
  engine::Ref<engine::Label> ConfirmButtonText;
  engine::Ref<engine::PictureView> ConfirmButtonImage;
  game::StringFormatType StringFormatType = game::StringFormatType::Regular;

  /// Kinds without a text of their own change nothing.
  void Setup(LocalizationHelper_core::ConfirmButtonTextType type);
};

}  // namespace game
