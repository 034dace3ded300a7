#pragma once

#include <utility>

#include "game/online/protocol/Messages.h"
#include "game/online/protocol/Packing.h"

// Requests and messages that only some servers know, because an additional part of the server handles them. Their
// records aren't members of the variants AnyRequest and ServerMessage. Each of these records has a constant `Kind`: the
// index of a member `Added` in the variant. The record is packed as if it were that member.

namespace game::online {

template <typename T>
concept HasPlace = requires {
  T::Kind;
};

template <typename T>
struct AddedRequest {
  int32_t Id = 0;
  uint8_t Kind = T::Kind;
  T What;
};

template <typename T>
std::string PackRequest(int32_t id, const T& what) {
  if constexpr (HasPlace<T>) {
    static_assert(std::is_same_v<std::variant_alternative_t<T::Kind, AnyRequest>, Added>);
    return Pack(AddedRequest<T>{.Id = id, .What = what});
  } else {
    return Pack(Request{id, what});
  }
}

template <typename T>
std::string PackMessage(const T& message) {
  if constexpr (HasPlace<T>) {
    static_assert(std::is_same_v<std::variant_alternative_t<T::Kind, ServerMessage>, Added>);
    return Pack(std::pair<uint8_t, T>(T::Kind, message));
  } else {
    return Pack(ServerMessage(message));
  }
}

/// Unpacks a message as a T. Returns nullopt if the message is of another kind.
template <HasPlace T>
std::optional<T> UnpackAdded(std::string_view message) {
  if (message.empty() || static_cast<uint8_t>(message[0]) != T::Kind) return {};
  return Unpack<std::pair<uint8_t, T>>(message).second;
}

template <typename Variant>
bool IsAdded(const Variant& message) {
  return std::visit([]<typename T>(const T&) { return std::is_same_v<T, Added>; }, message);
}

}  // namespace game::online
