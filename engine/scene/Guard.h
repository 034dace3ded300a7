#pragma once

#include <exception>
#include <string_view>

#include "engine/scene/Object.h"
#include "engine/storage/Log.h"

namespace engine {

/// Runs a part of the frame. An exception is logged as an error and stopped here, so that the rest of the frame still
/// runs. Returns false after an exception. For jobs of a server, which may fail very often, use DoAlone.
template <typename Call>
bool RunGuarded(std::string_view what, const Call& call) {
  try {
    call();
    return true;
  } catch (const std::exception& error) {
    LogError("{} failed: {}", what, error.what());
    return false;
  }
}

/// Runs a part of the frame that belongs to an object. After an exception, the log names the object.
template <typename Call>
bool RunGuarded(const Object& whose, const Call& call) {
  try {
    call();
    return true;
  } catch (const std::exception& error) {
    LogError("{} failed: {}", whose.Describe(), error.what());
    return false;
  }
}

}  // namespace engine
