#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "engine/interface/Axis.h"
#include "engine/motion/Property.h"

namespace engine {

class ElementGroup;
class Graphic;
class LayoutElement;
class Node;
class PictureView;

// What motions can move on elements, beside the places of their nodes.

Property<glm::vec2> AnchoredPositionOf(Node& node);
Property<glm::vec2> SizeDeltaOf(Node& node);
Property<glm::vec4> ColorOf(Graphic& graphic);
Property<float> AlphaOf(Graphic& graphic);
Property<float> AlphaOf(ElementGroup& group);
Property<float> FillAmountOf(PictureView& picture);
Property<float> MinSizeOf(LayoutElement& element, Axis axis);
Property<float> PreferredSizeOf(LayoutElement& element, Axis axis);

}  // namespace engine
