/*
 * Builds the properties through which a motion reads and writes one value of an element: its
 * anchored position, size, colour or alpha. Getters and setters capture the owner by reference, so
 * it must outlive their use. Plain values go through propertyOf. Colours go through colorOf, which
 * also lets a separate change of the alpha win over the colour.
 */
#include "engine/interface/Properties.h"

#include <optional>

#include "engine/graphics/WorldShape.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Graphic.h"

namespace engine {

namespace {

template <typename T, typename Owner>
Property<T> propertyOf(Owner& owner, std::string_view name, T (*get)(const Owner&), void (*set)(Owner&, const T&)) {
  return {.Owner = owner,
          .Name = name,
          .Get = [&owner, get] { return get(owner); },
          .Set = [&owner, set](const T& value) { set(owner, value); }};
}

Property<glm::vec4> colorOf(Object& owner, std::string_view name, std::function<glm::vec4()> get,
                            std::function<void(const glm::vec4&)> set) {
  // The setter remembers the alpha that it wrote last. If the current alpha differs, something
  // else has changed it, and from then on only red, green and blue are moved. For example, after
  // this setter wrote 0.8 and another motion set 0.3, the next colour is written with 0.3.
  auto setUnlessFaded = [get, set = std::move(set), own = std::optional<float>(),
                         fades = true](glm::vec4 value) mutable {
    const float alpha = get().a;
    // Once false, this stays false, even if both alphas happen to agree again.
    fades = fades && own.value_or(alpha) == alpha;
    if (!fades) value.a = alpha;
    own = value.a;
    set(value);
  };
  return {.Owner = owner, .Name = name, .Get = std::move(get), .Set = std::move(setUnlessFaded)};
}

}  // namespace

// The anchored position has the same name as the other positions of a node, so that a later motion replaces an earlier
// one of any of them.
Property<glm::vec2> AnchoredPositionOf(Node& node) {
  return propertyOf<glm::vec2, Node>(
      node, "position", [](const Node& of) { return Rectangle::Find(of)->AnchoredPosition(); },
      [](Node& of, const glm::vec2& value) { Rectangle::Of(of).SetAnchoredPosition(value); });
}

Property<float> SizeOf(Node& node, Axis axis) {
  // propertyOf takes plain function pointers, which can't capture the axis, so this property is
  // put together directly.
  return {.Owner = node,
          .Name = axis == Horizontal ? "size.width" : "size.height",
          .Get = [&node, axis] { return Rectangle::Of(node).Size()[axis]; },
          .Set = [&node, axis](const float& value) { Rectangle::Of(node).SetSize(axis, value); }};
}

Property<glm::vec4> ColorOf(Graphic& graphic) {
  return colorOf(
      graphic, "color", [&graphic] { return graphic.Color(); },
      [&graphic](const glm::vec4& value) { graphic.SetColor(value); });
}

Property<float> AlphaOf(Graphic& graphic) {
  return propertyOf<float, Graphic>(
      graphic, "alpha", [](const Graphic& of) { return of.Alpha(); },
      [](Graphic& of, const float& value) { of.SetAlpha(value); });
}

Property<glm::vec4> ColorOf(WorldShape& shape, std::string_view name) {
  // The lambdas keep only a view of the name, so its characters must live as long as the property.
  return colorOf(
      shape, name, [&shape, name] { return shape.Color(name); },
      [&shape, name](const glm::vec4& value) { shape.SetColor(name, value); });
}

Property<float> AlphaOf(WorldShape& shape) {
  return propertyOf<float, WorldShape>(
      shape, "alpha", [](const WorldShape& of) { return of.Color(Material::Color).a; },
      [](WorldShape& of, const float& value) {
        of.SetColor(Material::Color, {glm::vec3(of.Color(Material::Color)), value});
      });
}

Property<float> AlphaOf(ElementGroup& group) {
  return propertyOf<float, ElementGroup>(
      group, "alpha", [](const ElementGroup& of) { return of.Alpha(); },
      [](ElementGroup& of, const float& value) { of.SetAlpha(value); });
}

}  // namespace engine
