#include "engine/interface/Properties.h"

#include <optional>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/LayoutElement.h"
#include "engine/interface/PictureView.h"

namespace engine {

namespace {

template <typename T, typename Owner>
Property<T> propertyOf(Owner& owner, std::string_view name, T (*get)(const Owner&), void (*set)(Owner&, const T&)) {
  return {.Owner = owner,
          .Name = name,
          .Get = [&owner, get] { return get(owner); },
          .Set = [&owner, set](const T& value) { set(owner, value); }};
}

}  // namespace

// The same name as for the other places of a node: the later motion replaces the earlier one.
Property<glm::vec2> AnchoredPositionOf(Node& node) {
  return propertyOf<glm::vec2, Node>(
      node, "position", [](const Node& of) { return Rectangle::Find(of)->AnchoredPosition(); },
      [](Node& of, const glm::vec2& value) { Rectangle::Of(of).SetAnchoredPosition(value); });
}

Property<glm::vec2> SizeDeltaOf(Node& node) {
  return propertyOf<glm::vec2, Node>(
      node, "size", [](const Node& of) { return Rectangle::Find(of)->SizeDelta(); },
      [](Node& of, const glm::vec2& value) { Rectangle::Of(of).SetSizeDelta(value); });
}

// Its alpha is left alone as soon as somebody else fades it.
Property<glm::vec4> ColorOf(Graphic& graphic) {
  return {.Owner = graphic,
          .Name = "color",
          .Get = [&graphic] { return graphic.Color(); },
          .Set =
              [&graphic, own = std::optional<float>(), fades = true](const glm::vec4& value) mutable {
                fades = fades && own.value_or(graphic.Alpha()) == graphic.Alpha();
                own = fades ? value.a : graphic.Alpha();
                graphic.SetColor({glm::vec3(value), *own});
              }};
}

Property<float> AlphaOf(Graphic& graphic) {
  return propertyOf<float, Graphic>(
      graphic, "alpha", [](const Graphic& of) { return of.Alpha(); },
      [](Graphic& of, const float& value) { of.SetAlpha(value); });
}

Property<float> AlphaOf(ElementGroup& group) {
  return propertyOf<float, ElementGroup>(
      group, "alpha", [](const ElementGroup& of) { return of.Alpha(); },
      [](ElementGroup& of, const float& value) { of.SetAlpha(value); });
}

Property<float> FillAmountOf(PictureView& picture) {
  return propertyOf<float, PictureView>(
      picture, "fill", [](const PictureView& of) { return of.FillAmount(); },
      [](PictureView& of, const float& value) { of.SetFillAmount(value); });
}

Property<float> MinSizeOf(LayoutElement& element, Axis axis) {
  return {.Owner = element,
          .Name = axis == Horizontal ? "min width" : "min height",
          .Get = [&element, axis] { return element.Get(axis).Min; },
          .Set = [&element, axis](const float& value) { element.SetMin(axis, value); }};
}

Property<float> PreferredSizeOf(LayoutElement& element, Axis axis) {
  return {.Owner = element,
          .Name = axis == Horizontal ? "preferred width" : "preferred height",
          .Get = [&element, axis] { return element.Get(axis).Preferred; },
          .Set = [&element, axis](const float& value) { element.SetPreferred(axis, value); }};
}

}  // namespace engine
