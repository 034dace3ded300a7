#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

/// The class without its namespaces, for the log.
std::string NameOf(const std::type_info& type);

/// The same of what a template was made with, from its __PRETTY_FUNCTION__.
std::string_view NameWithin(std::string_view function);

}  // namespace engine
