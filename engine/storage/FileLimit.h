#pragma once

#include <cstddef>

namespace engine {

/// Raises the number of files and connections that this program may hold open at the same time to 200,000, or as far as
/// its user may. Returns the new limit.
size_t RaiseFileLimit();

}  // namespace engine
