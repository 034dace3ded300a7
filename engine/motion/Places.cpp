#include "engine/motion/Places.h"

namespace engine {

namespace {

template <typename T, typename Get, typename Set>
Property<T> placeOf(Node& node, std::string_view name, Get get, Set set) {
  return {.Owner = node,
          .Name = name,
          .Get = [&node, get] { return (node.GetTransform().*get)(); },
          .Set = [&node, set](const T& value) { (node.GetTransform().*set)(value); }};
}

}  // namespace

// World and local position are one property: the later motion replaces the earlier one.
Property<glm::vec3> LocalPosition(Node& node) {
  return placeOf<glm::vec3>(node, "position", &Transform::LocalPosition, &Transform::SetLocalPosition);
}

Property<glm::vec3> WorldPosition(Node& node) {
  return placeOf<glm::vec3>(node, "position", &Transform::Position, &Transform::SetPosition);
}

Property<glm::vec3> LocalScale(Node& node) {
  return placeOf<glm::vec3>(node, "scale", &Transform::LocalScale, &Transform::SetLocalScale);
}

Property<glm::quat> LocalRotation(Node& node) {
  return placeOf<glm::quat>(node, "rotation", &Transform::LocalRotation, &Transform::SetLocalRotation);
}

}  // namespace engine
