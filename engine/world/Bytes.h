#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/world/ComponentType.h"

// The bytes that saved worlds and sent moves are made of. Integers are 32 bits, little-endian.

namespace engine {

/// Thrown for bytes that can't be read. The message says why.
struct BytesError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class ByteWriter {
public:
  void Integer(int32_t value) { Bytes.append(reinterpret_cast<const char*>(&value), sizeof(value)); }
  void Text(std::string_view value);
  /// Writes one field of a record. Fields of the kind Type can't be written.
  void Value(Field field, const void* record);

  std::string Bytes;
};

/// Reads bytes from outside safely: whatever doesn't fit throws a BytesError.
class ByteReader {
public:
  explicit ByteReader(std::string_view bytes) : rest(bytes) {}

  bool AtEnd() const { return rest.empty(); }
  std::string_view Take(size_t size);
  int32_t Integer();
  /// Reads the number of elements that follow. `smallest` is the least size of one element, in bytes: a count that
  /// can't fit into the remaining bytes throws, so that it never makes the caller reserve too much memory.
  int32_t Count(size_t smallest);
  std::string_view Text() { return Take(Count(1)); }
  void Value(Field field, void* record);

private:
  std::string_view rest;
};

}  // namespace engine
