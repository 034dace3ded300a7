#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/scene/Component.h"

namespace engine {

/// A component of the interface: its node has a rectangle.
class Element : public Component {
public:
  Rectangle& GetRectangle() const { return Rectangle::Of(GetNode()); }
};

}  // namespace engine
