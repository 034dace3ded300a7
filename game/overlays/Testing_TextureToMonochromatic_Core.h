#pragma once

#include "engine/interface/PictureView.h"

namespace game {

/// Shows how a picture looks without its colours, for tests of the design.
class Testing_TextureToMonochromatic_Core : public engine::Component {
public:
  engine::Ref<engine::PictureView> Image;

  /// Replaces the picture by a grey copy.
  void ChangeToMonochromatic();
};

}  // namespace game
