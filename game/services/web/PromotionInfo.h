#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace game {

enum class CrossPromoType : int32_t { Regular, Sale, New, Soon };

/// Another game of the maker.
struct PromotionInfo {
  std::string GameTitle = {};
  std::string Price = {};
  std::string Rating = {};
  bool OnSale = false;
  // Addresses, or names of pictures that come with this game.
  std::string MainImageURL = {};
  std::string IconURL = {};
  /// Where to read more, or to buy it.
  std::string PromoURL = {};
  bool IsStoreURL = false;
  std::string GameDescription = {};
  game::CrossPromoType CrossPromoType = game::CrossPromoType::Regular;

  /// Empty where nothing is said.
  static std::string_view GetLocalizationKeyForCrossPromoType(game::CrossPromoType type);
};

struct PromotionInfoList {
  std::vector<PromotionInfo> PromotionsList;

  /// Throws where the text is no such list.
  static PromotionInfoList FromJson(std::string_view json);
};

}  // namespace game
