#include "engine/connection/ServerAddress.h"

#include <fmt/format.h>

#include <charconv>

namespace engine {

namespace {

constexpr std::string_view HexDigits = "0123456789abcdef";
constexpr std::string_view HostLetters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.-_:";
constexpr size_t MarkSize = 32;

bool consistsOf(std::string_view text, std::string_view of) {
  return text.find_first_not_of(of) == std::string_view::npos;
}

}  // namespace

std::optional<ServerAddress> ServerAddress::Parse(std::string_view text) {
  ServerAddress address;
  // Players paste the whole line that the server prints, "./play ADDRESS". Only its last word is the address.
  text = text.substr(0, text.find_last_not_of(' ') + 1);
  text.remove_prefix(text.rfind(' ') + 1);
  if (const auto slash = text.find('/'); slash != std::string_view::npos) {
    address.Mark = text.substr(slash + 1);
    if (address.Mark.size() != MarkSize || !consistsOf(address.Mark, HexDigits)) return {};
    text = text.substr(0, slash);
  }
  // An address of IPv6 stands in brackets.
  const bool isBracketed = text.starts_with('[') && text.find(']') != std::string_view::npos;
  const auto hostEnd = isBracketed ? text.find(']') + 1 : text.find(':');
  const auto rest = hostEnd < text.size() ? text.substr(hostEnd) : std::string_view();
  if (!rest.empty()) {
    const auto* const end = rest.data() + rest.size();
    const auto read = std::from_chars(rest.data() + 1, end, address.Port);
    if (rest.front() != ':' || read.ec != std::errc() || read.ptr != end || address.Port == 0) return {};
  }
  address.Host = isBracketed ? text.substr(1, hostEnd - 2) : text.substr(0, hostEnd);
  if (address.Host.empty() || !consistsOf(address.Host, HostLetters)) return {};
  return address;
}

bool ServerAddress::CanBeProven() const {
  const auto dot = Host.rfind('.');
  const bool isName = dot != std::string::npos && !consistsOf(Host.substr(dot + 1), "0123456789");
  return !Mark.empty() || (isName && !Host.ends_with(".local"));
}

std::string ServerAddress::Text() const {
  const bool isIPv6 = Host.find(':') != std::string::npos;
  return fmt::format("{}{}{}:{}{}{}", isIPv6 ? "[" : "", Host, isIPv6 ? "]" : "", Port, Mark.empty() ? "" : "/", Mark);
}

}  // namespace engine
