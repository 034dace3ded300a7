#include "game/foundation/EnumNames.h"

namespace game {

/// Reads the names from a text in which the compiler spells the values as "... = {game::Language::English,
/// (game::Language)15}]", or Clang with other brackets. A value that is spelled as a cast has no name.
MemberNames ReadMemberNames(std::string_view signature) {
  constexpr std::string_view opening = "Values = ";
  const auto begin = signature.rfind(opening) + opening.size() + 1;
  auto list = signature.substr(begin, signature.rfind(']') - 1 - begin);

  MemberNames names;
  while (!list.empty()) {
    const auto member = list.substr(0, list.find(','));
    names.push_back(member.find('(') == member.npos ? member.substr(member.rfind(':') + 1) : std::string_view());
    list.remove_prefix(std::min(list.size(), member.size() + 2));
  }
  return names;
}

}  // namespace game
