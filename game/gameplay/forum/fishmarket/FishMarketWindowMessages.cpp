#include "game/gameplay/forum/fishmarket/FishMarketWindowMessages.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/gameplay/controller/MarkedText.h"
#include "game/gameplay/forum/fishmarket/MarketText.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

using enum FishMarketMessageType;

struct Message {
  FishMarketMessageType Type;
  std::string_view Key;
};
constexpr Message Refusals[] = {
    {LacksFish, "LKey_Fishmarket_LacksFish"},
    {LacksCoins, "LKey_Fishmarket_LacksCoins"},
    {LacksGoods, "LKey_Fishmarket_LacksGoods"},
    {LacksCard, "LKey_CantPlayCard"},
    {LacksColonist, "LKey_NoColonistsLeft"},
    {LacksPlace, "LKey_NoSpaceForColonist"},
    {NoMoreActions, "LKey_Fishmarket_NoMoreActions"},
    {AlreadyUsed, "LKey_Fishmarket_AlreadyUsed"},
    {AlreadySkipped, "LKey_Fishmarket_AlreadySkipped"},
};

constexpr glm::vec4 Margins{NoticeMargin, 12, NoticeMargin, 12};
constexpr float MessageSize = 34;
/// The smallest font size. Descriptions are long if two forum tiles have an effect.
constexpr float SmallestMessage = 13;

std::string bold(std::string_view key) {
  return fmt::format("<b>{}</b>", LanguageManager::GetLocalized(key));
}

}  // namespace

void FishMarketWindowMessages::ShowRules(bool isCoastal, bool isOnMarket) {
  if (!isOnMarket) return Upper->SetText(bold("LKey_Fishmarket_FirstMove"));
  Upper->SetText(LanguageManager::GetLocalized(isCoastal ? "LKey_Coastal_Rules" : "LKey_Mountainside_Rules"));
}

void FishMarketWindowMessages::ShowPurpose(bool hasFish) {
  Upper->SetText(LanguageManager::GetLocalized(hasFish ? "LKey_Fishmarket Paragraph 01" : "LKey_Fishmarket_NoFish"));
}

void FishMarketWindowMessages::ShowEnd() {
  Upper->SetText(bold("LKey_Fishmarket_End") + "\n" + LanguageManager::GetLocalized("LKey_Confirm To Continue"));
}

void FishMarketWindowMessages::Show(FishMarketMessageType type, const std::string& description, std::string warning) {
  std::string text = description;
  const auto* refusal = std::ranges::find(Refusals, type, &Message::Type);
  if (refusal != std::end(Refusals)) warning = FillText(LanguageManager::GetLocalized(refusal->Key), {""});
  if (!warning.empty()) {
    if (!text.empty()) text += "\n";
    text += AsWarning(warning);
  }
  Upper->GetNode().SetActive(text.empty());
  Lower->GetNode().SetActive(!text.empty());
  Lower->SetText(text);
}

void FishMarketWindowMessages::LeaveFree(float width) {
  glm::vec4 margins = Margins;
  margins.z += width;
  for (const auto& text : {Upper, Lower}) text->GetRectangle().Stretch(margins);
}

FishMarketWindowMessages& AddFishMarketMessages(engine::Node& sheet) {
  auto& messages = sheet.Add<FishMarketWindowMessages>();
  messages.Upper = AddMarketText(sheet, "Rules", MessageSize, Margins);
  messages.Lower = AddMarketText(sheet, "Message", MessageSize, Margins);
  for (const auto& text : {messages.Upper, messages.Lower}) {
    text->Restyle([](engine::TextStyle& style) { style.SmallestSize = SmallestMessage; });
  }
  return messages;
}

}  // namespace game
