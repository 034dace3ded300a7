#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>

namespace engine {

/// Names one entity of a world. The default handle is null and never names a living entity.
struct Entity {
  int32_t Index = 0;
  int32_t Version = 0;

  friend bool operator==(const Entity&, const Entity&) = default;
  explicit operator bool() const { return Version != 0; }
};

}  // namespace engine

template <>
struct std::hash<engine::Entity> {
  size_t operator()(engine::Entity entity) const {
    return std::hash<uint64_t>()(uint64_t{static_cast<uint32_t>(entity.Index)} << 32 |
                                 static_cast<uint32_t>(entity.Version));
  }
};
