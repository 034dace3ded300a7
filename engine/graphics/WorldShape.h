#pragma once

#include <glm/mat4x4.hpp>
#include <string_view>

#include "engine/graphics/Material.h"
#include "engine/scene/Component.h"

namespace engine {

class DrawList;

/// Base of everything in the world that is seen through the main camera. Derive from it and override Draw.
class WorldShape : public Component {
public:
  /// Shapes with a higher order are drawn later. With equal orders, nearer shapes cover farther ones, and all shapes
  /// cover a canvas.
  int SortOrder() const { return sortOrder; }
  void SetSortOrder(int value);

  void SetNumber(std::string_view name, float value);
  void SetColor(std::string_view name, const glm::vec4& value);

  float Number(std::string_view name, float otherwise) const;
  glm::vec4 Color(std::string_view name, const glm::vec4& otherwise = glm::vec4(1)) const;

protected:
  void OnCreated() override;
  void OnCopied(const Component& original) override;
  void markChanged();
  /// Adds the shape to the present layer of the list. `place` maps the node to the world.
  virtual void Draw(DrawList& list, const glm::mat4& place) = 0;

private:
  void drawLayer(DrawList& list);

  int sortOrder = 0;
  Material material;
};

}  // namespace engine
