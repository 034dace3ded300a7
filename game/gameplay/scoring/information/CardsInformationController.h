#pragma once

#include "game/gameplay/scoring/information/PlayersInformation.h"
#include "game/rules/model/CardTypes.h"

namespace game {

class CardView;

/// The cards in a player's hand, and those that he has played.
class CardsInformationController : public PlayersInformation {
protected:
  void OnEnabled() override;
  std::vector<Entity> itemsOf(const ReadableGame& model, int32_t playerId) const override;
  void list(const ReadableGame& model, int32_t playerId) override;
  std::string_view invitation() const override { return "LKey_DiplomatSelectCardForDetails"; }

private:
  void listGroup(const ReadableGame& model, CardsGroup group, const std::vector<Entity>& entities);
  /// Scales the cards to the free space.
  void fit();

  std::vector<engine::Ref<CardView>> cards;
  size_t mostInRow = 0;
};

}  // namespace game
