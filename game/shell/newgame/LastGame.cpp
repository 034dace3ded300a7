#include "game/shell/newgame/LastGame.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/foundation/GlobalPrefsExtensions.h"

namespace game {

namespace {

constexpr PlayerColor FirstColors[] = {PlayerColor::Red, PlayerColor::Yellow, PlayerColor::Green, PlayerColor::Orange};

}  // namespace

RulesDataContainer RulesOfLastGame() {
  RulesDataContainer rules;
  rules.SetupFromHashedValue(GlobalPrefsExtensions::Instance().LastRulesData.Get());
  if (!rules.IsValid()) rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  return rules;
}

std::vector<NewPlayerData_core> DefaultSeats(bool teamPlay) {
  const size_t people = teamPlay ? 2 : 1;
  const size_t count = teamPlay ? 4 : 3;
  std::vector<NewPlayerData_core> seats;
  for (size_t index = 0; index < count; ++index) {
    seats.push_back(SeatOf(FirstColors[index], index < people ? PlayerType::Human : PlayerType::AIEasy));
  }
  return seats;
}

NewPlayerData_core SeatOf(PlayerColor color, PlayerType type) {
  return {LocalizationHelper::GetLocalizedPlayerName(color), type, color};
}

}  // namespace game
