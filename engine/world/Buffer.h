#pragma once

#include <cstring>

#include "engine/world/Pool.h"

namespace engine {

/// Access to the buffer (a list of elements) of one entity. The Buffer stays valid while the rest of the world changes;
/// once the entity has lost the list, every use throws a WorldError. Changing the list during a loop over it
/// invalidates the loop. A Buffer<const T> can only be read.
template <typename T>
class Buffer {
public:
  Buffer(Pool& pool, int32_t entity) : pool(&pool), entity(entity) {}

  int32_t Length() const { return static_cast<int32_t>(bytes().size() / sizeof(T)); }
  bool Empty() const { return bytes().empty(); }

  T& operator[](int32_t index) const {
    if (index < 0 || index >= Length()) throw WorldError("there is no such element in the buffer");
    return begin()[index];
  }

  void Add(const T& element) const { Insert(Length(), element); }
  void Insert(int32_t index, const T& element) const {
    if (index < 0 || index > Length()) throw WorldError("there is no such place in the buffer");
    const T copy = element;
    auto& all = editable();
    const auto* from = reinterpret_cast<const std::byte*>(&copy);
    all.insert(all.begin() + index * sizeof(T), from, from + sizeof(T));
  }
  void RemoveAt(int32_t index) const { remove(index, 1); }
  void RemoveFront(int32_t count) const { remove(0, count); }
  void Clear() const { editable().clear(); }

  T* begin() const { return reinterpret_cast<T*>(bytes().data()); }
  T* end() const { return begin() + Length(); }

private:
  std::vector<std::byte>& bytes() const {
    auto* found = pool->Buffer(entity);
    if (!found) throw WorldError("the entity has lost this buffer");
    return *found;
  }
  std::vector<std::byte>& editable() const {
    static_assert(!std::is_const_v<T>, "whoever only reads a world cannot change its buffers");
    return bytes();
  }
  void remove(int32_t index, int32_t count) const {
    if (index < 0 || count < 0 || count > Length() - index)
      throw WorldError("there are no such elements in the buffer");
    auto& all = editable();
    all.erase(all.begin() + index * sizeof(T), all.begin() + (index + count) * sizeof(T));
  }

  Pool* pool;
  int32_t entity;
};

}  // namespace engine
