#pragma once

#include <string>

namespace engine {

/// A server's certificate chain and its private key, both as PEM.
struct Certificate {
  std::string Chain;
  std::string Key;
};

/// Makes a self-signed certificate. No authority is needed for it, because clients recognise it by its fingerprint.
Certificate MakeCertificate();

/// Returns the host name for which an authority has signed the certificate; empty if it is self-signed.
std::string HostOf(const Certificate& certificate);
/// Whether the certificate has expired. Clients that recognise the server by its host name refuse an expired
/// certificate.
bool IsExpired(const Certificate& certificate);

/// Returns the certificate's fingerprint, by which clients recognise the server (see ServerAddress::Mark). It consists
/// of the first 32 hexadecimal digits of the certificate's SHA-256 hash.
std::string MarkOf(const Certificate& certificate);

}  // namespace engine
