#pragma once

#include <cstdint>
#include <string>

namespace engine {

/// Returns the network of an IP address: the first 48 bits of an IPv6 address, or the whole IPv4 address. Servers limit
/// what each network may do, and not each address, because a single home may have all IPv6 addresses with the same
/// first 48 bits.
std::string NetworkOf(const std::string& address);
/// Returns a number for the network of an IP address, to be stored in a database. Many networks have the same number,
/// so that nobody can find out the address from it.
int64_t NetworkNumberOf(const std::string& address);

}  // namespace engine
