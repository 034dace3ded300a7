#pragma once

#include "game/online/server/Office.h"
#include "game/online/server/ranking/RankingTable.h"

namespace game::online {

/// The rankings of the seasons, and that of all seasons.
class Ranking {
public:
  explicit Ranking(Office office);

  void Answer(Caller& caller, const GetRanking& request, Reply<RankingPage> reply);
  void Answer(Caller& caller, const GetRankingAround& request, Reply<RankingPage> reply);

private:
  void addProcedures();
  void addCollections();
  /// What stands so many records above this place; the top where there are fewer.
  void findAbove(const std::string& board, const RankingPlace& place, int64_t count,
                 std::function<void(const RankingPlace&)> handler);

  Office office;
};

}  // namespace game::online
