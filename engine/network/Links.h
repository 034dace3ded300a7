#pragma once

#include <string_view>

namespace engine {

/// Shows a page of the web in the user's browser. Links of any other kind are refused with a line in the log: they
/// could start programs or open files.
bool OpenLink(std::string_view link);

}  // namespace engine
