#include "engine/interface/Graphic.h"

#include "engine/motion/Motion.h"

namespace engine {

void Graphic::SetColor(const glm::vec4& value) {
  endMotion("color");
  if (color.a != value.a) endMotion("alpha");
  paint(value);
}

void Graphic::SetAlpha(float value) {
  endMotion("alpha");
  paint({glm::vec3(color), value});
}

void Graphic::paint(const glm::vec4& value) {
  if (color == value) return;
  color = value;
  markChanged();
}

void Graphic::SetTint(const glm::vec4& value) {
  endMotion("tint");
  if (tint == value) return;
  tint = value;
  markChanged();
}

void Graphic::FadeTint(const glm::vec4& to, double seconds) {
  if (seconds <= 0 || !IsEnabled()) {
    SetTint(to);
  } else if (tint == to) {
    StopMotions(*this, "tint");
  } else {
    Move<glm::vec4>({.Owner = *this,
                     .Name = "tint",
                     .Get = [this] { return tint; },
                     .Set = [this](const auto& value) { SetTint(value); }},
                    to, {.Duration = seconds, .Curve = Ease::Linear});
  }
}

void Graphic::OnCopied(const Component& original) {
  const auto& other = static_cast<const Graphic&>(original);
  SetColor(other.color);
  takesHits = other.takesHits;
}

void Graphic::markChanged() {
  if (IsEnabled()) GetScene().MarkChanged();
}

}  // namespace engine
