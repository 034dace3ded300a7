#pragma once

#include <string>

struct x509_st;

namespace engine {

/// Returns the fingerprint of a certificate that a server has sent: the first 32 hexadecimal digits of its SHA-256
/// hash.
std::string MarkOf(const x509_st& certificate);

}  // namespace engine
