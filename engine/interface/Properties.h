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

// Properties of elements that motions can change. Those for the places of nodes are in engine/motion/Places.h.

Property<glm::vec2> AnchoredPositionOf(Node& node);
/// The size of the element along an axis, whatever its anchors are.
Property<float> SizeOf(Node& node, Axis axis);
/// The colour of a graphic. If its alpha is moved separately meanwhile, a motion of the colour leaves the alpha alone.
Property<glm::vec4> ColorOf(Graphic& graphic);
Property<float> AlphaOf(Graphic& graphic);
/// The colour of a shape in the world, such as a piece on the board.
Property<glm::vec4> ColorOf(WorldShape& shape, std::string_view name = Material::Color);
Property<float> AlphaOf(WorldShape& shape);
Property<float> AlphaOf(ElementGroup& group);

}  // namespace engine
