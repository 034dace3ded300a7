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

/// What everybody may know of a player, as the panels write it.
struct PlayerSummary {
  std::string Name;
  PlayerColor Color = PlayerColor::Invalid;
  /// That of his team in team play.
  glm::vec4 Tint{1};
  /// With those of the team in team play: "7 (12)".
  std::string Coins;
  bool IsInTeam = false;
  std::string Houses;
  std::string Cards;
  std::string Moves;
  /// In a game that shows the points while it runs.
  std::optional<int32_t> Points;
  /// Of the card that was played last; the Tribune before the first one.
  std::vector<PersonalityType> LastPlayed;
  /// The sign of the title; none for who does not have it.
  const engine::Picture* PraefectusTitle = nullptr;
  std::string_view PraefectusTitleKey;
  /// What it is good for.
  std::string_view PraefectusUseKey;
  /// The mark of the partners for who cannot tell the colours; none where it is not needed.
  const engine::Picture* TeamMark = nullptr;
};

PlayerSummary Summarise(const ReadableGame& model, int32_t playerId);

}  // namespace game
