#include "game/catalogue/maps/RulesModulesDataHelper.h"

namespace game {

std::vector<Modules> RulesModulesDataHelper::GetModulesForDlc(TolvarineDLC name) {
  using enum Modules;
  switch (name) {
    case TolvarineDLC::BaseGame:
      return {ShowOpponentsCards, LiveVictoryPoints, AlternativeStart};
    case TolvarineDLC::Brindel:
      return {ForumTabelum, SaltGood, ExtraForumTiles};
    case TolvarineDLC::Venus:
      return {TeamPlay, VenusDeck};
    case TolvarineDLC::FishMarket:
      return {FishMarket, AlternativeBankCosts, FishMarketCaostal, FishMarketMountainside};
    default:
      return {};
  }
}

}  // namespace game
