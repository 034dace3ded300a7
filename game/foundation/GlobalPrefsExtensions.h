#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/Enums.h"
#include "game/foundation/JsonValues.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/foundation/Setting.h"

namespace game {

enum class MapBackgroundType : int32_t { Invalid, Normal, Strategic };
enum class HousesCostViewVisibility : int32_t { Invalid, Visible, Hidden };
enum class PerspectiveColonistType : int32_t { Invalid, Standard, Meeple3D };

/// The settings of this game alone: board, rule hints, and the last chosen options for a new game. GlobalPrefs_core has
/// the general ones.
class GlobalPrefsExtensions {
public:
  static GlobalPrefsExtensions& Instance();

  Setting<MapBackgroundType> MapBackgroundViewType{"mapBackgroundViewTypeKey", MapBackgroundType::Normal};
  Setting<game::HousesCostViewVisibility> HousesCostViewVisibility{"housesCostVisibilityKey",
                                                                   game::HousesCostViewVisibility::Visible};
  Setting<game::PerspectiveColonistType> PerspectiveColonistType{"perspectiveColonistTypeKey",
                                                                 game::PerspectiveColonistType::Standard};
  bool IsStrategicMapOn() const { return MapBackgroundViewType.Get() == MapBackgroundType::Strategic; }

  // Whether a hint about rules is no longer shown. Of the maps, only those with special rules have a hint.
  Setting<bool> SkipSaltHintNextTime{"skipSaltHintNextTime", false};
  Setting<bool> SkipForumTilesHintNextTime{"skipForumTilesHintNextTime", false};
  Setting<bool> SkipFishMarketHintNextTime{"skipFishMarketHintNextTime", false};
  Setting<bool> SkipTeamPlayHintNextTime{"skipTeamPlayHintNextTime", false};
  Setting<bool> SkipVenusSoloHintNextTime{"skipVenusSoloHintNextTime", false};
  static bool SkipThisMapHintNextTime(MapName mapName);
  static void SetSkipMapHintNextTime(MapName mapName, bool value);

  /// The rule variants of the last local game, packed by RulesDataContainer.
  Setting<int64_t> LastRulesData{"LastRulesData", RulesDataContainer::DefaultHashedValue};
  /// The preferred rule variants. All are NoType until some were stored.
  RulesDataContainer GetPrefferedSingleGameData() const;  // Misspelt: GetPreferredSingleGameData.
  void SetPrefferedSingleGameData(const RulesDataContainer& rules) { preferredRules.Set(rules.GetHashedValue()); }

  /// The seats of the last local game. Empty if one of them can't be read.
  template <IJsonCustomSerializable Player>
  std::vector<Player> GetPlayersPreferredData() const {
    std::vector<Player> players;
    try {
      const auto count = std::min(playersAmount.Get(), MostPlayers);
      for (int seat = 0; seat < count; ++seat) {
        const auto player = FromJsonToDictionary(ReadSetting(playerKey(seat), std::string()));
        if (player.empty()) return {};
        players.emplace_back(player);
      }
    } catch (const std::exception& error) {
      DebugLogger_core::LogWarning(fmt::format("The players of the last game are not known: {}", error.what()));
      return {};
    }
    return players;
  }
  template <IJsonCustomSerializable Player>
  void SetPlayersPreferredData(const std::vector<Player>& players) {
    playersAmount.Set(static_cast<int32_t>(players.size()));
    for (size_t seat = 0; seat < players.size(); ++seat) WriteSetting(playerKey(seat), ToJsonElement(players[seat]));
  }

  // Progress of achievements that need several games.
  Setting<std::string> Achievement02{"achievement02", ""};
  Setting<std::string> Achievement03{"achievement03", ""};

private:
  static constexpr int32_t MostPlayers = 6;
  static std::string playerKey(size_t seat) { return "preferredPlayersDataKey" + std::to_string(seat); }

  Setting<int64_t> preferredRules{"preferredSingleGameDataKey", 0};
  Setting<int32_t> playersAmount{"preferredPlayersAmountPrefsKey", 0};
};

}  // namespace game
