#pragma once

#include <glm/vec2.hpp>
#include <string_view>

#include "engine/graphics/WorldShape.h"

namespace engine {

struct Picture;

/// A picture that stands in the world, in the plane of its node.
class WorldPicture : public WorldShape {
public:
  /// How many units of a picture make one unit of the world.
  static constexpr float UnitsPerWorldUnit = 100;

  void SetPicture(std::string_view name);
  const Picture* GetPicture() const { return picture; }
  /// Sets which point of the picture lies at the node, from 0 to 1 on both axes.
  void SetPivot(const glm::vec2& value);
  /// The size in units of the world, before the node's scale.
  glm::vec2 Size() const;

protected:
  void OnCopied(const Component& original) override;
  void Draw(DrawList& list, const glm::mat4& place) override;

private:
  const Picture* picture = nullptr;
  glm::vec2 pivot{0.5f};
};

}  // namespace engine
