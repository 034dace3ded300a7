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

/// One of the numbers from which the points of one source are calculated, with its icon.
struct ScoreDetail {
  const engine::Picture* Icon = nullptr;
  int32_t Value = 0;
};

/// Whether only one player can have points from this source, for example from the card for the end of the game or the
/// forum tile Victoria.
bool IsForOnePlayer(ScoringType source);
/// Whether players can get points from this source in this game.
bool IsInGame(const ReadableGame& model, const PointSource& source);
std::vector<ScoreDetail> DetailsOf(const ReadableGame& model, ScoringType source, const PlayerScoringData& scoring);
/// The text that explains how a source gives points. For Minerva, each good has its own text.
std::string DescriptionOf(const ReadableGame& model, ScoringType source, GoodType good = GoodType::NONE);
/// Whether the player has a house in a city that produces salt, which the text LKey_Minerva_Salt is about.
bool HasHouseForSalt(const ReadableGame& model, int32_t playerId);
/// How many points the source gives for each thing that it counts. 0 if there is no such number.
int32_t MultiplierOf(ScoringType source, const PlayerScoringData& scoring);

}  // namespace game
