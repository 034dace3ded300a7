#pragma once

#include <string_view>

namespace engine {

struct WebOpener {
  /// Opens a web page in the user's browser. Other kinds of links could start programs or open files: they are refused
  /// with a warning in the log. Returns whether the page was opened.
  static bool OpenURL(std::string_view url);
};

}  // namespace engine
