#include "engine/interface/AccordionSection.h"

#include "engine/interface/LayoutElement.h"

namespace engine {

void AccordionSection::SetHeadHeight(float value) {
  headHeight = value;
  fold(false);
}

void AccordionSection::OnCreated() {
  Toggle::OnCreated();
  Listen(Changed, [this](bool) { fold(true); });
}

void AccordionSection::OnEnabled() {
  Toggle::OnEnabled();
  fold(false);
}

void AccordionSection::fold(bool animates) {
  folding.Kill();
  if (!animates) return setHeight(IsOn() ? -1 : headHeight);
  const float from = GetRectangle().Height();
  const float to = IsOn() ? openHeight() : headHeight;
  folding = Run(*this, [this, from, to](float part) { setHeight(from + (to - from) * part); },
                {.Duration = Duration, .Curve = Ease::Smooth});
  // An open section follows its content.
  if (IsOn()) folding.SetCompletion([this] { setHeight(-1); });
}

float AccordionSection::openHeight() {
  const float now = element().Get(Vertical).Preferred;
  setHeight(-1);
  const float height = GetRectangle().MeasureNeed(Vertical).Preferred;
  setHeight(now);
  return height;
}

/// A negative one is what the content asks for.
void AccordionSection::setHeight(float value) {
  element().Set(Vertical, {value, value, -1});
}

LayoutElement& AccordionSection::element() {
  auto* found = GetNode().Find<LayoutElement>();
  return found ? *found : GetNode().Add<LayoutElement>();
}

}  // namespace engine
