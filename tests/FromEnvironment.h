#pragma once

#include <cstdint>
#include <cstdlib>
#include <string>

/// The number in an environment variable, or `otherwise` if it isn't set. Lets the user of a test choose its length or
/// its seed.
inline uint32_t FromEnvironment(const char* name, uint32_t otherwise) {
  const char* value = std::getenv(name);
  return value ? static_cast<uint32_t>(std::stoul(value)) : otherwise;
}
