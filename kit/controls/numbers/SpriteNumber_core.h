#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class WorldPicture;
}

namespace game {

/// A number in the world, whose digits are centred on the node.
class SpriteNumber_core : public engine::Component {
public:
  std::vector<engine::Ref<engine::WorldPicture>> Digits;
  /// The width of a digit, and the space between two, in units of the world.
  float CharacterWidth = 0.5F;
  float Spacing = 0.1F;

  /// Shows a number, or nothing for -1. A number with more digits than there are pictures isn't drawn; the old one
  /// stays.
  void SetNumber(int newNumber);
  void Clear() { SetNumber(-1); }

protected:
  virtual std::string getDigitForSprite(int digit) = 0;
  void OnEnabled() override { draw(); }

private:
  void draw();

  int number = -1;
};

}  // namespace game
