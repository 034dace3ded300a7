#include "kit/online/systems/matchmaking/MatchmakingQueryData_core.h"

#include <fmt/format.h>

#include <charconv>

#include "game/foundation/DebugLogger_core.h"

namespace game::online::systems {

namespace {

constexpr const char* matchTypePropertyKey = "roomType";
constexpr const char* queryEloPropertyKey = "elo";

std::string_view textOf(QueryOperatorType type) {
  if (type == QueryOperatorType::Must) return "+";
  return type == QueryOperatorType::MustNot ? "-" : "";
}

std::string_view textOf(QueryNumericOperatorType type) {
  constexpr std::string_view Texts[] = {"", ">", ">=", "<", "<="};
  return Texts[static_cast<size_t>(type)];
}

}  // namespace

std::string MatchmakingQueryData_core::GetQueryProperty(const std::string& propertyName,
                                                        const std::string& propertyValue,
                                                        QueryOperatorType queryOperatorType,
                                                        QueryNumericOperatorType numericOperatorType) {
  if (queryOperatorType == QueryOperatorType::Invalid || propertyName.empty() || propertyValue.empty()) return {};
  return fmt::format("{}properties.{}:{}{} ", textOf(queryOperatorType), propertyName, textOf(numericOperatorType),
                     propertyValue);
}

std::string MatchmakingQueryData_core::ToQuery() const {
  const auto must = [](const char* name, int32_t value, QueryNumericOperatorType comparison) {
    return GetQueryProperty(name, std::to_string(value), QueryOperatorType::Must, comparison);
  };
  auto query = must(matchTypePropertyKey, static_cast<int32_t>(MatchType), QueryNumericOperatorType::Invalid);
  if (MatchType == MatchType_core::Ranked) {
    query += must(queryEloPropertyKey, MinEloRating, QueryNumericOperatorType::GreaterThanOrEqual);
    query += must(queryEloPropertyKey, MaxEloRating, QueryNumericOperatorType::LessThanOrEqual);
  }
  return query + ToCustomQuery();
}

std::map<std::string, double> MatchmakingQueryData_core::ToNumericProperties() const {
  std::map<std::string, double> properties = {
      {matchTypePropertyKey, static_cast<int32_t>(MatchType)}, {"minPlayers", MinPlayers}, {"maxPlayers", MaxPlayers}};
  if (MatchType == MatchType_core::Ranked) {
    properties["minEloRating"] = MinEloRating;
    properties["maxEloRating"] = MaxEloRating;
  }
  if (PlayerElo == -1) {
    DebugLogger_core::LogError(fmt::format("Player's elo with value of {}!", PlayerElo));
  } else {
    properties[queryEloPropertyKey] = PlayerElo;
  }
  properties.merge(GetCustomNumericProperties());
  return properties;
}

void MatchmakingQueryData_core::FromProperties(const std::map<std::string, std::string>& properties) {
  FromCustomProperties(properties);
  auto matchType = static_cast<int32_t>(MatchType);
  const std::pair<const char*, int32_t*> fields[] = {
      {matchTypePropertyKey, &matchType}, {"minPlayers", &MinPlayers},     {"maxPlayers", &MaxPlayers},
      {queryEloPropertyKey, &PlayerElo},  {"minEloRating", &MinEloRating}, {"maxEloRating", &MaxEloRating},
  };
  for (const auto& [name, field] : fields) {
    const auto property = properties.find(name);
    if (property == properties.end()) continue;
    const auto& text = property->second;
    int32_t number = 0;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), number);
    if (read.ec == std::errc() && read.ptr == text.data() + text.size()) {
      *field = number;
    } else {
      DebugLogger_core::LogError(fmt::format("Failed to parse {} from matchmaking query properties", name));
    }
  }
  MatchType = static_cast<MatchType_core>(matchType);
}

bool MatchmakingQueryData_core::IsBaseDataValid() const {
  const bool isKnownType =
      MatchType == MatchType_core::Normal || (MatchType == MatchType_core::Ranked && PlayerElo != -1);
  return MinPlayers > 0 && MaxPlayers >= MinPlayers && isKnownType;
}

}  // namespace game::online::systems
