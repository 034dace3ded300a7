#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class WorldPicture;
}

namespace game {

/// A row of digits that stands in the world, centred on its node.
class SpriteNumber_core : public engine::Component {
public:
  std::vector<engine::Ref<engine::WorldPicture>> Digits;
  /// In units of the world.
  float CharacterWidth = 0.5F;
  float Spacing = 0.1F;

  /// -1 shows nothing. A number with more digits than there are pictures changes nothing.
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
