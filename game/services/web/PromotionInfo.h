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
  // URLs, or names of pictures that come with this game.
  std::string MainImageURL = {};
  std::string IconURL = {};
  /// The page of the game, or its page in a store.
  std::string PromoURL = {};
  bool IsStoreURL = false;
  std::string GameDescription = {};
  game::CrossPromoType CrossPromoType = game::CrossPromoType::Regular;

  /// The key of the label for this type; empty for types without one.
  static std::string_view GetLocalizationKeyForCrossPromoType(game::CrossPromoType type);
};

struct PromotionInfoList {
  std::vector<PromotionInfo> PromotionsList;

  /// Reads the list from a JSON text. Throws if the text is no such list.
  static PromotionInfoList FromJson(std::string_view json);
};

}  // namespace game
