/*
 * Ties each source of points to the functions that read it from a player's score, in one table
 * built at compile time. A row's function pointers are instances of small templates that take a
 * member of PlayerScoringData as their argument, so reading a source needs no switch. The same
 * rows are kept twice, in table order and sorted by type, and callers get views or pointers into
 * these constants.
 */
#include "game/rules/cards/PointSources.h"

#include <algorithm>
#include <array>
#include <functional>

#include "game/foundation/EnumNames.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/cards/ScoringData.h"
#include "game/rules/forum/ForumTileTable.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/ReadableGame.h"

namespace game {
namespace {

using Type = ScoringType;
using Scoring = PlayerScoringData;

bool always(const ReadableGame&) {
  return true;
}
bool withVenusDeck(const ReadableGame& model) {
  return model.GetRules().ruleVariantVenusDeck == RuleVariantVenusDeck::Enabled;
}
bool withTradingPosts(const ReadableGame& model) {
  return !model.GetSystem<TradingPostSystem>().GetAllTradingPosts().empty();
}

// Points may be a data member such as ForumTilePoints or a member function such as
// GetTolvarineCardScore; std::invoke handles both.
template <auto Points>
int32_t points(const Scoring& scoring) {
  return std::invoke(Points, scoring);
}
template <auto Record>
int32_t pointsOfGod(const Scoring& scoring) {
  return (scoring.*Record).GetTotalPoints();
}
// The pointer leads into the given scoring, so it's valid no longer than that object.
template <auto Record>
const ScoringDataBase* record(const Scoring& scoring) {
  return &(scoring.*Record);
}
template <auto Record>
constexpr PointSource god(Type type, bool (*isInGame)(const ReadableGame&) = always) {
  return {type, pointsOfGod<Record>, record<Record>, isInGame};
}

constexpr auto Table = std::to_array<PointSource>({
    {Type::Tolvarine, points<&Scoring::GetTolvarineCardScore>, nullptr, nullptr, LogicConsts::TolvarineCardPoints,
     "LKey_TolvarineScoring_Desc", "LKey_PlayerTriggeredEndGame"},
    {Type::ForumTiles, points<&Scoring::ForumTilePoints>, nullptr, nullptr, VictoriaPoints, "LKey_VictoriaScoring_Desc",
     "LKey_PlayerHasVictoriaForumTile"},
    {Type::TradingPost, points<&Scoring::TradingPostsPoints>, nullptr, withTradingPosts,
     TradingPostSystem::PointsForTradingPost, "LKey_TradingPostScoring_Desc"},
    god<&Scoring::VestaScoringData>(Type::Vesta),
    god<&Scoring::SaturnusScoringData>(Type::Saturnus),
    god<&Scoring::JupiterScoringData>(Type::Jupiter),
    god<&Scoring::MercuriusScoringData>(Type::Mercurius),
    god<&Scoring::MarsScoringData>(Type::Mars),
    god<&Scoring::MinervaScoringData>(Type::Minerva),
    god<&Scoring::VenusScoringData>(Type::Venus, withVenusDeck),
});

// Sorts a copy by the numeric value of ScoringType, so renumbering that enum changes the counting
// order.
constexpr auto TableAsCounted = [] {
  auto sources = Table;
  std::ranges::sort(sources, {}, &PointSource::Type);
  return sources;
}();

/// Every type needs a row, except Summary, which is the sum of all sources.
static_assert(std::ranges::all_of(MembersOf<Type>(),
                                  [](Type type) {
                                    // A count of exactly 1 rejects a doubled row as well as a
                                    // missing one. FindPointSource relies on this, as it stops at
                                    // the first match.
                                    return type == Type::Summary ||
                                           std::ranges::count(Table, type, &PointSource::Type) == 1;
                                  }),
              "A source of points has no row.");

}  // namespace

std::span<const PointSource> PointSources() {
  return Table;
}

std::span<const PointSource> PointSourcesAsCounted() {
  return TableAsCounted;
}

const PointSource* FindPointSource(Type type) {
  const auto source = std::ranges::find(Table, type, &PointSource::Type);
  // Table has static storage, so the pointer stays valid for the whole run.
  return source == Table.end() ? nullptr : &*source;
}

}  // namespace game
