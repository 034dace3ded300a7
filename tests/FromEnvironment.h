#pragma once

#include <cstdint>
#include <cstdlib>
#include <string>

/// A number that whoever starts the tests has set as an environment variable, for a longer trial or another one.
inline uint32_t FromEnvironment(const char* name, uint32_t otherwise) {
  const char* value = std::getenv(name);
  return value ? static_cast<uint32_t>(std::stoul(value)) : otherwise;
}
