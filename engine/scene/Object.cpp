/*
 * Reports changed properties to the scene, and turns the use of an empty Ref into an exception
 * that names the type.
 */
#include "engine/scene/Object.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/scene/Scene.h"
#include "engine/storage/TypeNames.h"

namespace engine {

void Object::tellSet(std::string_view property) {
  GetScene().PropertySet(*this, property);
}

void ThrowMissing(std::string_view function) {
  throw std::logic_error(fmt::format("it used a missing or destroyed {}", NameWithin(function)));
}

}  // namespace engine
