#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

/// The name of a class without its namespaces, for the log.
std::string NameOf(const std::type_info& type);

/// The name of a function template's argument, without namespaces, taken from the function's __PRETTY_FUNCTION__.
std::string_view NameWithin(std::string_view function);

}  // namespace engine
