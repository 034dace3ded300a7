#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/foundation/Enums.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/rules/model/CardTypes.h"

namespace engine {
struct Picture;
}

namespace game {

/// The public information about a player, in the form in which the panels show it.
struct PlayerSummary {
  std::string Name;
  PlayerColor Color = PlayerColor::Invalid;
  /// The player's colour on the screen. In team play, that of his team.
  glm::vec4 Tint{1};
  /// The player's coins. In team play, the coins of the whole team follow in brackets: "7(12)".
  std::string Coins;
  bool IsInTeam = false;
  std::string Houses;
  std::string Cards;
  std::string Moves;
  /// The player's points, if the rules of this game make them public.
  std::optional<int32_t> Points;
  /// The personalities of the card that was played last. The Tribune before the first card.
  std::vector<PersonalityType> LastPlayed;
  /// The icon of the title Praefectus Magnus. Null if the player doesn't have the title.
  const engine::Picture* PraefectusTitle = nullptr;
  std::string_view PraefectusTitleKey;
  /// The symbol of the team, for people who can't tell the colours apart. Null if it isn't needed.
  const engine::Picture* TeamMark = nullptr;
};

PlayerSummary Summarise(const ReadableGame& model, int32_t playerId);

}  // namespace game
