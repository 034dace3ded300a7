#pragma once

#include <string>

namespace engine {

/// Returns the network of an IP address: for IPv6 its first 48 bits, for IPv4 the whole address. Limits are counted for
/// each network, since a provider may give one home all IPv6 addresses that share these bits.
std::string NetworkOf(const std::string& address);

}  // namespace engine
