#include "game/services/web/PromotionInfo.h"

#include <nlohmann/json.hpp>

namespace game {

std::string_view PromotionInfo::GetLocalizationKeyForCrossPromoType(game::CrossPromoType type) {
  switch (type) {
    case CrossPromoType::Sale:
      return "LKey_Core_PushSaleTitle";
    case CrossPromoType::New:
      return "LKey_Core_New";
    case CrossPromoType::Soon:
      return "LKey_Core_Soon";
    default:
      return "";
  }
}

PromotionInfoList PromotionInfoList::FromJson(std::string_view json) {
  PromotionInfoList list;
  const auto answer = nlohmann::json::parse(json);
  for (const auto& entry : answer.at("PromotionsList").get_ref<const nlohmann::json::array_t&>()) {
    const auto read = [&entry](const char* key, auto& value) {
      const auto found = entry.find(key);
      if (found != entry.end() && !found->is_null()) found->get_to(value);
    };
    auto& info = list.PromotionsList.emplace_back();
    read("GameTitle", info.GameTitle);
    read("Price", info.Price);
    read("Rating", info.Rating);
    read("OnSale", info.OnSale);
    read("MainImageURL", info.MainImageURL);
    read("IconURL", info.IconURL);
    read("PromoURL", info.PromoURL);
    read("IsStoreURL", info.IsStoreURL);
    read("GameDescription", info.GameDescription);
    read("CrossPromoType", info.CrossPromoType);
  }
  return list;
}

}  // namespace game
