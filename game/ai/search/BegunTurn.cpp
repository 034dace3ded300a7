#include "game/ai/search/BegunTurn.h"

#include <algorithm>

#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/State.h"

namespace game::ai {

BegunTurn::BegunTurn(const ReadableGame& gameModel, int32_t playerId, std::span<const ActionInfo> done)
    : isOpen(done.empty()) {
  for (const ActionInfo& action : done) {
    if (action.PlayerID != playerId) continue;
    // Before a card is played, only the fish market can be skipped.
    if (action.Skipped && card.empty() && !spot) spot = -1;
    action.ForEachAnswer([&](const engine::Record& answer) { read(gameModel, answer); });
  }
}

void BegunTurn::read(const ReadableGame& gameModel, const engine::Record& answer) {
  if (answer.Is<MoveTokenOnFishMarketA>()) {
    if (!spot) spot = answer.As<MoveTokenOnFishMarketA>().TargetIndex;
  } else if (answer.Is<SelectFishMarketActionA>()) {
    if (!counter) counter = answer.As<SelectFishMarketActionA>().SelectedActionIndex;
  } else if (answer.Is<SelectCardFromListA>() && card.empty()) {
    const Entity selected = answer.As<SelectCardFromListA>().SelectedCard;
    for (const auto personality : gameModel.GetSystem<PersonalitiesSystem>().GetPersonalities(selected)) {
      if (card.size() < card.capacity()) card.push_back(personality);
    }
  } else if (answer.Is<SelectPersonalityA>() && chosen.size() < chosen.capacity()) {
    chosen.push_back(answer.As<SelectPersonalityA>().SelectedPersonality);
  }
}

bool BegunTurn::Allows(const AIVertex& move) const {
  const AIBasicMoveInfo& info = move.moveInfo;
  if (!card.empty() && std::ranges::find(card, info.fromHandPersonality) == card.end()) return false;
  const std::array planned{info.fromHandPersonality, info.selectedPersona == PersonalityType::Magister
                                                         ? info.personaFromMagister
                                                         : info.selectedPersona};
  const size_t known = std::min(chosen.size(), planned.size());
  return std::equal(chosen.begin(), chosen.begin() + static_cast<ptrdiff_t>(known), planned.begin()) &&
         allowsMarket(move.FishmarketDetailedInfos);
}

bool BegunTurn::allowsMarket(const std::vector<AIFishmarketMoveInfo>& market) const {
  if (!spot) return true;
  if (*spot == -1 || market.empty()) return *spot == -1 && market.empty();
  return market.front().SpotIndex == *spot && (!counter || market.front().ActionIndex == *counter);
}

}  // namespace game::ai
