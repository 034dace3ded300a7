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

/// The host for which an authority has signed it; empty where its owner has signed it himself.
std::string HostOf(const Certificate& certificate);
/// Whether clients that go by its host refuse it, because its time is over.
bool IsExpired(const Certificate& certificate);

/// 32 hexadecimal digits that no other certificate has.
std::string MarkOf(const Certificate& certificate);

}  // namespace engine
