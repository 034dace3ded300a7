#include "game/gameplay/log/history/LogRow.h"

#include "engine/graphics/Letters.h"
#include "game/foundation/Enums.h"
#include "game/localization/ChangeCase.h"

namespace game {

namespace {

/// What joins a name to its sentence, in all languages. What begins like another one stands before it.
constexpr std::string_view Joints[] = {" 님이 ", " ", ": ", "には", "は", "が", "の", "的"};

std::string startingLarge(std::string_view sentence) {
  const auto letters = engine::ReadLetters(sentence);
  if (letters.size() < 2) return std::string(sentence);
  const size_t rest = letters[1].Byte;
  return ChangeCase(sentence.substr(0, rest), StringFormatType::Upper).append(sentence.substr(rest));
}

}  // namespace

std::string LogRow::TextBelow(std::string_view name) const {
  if (name.empty() || Doer != name || !Text.starts_with(name)) return Text;
  std::string_view sentence(Text);
  sentence.remove_prefix(name.size());
  for (const auto joint : Joints) {
    if (!sentence.starts_with(joint)) continue;
    sentence.remove_prefix(joint.size());
    break;
  }
  return startingLarge(sentence);
}

}  // namespace game
