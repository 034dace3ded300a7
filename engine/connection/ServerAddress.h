#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Where a server is, and how one knows that it is this one. Its text has the form "host:port/mark".
struct ServerAddress {
  /// Where a text names none.
  static constexpr uint16_t UsualPort = 28753;
  /// Earlier addresses name it, or meant it. Linux may take it for a connection that goes out.
  static constexpr uint16_t FormerPort = 41900;

  std::string Host;
  uint16_t Port = UsualPort;
  /// That of its certificate. Without one, the certificate has to be an ordinary one for this host.
  std::string Mark;

  /// Reads what follows the last space. Nothing where that is no address.
  static std::optional<ServerAddress> Parse(std::string_view text);
  std::string Text() const;
  /// Ordinary certificates are for names of the web: a machine's number, or its name at home, needs the mark.
  bool CanBeProven() const;
  friend bool operator==(const ServerAddress&, const ServerAddress&) = default;
};

}  // namespace engine
