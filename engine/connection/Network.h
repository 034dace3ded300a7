#pragma once

#include <cstdint>
#include <string>

namespace engine {

/// Returns the network of an IP address: for IPv6 its first 48 bits, for IPv4 the whole address. Limits are counted for
/// each network, since a provider may give one home all IPv6 addresses that share these bits.
std::string NetworkOf(const std::string& address);
/// Returns a number for the network of an IP address, to be stored in a database. Many networks share each number, so
/// that none can be traced back to an address.
int64_t NetworkNumberOf(const std::string& address);

}  // namespace engine
