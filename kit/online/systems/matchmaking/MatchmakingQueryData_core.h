#pragma once

#include <map>
#include <string>

#include "kit/online/records/RoomState.h"

namespace game::online::systems {

enum class QueryOperatorType : int32_t { Invalid, Should, Must, MustNot };
enum class QueryNumericOperatorType : int32_t { Invalid, GreaterThan, GreaterThanOrEqual, LessThan, LessThanOrEqual };

/// The conditions of a user who searches for a match, and his own properties, with which the conditions of other users
/// are compared. A game derives its own class from this one, and adds its own conditions.
class MatchmakingQueryData_core {
public:
  MatchmakingQueryData_core() = default;
  MatchmakingQueryData_core(MatchType_core matchType, int32_t minPlayers, int32_t maxPlayers, int32_t playerElo = -1,
                            int32_t minEloRating = 0, int32_t maxEloRating = 0)
      : MatchType(matchType),
        MinPlayers(minPlayers),
        MaxPlayers(maxPlayers),
        MinEloRating(minEloRating),
        MaxEloRating(maxEloRating),
        PlayerElo(playerElo) {}
  virtual ~MatchmakingQueryData_core() = default;

  MatchType_core MatchType = MatchType_core::Invalid;
  int32_t MinPlayers = 0;
  int32_t MaxPlayers = 0;
  // The allowed Elo ratings of the other players, in ranked matches.
  int32_t MinEloRating = 0;
  int32_t MaxEloRating = 0;
  /// The user's own Elo rating; -1 if he has none.
  int32_t PlayerElo = -1;

  std::string ToQuery() const;
  static std::string GetQueryProperty(const std::string& propertyName, const std::string& propertyValue,
                                      QueryOperatorType queryOperatorType,
                                      QueryNumericOperatorType numericOperatorType);
  /// Reads the game's part of a query. The other parts aren't read.
  void FromQuery(const std::string& query) { FromCustomQuery(query); }
  std::map<std::string, std::string> ToStringProperties() const { return GetCustomStringProperties(); }
  std::map<std::string, double> ToNumericProperties() const;
  void FromProperties(const std::map<std::string, std::string>& properties);
  bool IsValid() const { return IsBaseDataValid() && IsBaseCustomDataValid(); }
  bool IsBaseDataValid() const;

protected:
  virtual bool IsBaseCustomDataValid() const = 0;
  virtual std::map<std::string, std::string> GetCustomStringProperties() const = 0;
  virtual std::map<std::string, double> GetCustomNumericProperties() const = 0;
  virtual void FromCustomProperties(const std::map<std::string, std::string>& properties) = 0;
  virtual std::string ToCustomQuery() const = 0;
  virtual void FromCustomQuery(const std::string& query) = 0;
};

}  // namespace game::online::systems
