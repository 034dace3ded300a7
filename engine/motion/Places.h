#pragma once

#include "engine/motion/Property.h"
#include "engine/scene/Node.h"

namespace engine {

/// The place of a node as properties for motions.
Property<glm::vec3> LocalPosition(Node& node);
Property<glm::vec3> WorldPosition(Node& node);
Property<glm::vec3> LocalScale(Node& node);
Property<glm::quat> LocalRotation(Node& node);

}  // namespace engine
