#pragma once

#include <string>

namespace engine {

/// Replaces control characters in text from outside, which could control the terminal or forge lines. To be called
/// before such text is written to a log or terminal.
std::string Printable(std::string text);

}  // namespace engine
