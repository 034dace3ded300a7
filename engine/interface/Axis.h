#pragma once

namespace engine {

/// The value is also the index of the coordinate in a vector.
enum Axis { Horizontal, Vertical };

}  // namespace engine
