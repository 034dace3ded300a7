/*
 * Writes integers, texts and record fields as bytes and reads them back in the same order.
 * ByteWriter appends to Bytes; ByteReader cuts values off the front of `rest`, always through
 * Take, which throws rather than pass the end. Numbers are copied as they lie in memory, hence the
 * assertion on the byte order.
 */
#include "engine/world/Bytes.h"

#include <bit>
#include <cstring>

namespace engine {

static_assert(std::endian::native == std::endian::little, "the bytes of worlds and moves are little-endian");

void ByteWriter::Text(std::string_view value) {
  Integer(static_cast<int32_t>(value.size()));
  Bytes += value;
}

void ByteWriter::Value(Field field, const void* record) {
  const auto* place = static_cast<const char*>(record) + field.Offset;
  if (field.Kind != FieldKind::Text) {
    Bytes.append(place, SizeOf(field.Kind));
    return;
  }
  // Unlike Text, which writes a length of four bytes, a text field has a length of one byte.
  Text64 content;
  std::memcpy(static_cast<void*>(&content), place, sizeof(content));
  Bytes += static_cast<char>(content.View().size());
  Bytes += content.View();
}

// The result points into the bytes given to the constructor, which must outlive it.
std::string_view ByteReader::Take(size_t size) {
  if (size > rest.size()) throw BytesError("it is cut short");
  const auto taken = rest.substr(0, size);
  rest.remove_prefix(size);
  return taken;
}

int32_t ByteReader::Integer() {
  int32_t value;
  std::memcpy(&value, Take(sizeof(value)).data(), sizeof(value));
  return value;
}

int32_t ByteReader::Count(size_t smallest) {
  const int32_t value = Integer();
  // With 10 bytes left and a smallest size of 4, a count of 3 throws. `smallest` must not be 0.
  if (value < 0 || static_cast<size_t>(value) > rest.size() / smallest) {
    throw BytesError("a length in it is impossible");
  }
  return value;
}

void ByteReader::Value(Field field, void* record) {
  auto* place = static_cast<char*>(record) + field.Offset;
  if (field.Kind == FieldKind::Text) {
    const auto length = static_cast<uint8_t>(Take(1).front());
    if (length > Text64::Capacity) throw BytesError("a text in it is too long");
    const Text64 content(Take(length));
    std::memcpy(place, &content, sizeof(content));
    return;
  }
  const auto content = Take(SizeOf(field.Kind));
  // A bool made of another byte than 0 or 1 would be undefined behaviour, so it must not get into
  // the record.
  if (field.Kind == FieldKind::Boolean && static_cast<uint8_t>(content.front()) > 1) {
    throw BytesError("a yes or no in it is neither");
  }
  std::memcpy(place, content.data(), content.size());
}

}  // namespace engine
