#include "game/gameplay/log/history/TurnReader.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/PlaceNames.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/scoring/ScoringParts.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/goods/GoodsLists.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"

namespace game {

std::vector<LogRow> TurnReader::ReadTurn() {
  for (; index < actions.size(); ++index) {
    if (const Rule rule = ruleFor(current())) (this->*rule)(current());
  }
  return std::move(rows);
}

std::vector<LogRow> TurnReader::ReadFirstTile() {
  const Entity choice = current();
  if (has<SelectForumTileFromListA>(choice)) {
    const Entity tile = model.GetComponentData<SelectForumTileFromListA>(choice).SelectedTile;
    gainTile(choice, model.GetComponentData<ForumTile>(tile).ForumTileType);
  } else if (has<SelectForumTileTypeFromListA>(choice)) {
    gainTile(choice, model.GetComponentData<SelectForumTileTypeFromListA>(choice).SelectedForumTile);
  }
  return std::move(rows);
}

/// Returns the function that writes the line about an action. If several rows of the table below fit the action, the
/// first one is used.
TurnReader::Rule TurnReader::ruleFor(Entity action) const {
  struct Line {
    bool Applies;
    Rule Tell;
  };
  const Line lines[] = {
      {has<SelectPersonalityA>(action), &TurnReader::selectPersonality},
      {has<CardsReturnedToHandResult>(action), &TurnReader::returnCards},
      {has<BuyColonistA>(action), &TurnReader::buyColonist},
      {has<TriggerMoveColonistsE>(action), &TurnReader::moveColonists},
      {has<BuildHousesA>(action), &TurnReader::buildHouses},
      {has<GainCoinsE>(action), &TurnReader::gainCoins},
      {has<BuyA>(action) || has<BuyGoodFromForumTileA>(action), &TurnReader::buy},
      {has<SellA>(action), &TurnReader::sell},
      {has<PlayOtherPlayerDiscardedCardA>(action), &TurnReader::copyCard},
      {has<BuyCardsFromBankA>(action), &TurnReader::buyCards},
      {has<ProduceGoodInAllCitiesA>(action), &TurnReader::makeGoods},
      {has<TriggerProductionInAProvinceA>(action), &TurnReader::produce},
      {has<ChangePraefectusMagnusOwnerA>(action), &TurnReader::handTitleOver},
      {has<BuyStartingGoodsA>(action), &TurnReader::buyStartingGoods},
      {has<PlayForumTileA>(action), &TurnReader::playTile},
      {has<MoveBonusFoodToNextProvinceA>(action), &TurnReader::moveFoodMarker},
      {has<MoveColonistsToTradingPostsA>(action), &TurnReader::reachTradingPosts},
      {has<SelectFishMarketActionA>(action), &TurnReader::visitFishMarket},
      {has<SelectRomanCastleToGetGoodFromA>(action), &TurnReader::takeFromCastle},
      {has<SelectForumTileFromBankA>(action), &TurnReader::gainTileFromBank},
      {has<ExchangeGoodsA>(action), &TurnReader::exchange},
      {has<SelectProvinceToGainGoodA>(action), &TurnReader::gainFromProvince},
      {has<SelectCardToReturnA>(action), &TurnReader::returnCard},
  };
  for (const Line& line : lines) {
    if (line.Applies) return line.Tell;
  }
  return nullptr;
}

/// The name of the player who has made the action. Empty if the game itself has made it.
std::string TurnReader::playerOf(Entity action) const {
  return has<PlayerID>(action) ? nameOf(model.GetComponentData<PlayerID>(action).Value) : std::string();
}

std::string TurnReader::nameOf(int32_t playerId) const {
  const bool isPlayer = playerId != -1 && playerId != LogicConsts::ControllerActionPlayerID;
  return isPlayer ? scoring::NameInText(model, playerId) : std::string();
}

std::string TurnReader::placeName(Entity place) const {
  if (!has<Name>(place)) return {};
  return has<CityTypeComponent>(place) ? CityNameOf(model, place) : ProvinceNameOf(model, place);
}

std::string TurnReader::figure(Entity action, std::string_view name) const {
  const int32_t player = model.GetComponentData<PlayerID>(action).Value;
  const auto color = model.GetComponentData<ColorComponent>(model.GetPlayerEntityWithID(player)).Value;
  return FigureInText(name, color, IsTeamPlay(model));
}

std::vector<GoodTypeWithQuantity> TurnReader::goodsOf(Entity action) const {
  auto goods = GoodsIn<PayGoodsA>(model.World(), action);
  EnumsLogic::Add(goods, GoodsIn<GainGoodA>(model.World(), action));
  return goods;
}

PersonalityType TurnReader::personalityOf(Entity card) const {
  return model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(card);
}

LogRow& TurnReader::add(std::string_view key, const std::vector<std::string>& words) {
  return rows.emplace_back(Translate(key, words));
}

void TurnReader::addPersonality(std::string_view key, Entity action, PersonalityType personality,
                                const std::vector<std::string>& more) {
  std::vector<std::string> words{playerOf(action), PictureInText(SpritesManager::GetPersonalitySpriteName(personality)),
                                 LocalizationHelper::GetLocalizedPersonalityName(personality)};
  words.insert(words.end(), more.begin(), more.end());
  add(key, words);
}

void TurnReader::addTile(Entity action, ForumTileType tile) {
  add("LKey_Log_ForumTileInAction", {playerOf(action), LocalizationHelper::GetLocalizedForumTileName(tile)});
}

}  // namespace game
