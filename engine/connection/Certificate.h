#pragma once

#include <string>

namespace engine {

/// A server's certificate chain and its private key, both as PEM.
struct Certificate {
  std::string Chain;
  std::string Key;
};

/// Makes a self-signed certificate. Clients know it by its fingerprint, so no authority is needed.
Certificate MakeCertificate();

/// Returns the host name for which an authority has signed the certificate; empty if it is self-signed.
std::string HostOf(const Certificate& certificate);
/// Whether the certificate has expired. Clients that check it by its host name refuse it then.
bool IsExpired(const Certificate& certificate);

/// Returns the certificate's fingerprint, by which clients know the server (ServerAddress::Mark): the first 32
/// hexadecimal digits of the certificate's SHA-256 hash.
std::string MarkOf(const Certificate& certificate);

}  // namespace engine
