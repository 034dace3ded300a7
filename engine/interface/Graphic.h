#pragma once

#include <glm/vec4.hpp>

#include "engine/interface/LayoutPart.h"

namespace engine {

class DrawList;

/// Base of everything visible in the interface; an element has at most one. Graphic itself is invisible, but takes
/// hits.
class Graphic : public RoleElement<Graphic, &ElementRoles::Graphic, LayoutPart> {
public:
  const glm::vec4& Color() const { return color; }
  void SetColor(const glm::vec4& value);
  float Alpha() const { return color.a; }
  void SetAlpha(float value);

  /// A factor for the colour, with which controls show their state.
  const glm::vec4& Tint() const { return tint; }
  void SetTint(const glm::vec4& value);
  /// Fades to another tint, including its alpha.
  void FadeTint(const glm::vec4& to, double seconds);

  /// Whether pointers hit the graphic. Otherwise they reach what lies behind.
  bool TakesHits() const { return takesHits; }
  void SetTakesHits(bool value) { takesHits = value; }
  /// Whether a point within the rectangle is hit. Override it for pictures with holes.
  virtual bool IsHitAt(const glm::vec2& /*local*/) const { return true; }

  /// Draws the graphic into the list. `place` maps the element to its canvas; `tint` combines its colour with that of
  /// its state and groups.
  virtual void Draw(DrawList& /*list*/, const glm::mat4& /*place*/, const glm::vec4& /*tint*/) {}

protected:
  void OnCopied(const Component& original) override;
  void markChanged();

private:
  void paint(const glm::vec4& value);

  glm::vec4 color{1};
  glm::vec4 tint{1};
  bool takesHits = true;
};

}  // namespace engine
