#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The address of a server, and how clients recognise it. Its text has the form "host:port/mark".
struct ServerAddress {
  /// The port of addresses that name none.
  static constexpr uint16_t UsualPort = 28753;
  /// The default port of earlier versions, where servers still listen, too. It was given up because Linux may use it
  /// for outgoing connections.
  static constexpr uint16_t FormerPort = 41900;

  std::string Host;
  uint16_t Port = UsualPort;
  /// The fingerprint of the server's certificate. If it is empty, the certificate has to be signed by an authority for
  /// this host.
  std::string Mark;

  /// Reads an address from the last word of a text, which may be the whole command that a server prints for its
  /// players. Returns nothing if that word is no address.
  static std::optional<ServerAddress> Parse(std::string_view text);
  std::string Text() const;
  /// Whether clients can verify the server: by the mark, or by the certificate of a public host name. An IP address or
  /// a name in a home network needs the mark.
  bool CanBeProven() const;
  friend bool operator==(const ServerAddress&, const ServerAddress&) = default;
};

}  // namespace engine
