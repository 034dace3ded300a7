#pragma once

#include <exception>
#include <string_view>

#include "engine/scene/Object.h"
#include "engine/storage/Log.h"

namespace engine {

/// Calls a part of the frame. What it throws is logged and the frame goes on. False if it threw.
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

/// The same for a call of an object.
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
