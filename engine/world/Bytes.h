#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/world/ComponentType.h"

// The bytes that saved worlds and sent moves are made of. Integers are 32 bits, little-endian.

namespace engine {

/// Why some bytes were refused.
struct BytesError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class ByteWriter {
public:
  void Integer(int32_t value) { Bytes.append(reinterpret_cast<const char*>(&value), sizeof(value)); }
  void Text(std::string_view value);
  /// One field of a record, of any kind but a component type.
  void Value(Field field, const void* record);

  std::string Bytes;
};

/// Trusts nothing that it reads: whatever does not fit is a BytesError.
class ByteReader {
public:
  explicit ByteReader(std::string_view bytes) : rest(bytes) {}

  bool AtEnd() const { return rest.empty(); }
  std::string_view Take(size_t size);
  int32_t Integer();
  /// A count of things that take at least so many bytes each, so that no count asks for more memory than there is text.
  int32_t Count(size_t smallest);
  std::string_view Text() { return Take(Count(1)); }
  void Value(Field field, void* record);

private:
  std::string_view rest;
};

}  // namespace engine
