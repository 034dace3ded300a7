#include "game/foundation/Base64.h"

#include <openssl/evp.h>

#include <limits>
#include <stdexcept>

namespace game {

namespace {

const unsigned char* bytesOf(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* bytesOf(std::string& text) {
  return reinterpret_cast<unsigned char*>(text.data());
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
  if (bytes.size() > std::numeric_limits<int>::max() / 2) throw std::length_error("too many bytes for a text");
  // The library ends its text with a zero, for which a string has room.
  std::string text((bytes.size() + 2) / 3 * 4, '\0');
  EVP_EncodeBlock(bytesOf(text), bytesOf(bytes), static_cast<int>(bytes.size()));
  return text;
}

std::string FromBase64(std::string_view text) {
  const auto padding = text.size() - (text.find_last_not_of('=') + 1);
  const auto isText = text.size() % 4 == 0 && text.size() <= std::numeric_limits<int>::max() && padding <= 2;
  std::string bytes(text.size() / 4 * 3, '\0');
  if (!isText ||
      EVP_DecodeBlock(bytesOf(bytes), bytesOf(text), static_cast<int>(text.size())) != static_cast<int>(bytes.size())) {
    throw std::invalid_argument("this is no Base64 text");
  }
  bytes.resize(bytes.size() - padding);
  return bytes;
}

}  // namespace game
