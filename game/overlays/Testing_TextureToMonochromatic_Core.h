#pragma once

#include "engine/interface/PictureView.h"

namespace game {

/// Tries how a picture looks without its colours.
class Testing_TextureToMonochromatic_Core : public engine::Component {
public:
  engine::Ref<engine::PictureView> Image;

  /// Shows a grey copy in its place.
  void ChangeToMonochromatic();
};

}  // namespace game
