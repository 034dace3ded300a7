#pragma once

namespace engine {

/// Also the index of the coordinate in a vector.
enum Axis { Horizontal, Vertical };

}  // namespace engine
