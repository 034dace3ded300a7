#pragma once

#include "game/gameplay/scoring/ScoringParts.h"
#include "game/rules/model/Entity.h"
#include "game/windows/input/ActionType.h"

namespace game {

constexpr float ItemGap = 14;
/// Of what is told of an item.
constexpr float DescriptionHeight = 84;

/// What a player has, in a row, with a word on whatever is chosen there. The players stand beside it.
class PlayersInformation : public engine::Element {
public:
  engine::Ref<engine::Node> Players, Items;
  engine::Ref<engine::ToggleGroup> ChosenPlayer, ChosenItem;
  engine::Ref<TextWithIcon_Core> Description;

  void Setup(const ReadableGame& model);
  /// Nobody else can be chosen.
  void ShowOnly(const ReadableGame& model, int32_t playerId);

protected:
  void OnCreated() override;
  void OnEnabled() override;

  /// In the order in which they are shown.
  virtual std::vector<Entity> itemsOf(const ReadableGame& model, int32_t playerId) const = 0;
  virtual void list(const ReadableGame& model, int32_t playerId) = 0;
  /// What is told while nothing is chosen.
  virtual std::string_view invitation() const = 0;

  /// A place for something that can be chosen.
  engine::Node& addItem(const glm::vec2& size, std::string description);

private:
  void addPlayers(const ReadableGame& model);
  void select(int32_t playerId);
  void show(const ReadableGame& model);
  /// Without an item, the player is invited to choose one.
  void tellOf(const std::string& item);
  engine::Routine stepTo(NavigationDirection direction);

  std::vector<int32_t> players;
  std::vector<Entity> shown;
  int32_t currentPlayerSelected = -1;
  engine::RoutineHandle rightStickDelay;
};

/// Fills in the parts.
void FurnishPlayersInformation(PlayersInformation& information);

}  // namespace game
