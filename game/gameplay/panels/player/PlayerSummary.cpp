#include "game/gameplay/panels/player/PlayerSummary.h"

#include <fmt/format.h>

#include "game/catalogue/SpritesManager.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

namespace {

constexpr int32_t AllHouses = 15;

std::string coinsOf(const ReadableGame& model, int32_t playerId) {
  const auto own = model.GetComponentData<Coins>(model.GetPlayerEntityWithID(playerId)).Value;
  const int32_t partner = model.GetSystem<PlayersSystem>().GetPartnersId(playerId);
  if (partner < 0) return std::to_string(own);
  const auto partners = model.GetComponentData<Coins>(model.GetPlayerEntityWithID(partner)).Value;
  return fmt::format("{}({})", own, own + partners);
}

std::vector<PersonalityType> lastPlayedOf(const ReadableGame& model, int32_t playerId) {
  auto personalities = model.GetSystem<PersonalitiesSystem>().GetPersonalities(model.GetLastPlayedCard(playerId));
  if (personalities.empty()) personalities.push_back(PersonalityType::Tribune);
  return personalities;
}

}  // namespace

PlayerSummary Summarise(const ReadableGame& model, int32_t playerId) {
  const auto& players = model.GetSystem<PlayersSystem>();
  const auto cards = model.GetSystem<PlayerCardsSystem>().GetPlayersCardsCount(playerId);
  const auto houses = model.GetSystem<CitiesSystem>().GetAllCitiesWithHouseOfPlayer(playerId).size();
  PlayerSummary summary;
  summary.Name = model.GetComponentData<Name>(model.GetPlayerEntityWithID(playerId)).Value.String();
  summary.Color = players.GetPlayerColor(playerId);
  summary.Tint = TintOf(model, summary.Color);
  summary.Coins = coinsOf(model, playerId);
  summary.IsInTeam = players.GetPartnersId(playerId) >= 0;
  summary.Houses = fmt::format("{}/{}", houses, AllHouses);
  summary.Cards = fmt::format("{}/{}", cards.InHand, cards.Total);
  summary.Moves = std::to_string(players.GetMaximumPossibleMoveRange(playerId));
  if (model.GetRules().ruleVariantLiveVictoryPoints == RuleVariantLiveVictoryPoints::Enabled) {
    if (const auto* scoring = model.GetSystem<ScoringSystem>().GetScoring(playerId)) {
      summary.Points = scoring->GetToalScore();
    }
  }
  summary.LastPlayed = lastPlayedOf(model, playerId);
  if (model.GetPlayerIdWithPreafectusMagnusTag() == playerId) {
    const auto fishMarket = model.GetRules().ruleVariantFishMarket;
    summary.PraefectusTitle = SpritesManager::GetPraefectusIcon(fishMarket);
    summary.PraefectusTitleKey = EnumsLogic::IsAnyFishMarketEnabled(fishMarket) ? "LKey_PrefectusMagnus Paragraph 02"
                                                                                : "LKey_PrefectusMagnus Category";
  }
  if (IsTeamPlay(model) && GlobalPrefs_core::Instance().ColorblindModeOn.Get()) {
    summary.TeamMark = SpritesManager::GetTeamIcon(summary.Color);
  }
  return summary;
}

}  // namespace game
