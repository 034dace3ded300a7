#include "game/rules/model/SavedWorld.h"

#include <algorithm>
#include <cstring>

#include "engine/world/World.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"

namespace game {
namespace {

constexpr int32_t LargestNumber = 1'000'000;

bool hasCommonNumbers(const engine::Record& record) {
  return std::ranges::all_of(engine::ComponentTypes::Info(record.Type()).Fields, [&](engine::Field field) {
    if (field.Kind != engine::FieldKind::Integer) return true;
    int32_t number;
    std::memcpy(&number, static_cast<const std::byte*>(record.Data()) + field.Offset, sizeof(number));
    return number >= -LargestNumber && number <= LargestNumber;
  });
}

/// The rules have judged what players answered, and any number is good for a seed.
bool mayHoldAnyNumber(engine::ComponentType type) {
  return IsComponentAnswer(type) || IsBufferAnswer(type) || type == engine::ComponentTypes::Of<RandomizerValues>();
}

bool hasCommonNumbers(const engine::World& saved) {
  return std::ranges::all_of(engine::ComponentTypes::All(), [&](engine::ComponentType type) {
    if (mayHoldAnyNumber(type)) return true;
    const bool isBuffer = engine::ComponentTypes::Info(type).Shape == engine::ComponentShape::Buffer;
    engine::Filter withType;
    withType.All.Set(type);
    return std::ranges::all_of(saved.Entities(withType), [&](Entity entity) {
      if (!isBuffer) return hasCommonNumbers(saved.GetRecord(entity, type));
      return std::ranges::all_of(saved.GetBufferRecords(entity, type),
                                 [](const engine::Record& element) { return hasCommonNumbers(element); });
    });
  });
}

/// Players are made in the order of their ids, and each has a place of his own in the turn order.
bool hasSeats(const engine::World& saved) {
  const auto players = saved.Entities(engine::With<PlayerID, Order>());
  const auto count = static_cast<int32_t>(players.size());
  std::vector<int32_t> order;
  for (int32_t id = 0; id < count; ++id) {
    if (saved.Get<PlayerID>(players[id]).Value != id) return false;
    order.push_back(saved.Get<Order>(players[id]).Value);
  }
  std::ranges::sort(order);
  for (int32_t place = 0; place < count; ++place) {
    if (order[place] != place) return false;
  }
  return count >= LogicConsts::MinPlayersNumber && count <= LogicConsts::MaxPlayersNumber;
}

bool hasKnownPersonalities(const engine::World& saved) {
  return std::ranges::all_of(saved.Entities(engine::With<Personality>()), [&](Entity card) {
    return std::ranges::all_of(saved.GetBuffer<Personality>(card), [](Personality personality) {
      return personality.PersonalityType >= PersonalityType::NoType &&
             personality.PersonalityType <= PersonalityType::Zerevod;
    });
  });
}

}  // namespace

bool IsWorldOfAGame(const engine::World& saved) {
  return hasCommonNumbers(saved) && hasSeats(saved) && hasKnownPersonalities(saved);
}

}  // namespace game
