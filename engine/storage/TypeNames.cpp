/*
 * Shortens type names for the log, taken either from a type_info or from a function's signature.
 */
#include "engine/storage/TypeNames.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace engine {

namespace {

// Only colons before the first '<' count: a::List<b::C> becomes List<b::C>.
std::string_view withoutNamespaces(std::string_view name) {
  const size_t colon = name.rfind("::", name.find('<'));
  return colon == name.npos ? name : name.substr(colon + 2);
}

}  // namespace

std::string NameOf(const std::type_info& type) {
  // The demangled name comes from malloc, hence std::free; on failure it is null.
  const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                         &std::free);
  return std::string(withoutNamespaces(name ? name.get() : type.name()));
}

std::string_view NameWithin(std::string_view function) {
  // "void f() [with T = a::B; U = int]" gives B. A signature without "[with " is returned whole.
  const size_t begin = function.find(" = ", function.find("[with "));
  if (begin == function.npos) return function;
  return withoutNamespaces(function.substr(begin + 3, function.find_first_of(";]", begin) - begin - 3));
}

}  // namespace engine
