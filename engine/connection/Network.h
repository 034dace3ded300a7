#pragma once

#include <cstdint>
#include <string>

namespace engine {

/// Returns the network of an IP address: for IPv6 its first 48 bits, for IPv4 the whole address. Limits are counted for
/// each network, since a provider may give one home all IPv6 addresses that share these bits.
std::string NetworkOf(const std::string& address);
/// Returns the network of an IP address as a number for databases. Many networks share each number, so none can be
/// traced back to an address.
int64_t NetworkNumberOf(const std::string& address);

}  // namespace engine
