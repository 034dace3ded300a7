#include "game/localization/ChangeCase.h"

#include <locale.h>
#include <wctype.h>

#include "engine/storage/Utf8.h"
#include "game/foundation/Enums.h"

namespace game {

std::string ChangeCase(std::string_view text, StringFormatType type) {
  if (type != StringFormatType::Lower && type != StringFormatType::Upper) return std::string(text);
  static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  const auto change = type == StringFormatType::Upper ? towupper_l : towlower_l;
  std::string changed;
  bool isTag = false;
  for (const auto letter : engine::ReadLetters(text)) {
    if (letter.Code == '<') isTag = text.find('>', letter.Byte) != text.npos;
    const bool stays = isTag || !locale;
    engine::AppendLetter(changed, stays ? letter.Code : change(static_cast<wint_t>(letter.Code), locale));
    if (letter.Code == '>') isTag = false;
  }
  return changed;
}

}  // namespace game
