#pragma once

#include <string>
#include <vector>

#include "game/rules/cards/ScoringData.h"

namespace engine {
struct Picture;
}

namespace game {

class ReadableGame;
struct PointSource;

/// One number of those that make up the points.
struct ScoreDetail {
  const engine::Picture* Icon = nullptr;
  int32_t Value = 0;
};

/// As the card of the end of the game, or the forum tile Victoria.
bool IsForOnePlayer(ScoringType source);
/// Whether anybody can have points from it in this game.
bool IsInGame(const ReadableGame& model, const PointSource& source);
std::vector<ScoreDetail> DetailsOf(const ReadableGame& model, ScoringType source, const PlayerScoringData& scoring);
/// How it gives points, in a sentence. Each good of Minerva has its own.
std::string DescriptionOf(const ReadableGame& model, ScoringType source, GoodType good = GoodType::NONE);
/// How often the source gives what it counts; 0 where that says nothing.
int32_t MultiplierOf(ScoringType source, const PlayerScoringData& scoring);

}  // namespace game
