/*
 * Builds the lines of the scoring tables and of the final ranking from the scores that
 * ScoringSystem has already sorted. rank() groups the players into sides, adds up their points for
 * one source, sorts the sides and numbers them; RankSides returns that as it is, while SidesOf may
 * then reorder the lines. Tie-breaks rest on the incoming order, which the stable sort preserves.
 */
#include "game/rules/cards/ScoredSide.h"

#include <algorithm>
#include <array>

#include "game/rules/cards/PointSources.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

namespace {

constexpr size_t MostTeams = 3;

std::vector<ScoredSide> playersAlone(const std::vector<PlayerScoringData>& scoring) {
  std::vector<ScoredSide> sides;
  for (const auto& player : scoring) sides.push_back({{player}});
  return sides;
}

/// The teams with their players, in the order of the teams' colours.
std::vector<ScoredSide> teams(const ReadableGame& model, const std::vector<PlayerScoringData>& scoring) {
  std::array<ScoredSide, MostTeams> byColor;
  for (const auto& player : scoring) {
    const auto color = model.GetSystem<PlayersSystem>().GetPlayerColor(player.PlayerID);
    const auto team = static_cast<size_t>(EnumsLogic::ToIndex(EnumsLogic::ToGroupColor(color)));
    // Players whose group colour has an index outside 0 to 2 are left out; a negative index
    // becomes a huge size_t and fails this test too.
    if (team < MostTeams) byColor[team].Players.push_back(player);
  }
  std::vector<ScoredSide> sides(byColor.begin(), byColor.end());
  std::erase_if(sides, [](const ScoredSide& side) { return side.Players.empty(); });
  return sides;
}

void numberPlaces(std::vector<ScoredSide>& sides, bool areShared) {
  // The sides arrive sorted from the best on, so 0 points in front means that no side has more,
  // and the places stay at 0.
  if (areShared && !sides.empty() && sides.front().Points == 0) return;
  const ScoredSide* before = nullptr;
  for (auto& side : sides) {
    // Shared places leave no gap: 9, 9 and 5 points give places 1, 1 and 2, or 1, 2 and 3 without
    // sharing.
    const bool isEqual = areShared && before && before->Points == side.Points;
    side.Place = (before ? before->Place : 0) + (isEqual ? 0 : 1);
    before = &side;
  }
}

std::vector<ScoredSide> rank(const ReadableGame& model, ScoringType source, bool inTeams) {
  const auto& scoring = model.GetSystem<ScoringSystem>().GetScoring();
  auto sides = inTeams ? teams(model, scoring) : playersAlone(scoring);
  for (auto& side : sides) side.Points = PointsOf(side, source);
  std::ranges::stable_sort(sides, std::greater(), &ScoredSide::Points);
  numberPlaces(sides, source != ScoringType::Summary);
  return sides;
}

}  // namespace

bool ScoredSide::Has(int32_t playerId) const {
  return std::ranges::find(Players, playerId, &PlayerScoringData::PlayerID) != Players.end();
}

int32_t PointsOf(const PlayerScoringData& scoring, ScoringType source) {
  const auto* found = FindPointSource(source);
  // A type without a row, Summary among them, yields the total score.
  return found ? found->PointsOf(scoring) : scoring.GetToalScore();
}

int32_t PointsOf(const ScoredSide& side, ScoringType source) {
  int32_t points = 0;
  for (const auto& player : side.Players) points += PointsOf(player, source);
  return points;
}

std::vector<ScoredSide> RankSides(const ReadableGame& model) {
  return rank(model, ScoringType::Summary, model.GetRules().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled);
}

std::vector<ScoredSide> SidesOf(const ReadableGame& model, ScoringType source, SwitchSortType order, int32_t viewer) {
  const bool inTeams = order == SwitchSortType::TeamPoints || order == SwitchSortType::Teams;
  auto sides = rank(model, source, inTeams);
  if (order == SwitchSortType::Players) {
    // The order Players doesn't group by team, so a side holds exactly one player here. Places
    // were numbered before and move along with their sides.
    std::ranges::sort(sides, {}, [](const ScoredSide& side) { return side.Players.front().PlayerID; });
  }
  if (order == SwitchSortType::Players || order == SwitchSortType::Teams) {
    std::ranges::stable_partition(sides, [&](const ScoredSide& side) { return side.Has(viewer); });
  }
  return sides;
}

}  // namespace game
