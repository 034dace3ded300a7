#include "engine/connection/Network.h"

#include <arpa/inet.h>

#include <functional>

namespace engine {

std::string NetworkOf(const std::string& address) {
  in6_addr parsed{};
  if (inet_pton(AF_INET6, address.c_str(), &parsed) != 1) return address;
  const auto* bytes = reinterpret_cast<const char*>(parsed.s6_addr);
  return IN6_IS_ADDR_V4MAPPED(&parsed) ? std::string(bytes + 12, 4) : std::string(bytes, 6);
}

int64_t NetworkNumberOf(const std::string& address) {
  constexpr size_t Numbers = 65'536;
  return static_cast<int64_t>(std::hash<std::string>()(NetworkOf(address)) % Numbers);
}

}  // namespace engine
