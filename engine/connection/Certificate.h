#pragma once

#include <string>

namespace engine {

/// Who a server is, and the key that proves it; both as PEM.
struct Certificate {
  std::string Chain;
  std::string Key;
};

/// One that a server signs for itself. Whoever knows its mark needs nobody else to vouch for it.
Certificate MakeCertificate();

/// 32 hexadecimal digits that no other certificate has.
std::string MarkOf(const Certificate& certificate);

}  // namespace engine
