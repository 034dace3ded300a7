#pragma once

#include <string>

namespace engine {

/// Replaces control characters in text from outside, before it is written to a log or terminal: they could control the
/// terminal or forge lines.
std::string Printable(std::string text);

}  // namespace engine
