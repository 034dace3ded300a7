#pragma once

#include <string>

struct x509_st;

namespace engine {

/// The same mark, of a certificate that the other end has shown.
std::string MarkOf(const x509_st& certificate);

}  // namespace engine
