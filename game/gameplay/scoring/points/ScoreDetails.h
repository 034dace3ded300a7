#pragma once

#include <string>
#include <vector>

#include "game/rules/cards/ScoringData.h"

namespace engine {
struct Picture;
}

namespace game {

class ReadableGame;

/// One number of those that make up the points.
struct ScoreDetail {
  const engine::Picture* Icon = nullptr;
  int32_t Value = 0;
};

/// The card of the end of the game, and the forum tile Victoria.
constexpr bool IsForOnePlayer(ScoringType source) {
  return source == ScoringType::Tolvarine || source == ScoringType::ForumTiles;
}
/// Whether anybody can have points from it in this game. The sources for one player count when somebody has them.
bool IsInGame(const ReadableGame& model, ScoringType source);
/// What that god counts of a player: coins, cities, provinces, goods or colonists.
int32_t CountedBy(ScoringType god, const PlayerScoringData& scoring);
std::vector<ScoreDetail> DetailsOf(const ReadableGame& model, ScoringType source, const PlayerScoringData& scoring);
/// How it gives points, in a sentence. Each good of Minerva has its own.
std::string DescriptionOf(const ReadableGame& model, ScoringType source, GoodType good = GoodType::NONE);
/// How often the source gives what it counts; 0 where that says nothing.
int32_t MultiplierOf(ScoringType source, const PlayerScoringData& scoring);

}  // namespace game
