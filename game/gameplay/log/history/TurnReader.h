#pragma once

#include "game/gameplay/log/history/LogRow.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

/// Writes the log's lines about a turn. It goes through the actions of the turn, and for each kind of action one
/// function writes the line. This function also reads the payments and gains that follow, because they belong to the
/// same line. Other payments and gains get a line of their own, or none.
class TurnReader {
public:
  TurnReader(const ReadableGame& model, std::vector<Entity> actions) : model(model), actions(std::move(actions)) {}

  std::vector<LogRow> ReadTurn();
  /// Writes the lines about the forum tile that a player has chosen before the first turn.
  std::vector<LogRow> ReadFirstTile();

private:
  using Rule = void (TurnReader::*)(Entity action);
  /// The function that writes the line about an action. Null if there is no line for this kind of action.
  Rule ruleFor(Entity action) const;

  // The actions of the turn. If there is no action at a position, `at` returns the null entity, which has no
  // components.
  Entity at(size_t position) const { return position < actions.size() ? actions[position] : Entity(); }
  Entity current() const { return at(index); }
  Entity next() const { return at(index + 1); }
  template <typename... T>
  bool has(Entity action) const {
    return (model.HasComponent<T>(action) && ...);
  }
  /// Goes on to the next action and returns true, if that action has all these components. Otherwise only returns
  /// false.
  template <typename... T>
  bool take() {
    const bool follows = has<T...>(next());
    if (follows) ++index;
    return follows;
  }

  // Functions that return names and pictures for the lines.
  std::string playerOf(Entity action) const;
  std::string nameOf(int32_t playerId) const;
  std::string placeName(Entity place) const;
  /// The rich-text tag for a small picture in the colour of the acting player.
  std::string figure(Entity action, std::string_view name) const;
  std::vector<GoodTypeWithQuantity> goodsOf(Entity action) const;
  PersonalityType personalityOf(Entity card) const;

  // Functions that add lines.
  /// Adds a line with the text of this key, in which `words` fill the gaps.
  LogRow& add(std::string_view key, const std::vector<std::string>& words);
  /// Adds a line about a card, like "Marcus plays the Architect". The text must have gaps for the player, the picture
  /// and the name of the personality.
  void addPersonality(std::string_view key, Entity action, PersonalityType personality,
                      const std::vector<std::string>& more = {});
  /// Adds a line about a forum tile that has changed the action.
  void addTile(Entity action, ForumTileType tile);

  // Lines about cards.
  void selectPersonality(Entity action);
  void returnCards(Entity action);
  void buyColonist(Entity action);
  void moveColonists(Entity action);
  void buildHouses(Entity action);
  void gainCoins(Entity action);
  void buy(Entity action);
  void sell(Entity action);
  void tellFreeTrades(Entity action);
  void copyCard(Entity action);
  void buyCards(Entity action);
  void makeGoods(Entity action);
  void produce(Entity action);
  void tellProduction(Entity gain, Entity province, int32_t prefect, std::vector<LogRow>& others);
  bool sellInstead(Entity choice);

  // Lines about forum tiles.
  void gainTile(Entity action, ForumTileType tile);
  void gainTileFromBank(Entity action);
  void playTile(Entity action);
  void gainGoods(Entity action);
  void exchange(Entity action);
  void gainFromProvince(Entity action);
  void returnCard(Entity action);

  // Lines about everything else.
  void handTitleOver(Entity action);
  void buyStartingGoods(Entity action);
  void moveFoodMarker(Entity action);
  void reachTradingPosts(Entity action);
  void visitFishMarket(Entity action);
  void takeFromCastle(Entity action);
  /// The entity whose tag of the type Tag the action has added or removed; `how` tells which of the two. Null if there
  /// is none.
  template <typename Tag>
  Entity changedBy(Entity action, ComponentModificationType how) const;

  const ReadableGame& model;
  const std::vector<Entity> actions;
  size_t index = 0;
  std::vector<LogRow> rows;
};

}  // namespace game
