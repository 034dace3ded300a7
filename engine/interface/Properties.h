#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "engine/graphics/Material.h"
#include "engine/interface/Axis.h"
#include "engine/motion/Property.h"

namespace engine {

class ElementGroup;
class Graphic;
class Node;
class WorldShape;

// What motions can move on elements, beside the places of their nodes.

Property<glm::vec2> AnchoredPositionOf(Node& node);
/// Whatever its anchors give.
Property<float> SizeOf(Node& node, Axis axis);
/// Its alpha stays out of it as soon as somebody else fades it.
Property<glm::vec4> ColorOf(Graphic& graphic);
Property<float> AlphaOf(Graphic& graphic);
/// Of pieces on the board.
Property<glm::vec4> ColorOf(WorldShape& shape, std::string_view name = Material::Color);
Property<float> AlphaOf(WorldShape& shape);
Property<float> AlphaOf(ElementGroup& group);

}  // namespace engine
