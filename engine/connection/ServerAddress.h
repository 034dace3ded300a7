#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The address of a server, with the fingerprint by which clients recognise the server. Its text has the form
/// "host:port/mark".
struct ServerAddress {
  /// The port that is used if an address names none.
  static constexpr uint16_t UsualPort = 28753;

  std::string Host;
  uint16_t Port = UsualPort;
  /// The fingerprint of the server's certificate. If Mark is empty, an authority has to have signed the certificate for
  /// this host name.
  std::string Mark;

  /// Reads an address from the last word of a text. The text may also be the whole command that a server prints for its
  /// players. Returns nothing if the last word is no address.
  static std::optional<ServerAddress> Parse(std::string_view text);
  std::string Text() const;
  /// Whether clients can verify the server: by the mark, or by the certificate of a public host name. An IP address or
  /// a name in a home network needs the mark.
  bool CanBeProven() const;
  friend bool operator==(const ServerAddress&, const ServerAddress&) = default;
};

}  // namespace engine
