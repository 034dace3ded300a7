#pragma once

#include <glm/mat4x4.hpp>
#include <optional>

#include "engine/graphics/View.h"
#include "engine/interface/Element.h"

namespace engine {

/// A surface with elements of the interface. It may lie within another canvas.
class Canvas : public RoleElement<Canvas, &ElementRoles::Canvas> {
public:
  enum class Mode {
    /// Fills the screen. A unit of the world is a pixel, and a CanvasScaler may scale the canvas.
    Overlay,
    /// Lies in the world and is seen through a view.
    World,
  };

  /// The mode of the outermost canvas, which counts for all within it.
  Mode GetMode() const { return Root().mode; }
  /// Places the canvas in the world, where it is seen through `view`. The rectangle returns to the place that it had
  /// before the canvas filled the screen.
  void SetWorld(const Ref<View>& view);

  /// Canvases with a higher order are drawn later and hit first; with equal orders, the order of their nodes counts. A
  /// nested canvas is drawn as a part of the outer one until it gets an order of its own.
  int SortOrder() const { return sortOrder; }
  void SetSortOrder(int value);
  /// Whether the canvas is drawn and hit separately from the canvas around it.
  bool StandsApart() const { return hasOrder || &Root() == this; }

  /// Whether the elements of the canvas react to pointers.
  bool TakesHits = true;

  /// The outermost canvas around this one, or this one itself.
  Canvas& Root() const;
  /// Pixels per unit of an overlay canvas; 1 for a canvas in the world.
  float Scale() const { return Root().scale; }
  void FitScreen();
  /// The matrix from the world to clip coordinates, for drawing and for hits.
  glm::mat4 WorldToClip() const;
  /// The pixel where a point of the world is seen.
  glm::vec2 ToScreen(const glm::vec3& world) const;
  /// The point of an element, or of any other plane in the world, that is visible at this pixel; nullopt where there is
  /// none.
  std::optional<glm::vec2> FromScreen(const Transform& plane, const glm::vec2& pixel) const;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

private:
  /// Where the rectangle was before the canvas filled the screen.
  struct Place {
    glm::vec3 Position;
    glm::vec3 Scale;
    glm::vec2 Size;
  };

  Mode mode = Mode::Overlay;
  std::optional<Place> before;
  Ref<View> view;
  float scale = 1;
  int sortOrder = 0;
  bool hasOrder = false;
};

}  // namespace engine
