#pragma once

#include <string>

namespace engine {

/// By what one counts who does too much. Whoever has one address of the sixth version has all that begin alike; any
/// other stands for itself.
std::string NetworkOf(const std::string& address);

}  // namespace engine
