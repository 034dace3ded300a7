#pragma once

#include <string>

namespace engine {

/// Returns the network of an IP address, by which everything is counted that one person could do from many addresses.
/// For IPv6 it is the first 48 bits, of which a provider may give one home all that follow. An address of IPv4 is a
/// network of its own.
std::string NetworkOf(const std::string& address);

}  // namespace engine
