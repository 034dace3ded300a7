#pragma once

#include "kit/controls/numbers/ImageNumber_Core.h"

namespace game {

/// A number in the white digits of the game.
class ImageNumber : public ImageNumber_Core {
protected:
  std::string getNumberSpriteName(int digit) override;
  std::string getCharSpriteName(char letter) override;
};

}  // namespace game
