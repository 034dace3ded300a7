#pragma once

#include <optional>

#include "game/gameplay/scoring/ScoringParts.h"
#include "game/rules/model/Entity.h"
#include "game/windows/input/ActionType.h"

namespace game {

constexpr float ItemGap = 14;
/// The height of the description of an item, in units of the canvas.
constexpr float DescriptionHeight = 84;

/// A list of what a player has, cards for example, with a description of the selected item. In the column beside it,
/// the user selects the player.
class PlayersInformation : public engine::Element {
public:
  engine::Ref<engine::Node> Players, Items;
  engine::Ref<engine::ToggleGroup> ChosenPlayer, ChosenItem;
  engine::Ref<TextWithIcon_Core> Description;

  void Setup(const ReadableGame& model);
  /// Shows this player, and hides the column in which others can be selected.
  void ShowOnly(const ReadableGame& model, int32_t playerId);

protected:
  void OnCreated() override;
  void OnEnabled() override;

  /// The player's items, in the order in which they are shown.
  virtual std::vector<Entity> itemsOf(const ReadableGame& model, int32_t playerId) const = 0;
  virtual void list(const ReadableGame& model, int32_t playerId) = 0;
  /// The text key of the hint that is shown while no item is selected.
  virtual std::string_view invitation() const = 0;

  /// Adds an empty item that can be selected.
  engine::Node& addItem(const glm::vec2& size, std::string description);

private:
  void addPlayers(const ReadableGame& model);
  void select(int32_t playerId);
  void show(const ReadableGame& model);
  /// Shows the description of an item. If it's empty, shows the hint to select one.
  void tellOf(const std::string& item);
  engine::Routine stepTo(NavigationDirection direction);

  std::vector<int32_t> players;
  /// The items in the list. nullopt if the list has to be built again.
  std::optional<std::vector<Entity>> shown;
  int32_t currentPlayerSelected = -1;
  engine::RoutineHandle rightStickDelay;
};

/// Builds the parts of the element.
void FurnishPlayersInformation(PlayersInformation& information);

}  // namespace game
