#pragma once

#include <string>

struct x509_st;

namespace engine {

/// Returns the fingerprint of a certificate that the server has shown, as MarkOf in Certificate.h does for one from
/// files.
std::string MarkOf(const x509_st& certificate);

}  // namespace engine
