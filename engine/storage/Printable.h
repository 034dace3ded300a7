#pragma once

#include <string>

namespace engine {

/// What others have written, for a log or a terminal: with control characters they could steer it, or forge lines.
std::string Printable(std::string text);

}  // namespace engine
