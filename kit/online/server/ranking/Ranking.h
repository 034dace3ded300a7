#pragma once

#include "kit/online/records/RankingMessages.h"
#include "kit/online/server/MatchOffice.h"
#include "kit/online/server/ranking/RankingTable.h"

namespace game::online::systems {

/// Answers requests for leaderboards: those of the seasons, and that of all seasons.
class Ranking {
public:
  explicit Ranking(const MatchOffice& office);

  void Answer(Caller& caller, const GetRanking& request, Reply<RankingPage> reply);
  void Answer(Caller& caller, const GetRankingAround& request, Reply<RankingPage> reply);

private:
  void addProcedures();
  void addCollections(Collections& collections);
  /// Passes a place to the handler: the one that is `count` records above `place`, or the top if there are fewer
  /// records.
  void findAbove(const std::string& board, const RankingPlace& place, int64_t count,
                 std::function<void(const RankingPlace&)> handler);

  Office office;
};

}  // namespace game::online::systems
