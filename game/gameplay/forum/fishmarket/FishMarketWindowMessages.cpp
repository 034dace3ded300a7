/*
 * Fills the two texts of the window: the rules above, which depend on the market and on whether
 * the player's token is already there, and below them the request to choose, the chosen counter's
 * description or a warning.
 */
#include "game/gameplay/forum/fishmarket/FishMarketWindowMessages.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/gameplay/controller/MarkedText.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"

namespace game {

namespace {

using enum FishMarketMessageType;

struct Refusal {
  FishMarketMessageType Type;
  std::string_view Key;
};
// Types that are not in this table give an empty lower text.
constexpr Refusal Refusals[] = {
    {CantAfford, "LKey_Fishmarket_CantAfford"},
    {NoMoreActions, "LKey_Fishmarket_NoMoreActions"},
    {AlreadyUsed, "LKey_Fishmarket_AlreadyUsed"},
    {AlreadySkipped, "LKey_Fishmarket_AlreadySkipped"},
};

}  // namespace

void FishMarketWindowMessages::RefreshUpperMessage(bool isCoastal, bool isOnMarket, bool isDense) {
  const std::string rules = Translate(isCoastal ? "LKey_Coastal_Rules" : "LKey_Mountainside_Rules");
  const std::string skip = Translate("LKey_Fishmarket_Skip");
  const std::string first = Translate("LKey_Fishmarket_FirstMove");
  // Dense text continues in the same line instead of starting a new one.
  const auto join = [isDense](const std::string& before, const std::string& after) {
    return isDense ? JoinSentences(before, after) : before + "\n" + after;
  };
  if (isOnMarket) return Upper->SetText(join(rules, skip));
  const std::string text = join(first, rules);
  // The joined text begins with the first sentence, so cutting off its length leaves the rest with
  // its separator. If that sentence has 5 bytes, the part after the bold one starts at byte 5,
  // with the line break.
  Upper->SetText(isCoastal ? fmt::format("<b>{}</b>{}", first, join(text, skip).substr(first.size())) : text);
}

void FishMarketWindowMessages::RefreshLowerMessages(FishMarketMessageType type, const std::string& description) {
  if (type == ChooseCounter) return Lower->SetText(Translate("LKey_Fishmarket_Choose"));
  if (type == CounterChoosen) return Lower->SetText(description);
  const auto* refusal = std::ranges::find(Refusals, type, &Refusal::Type);
  Lower->SetText(refusal == std::end(Refusals) ? "" : AsWarning(Translate(refusal->Key)));
}

}  // namespace game
