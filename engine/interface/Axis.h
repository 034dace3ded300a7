#pragma once

namespace engine {

/// A direction of the interface. The value is also the index of the coordinate in a vector.
enum Axis { Horizontal, Vertical };

}  // namespace engine
