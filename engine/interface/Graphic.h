#pragma once

#include <glm/vec4.hpp>

#include "engine/interface/LayoutPart.h"

namespace engine {

class DrawList;

/// Something that is seen, one per element. By itself it shows nothing, but pointers meet it.
class Graphic : public RoleElement<Graphic, &ElementRoles::Graphic, LayoutPart> {
public:
  const glm::vec4& Color() const { return color; }
  void SetColor(const glm::vec4& value);
  float Alpha() const { return color.a; }
  void SetAlpha(float value);

  /// Multiplies the colour. Controls show their state with it.
  const glm::vec4& Tint() const { return tint; }
  void SetTint(const glm::vec4& value);
  /// Moves the tint there, with the alpha.
  void FadeTint(const glm::vec4& to, double seconds);

  /// Whether pointers meet it. Otherwise they go through.
  bool TakesHits() const { return takesHits; }
  void SetTakesHits(bool value) { takesHits = value; }
  /// Whether a point of its rectangle counts. Pictures with holes may say no.
  virtual bool IsHitAt(const glm::vec2& /*local*/) const { return true; }

  /// On the list's canvas, where the matrix places the element. The tint is that of its state and its groups.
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
