#pragma once

#include <glm/mat4x4.hpp>
#include <optional>

#include "engine/graphics/View.h"
#include "engine/interface/Element.h"

namespace engine {

/// A surface with elements. It stands on its own, or within another canvas.
class Canvas : public RoleElement<Canvas, &ElementRoles::Canvas> {
public:
  enum class Mode {
    /// Fills the screen: a unit of the world is a pixel, and the canvas is scaled by its scaler.
    Overlay,
    /// Lies in the world and is seen through a view.
    World,
  };

  /// Of the outermost canvas, for those within it.
  Mode GetMode() const { return Root().mode; }
  /// The rectangle is again where it was before it filled the screen.
  void SetWorld(const Ref<View>& view);

  /// Higher ones are drawn later and hit first; equal ones follow the order of their nodes. A canvas within another one
  /// is a part of it until it gets an order.
  int SortOrder() const { return sortOrder; }
  void SetSortOrder(int value);
  /// Whether it is drawn and hit apart from the canvas around it.
  bool StandsApart() const { return hasOrder || &Root() == this; }

  /// Whether pointers meet what it shows.
  bool TakesHits = true;

  /// The outermost one.
  Canvas& Root() const;
  /// Pixels per unit of an overlay; 1 in the world.
  float Scale() const { return Root().scale; }
  void FitScreen();
  /// From the world to the screen, whose edges lie at -1 and 1. Drawing and hits go through it.
  glm::mat4 WorldToClip() const;
  /// The pixel where a point of the world is seen.
  glm::vec2 ToScreen(const glm::vec3& world) const;
  /// The point of an element, or of any other plane in the world, that is seen at that pixel.
  std::optional<glm::vec2> FromScreen(const Transform& plane, const glm::vec2& pixel) const;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

private:
  /// Where the rectangle was before it filled the screen.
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
