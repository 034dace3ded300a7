#include "game/gameplay/scoring/information/CardsInformationController.h"

#include <algorithm>

#include "engine/interface/ScrollView.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/gameplay/cards/slot/CardDescription.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/SmallScreen.h"

namespace game {

namespace {

/// The size of a caption. It is so wide that it takes a whole row.
constexpr glm::vec2 CaptionSize{2000, 28};
// Scales of the cards.
constexpr float PhoneScale = 0.6f;
constexpr float LeastScale = 0.67f;
constexpr float LargestScale = 0.94f;

/// Sorts cards by their first personality, so that equal ones are side by side.
std::vector<Entity> sorted(const ReadableGame& model, std::vector<Entity> cards) {
  const auto& personalities = model.GetSystem<PersonalitiesSystem>();
  std::ranges::stable_sort(cards, {}, [&](Entity card) { return personalities.GetFirstPersonality(card); });
  return cards;
}

/// The scale at which `inRow` cards fit into a row, and two rows with their captions into `room`.
float scaleFor(const glm::vec2& room, size_t inRow) {
  const float width = (room.x + ItemGap) / static_cast<float>(std::max(inRow, size_t{1})) - ItemGap;
  const glm::vec2 card(width, room.y / 2 - CaptionSize.y - 2 * ItemGap);
  return std::clamp(std::min(card.x / CardSize.x, card.y / CardSize.y), LeastScale, LargestScale);
}

}  // namespace

void CardsInformationController::OnEnabled() {
  PlayersInformation::OnEnabled();
  // The window gets its size after it has opened.
  ListenWhileEnabled(GetScene().During(engine::Phase::LateUpdates), &CardsInformationController::fit);
}

std::vector<Entity> CardsInformationController::itemsOf(const ReadableGame& model, int32_t playerId) const {
  auto cards = model.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(playerId);
  // Separates the hand from the played cards, so that the list also changes when a card only moves from one to the
  // other.
  cards.emplace_back();
  const auto played = model.GetSystem<PlayerCardsSystem>().GetDiscardedPlayersCards(playerId);
  cards.insert(cards.end(), played.begin(), played.end());
  return cards;
}

void CardsInformationController::list(const ReadableGame& model, int32_t playerId) {
  cards.clear();
  const auto& system = model.GetSystem<PlayerCardsSystem>();
  const auto inHand = system.GetPlayersCardsInHand(playerId);
  const auto played = system.GetDiscardedPlayersCards(playerId);
  listGroup(model, CardsGroup::OnHand, inHand);
  listGroup(model, CardsGroup::Played, played);
  mostInRow = std::max(inHand.size(), played.size());
  fit();
}

void CardsInformationController::fit() {
  // Always leaves room for the description of a card, so that the cards keep their size when it appears.
  const glm::vec2 room(Items->FindAbove<engine::ScrollView>()->GetRectangle().Width(),
                       GetRectangle().Height() - DescriptionHeight);
  const float scale = IsOnSmallScreen(GetNode()) ? PhoneScale : scaleFor(room, mostInRow);
  for (const auto& card : cards) {
    card->GetTransform().SetLocalScale(glm::vec3(scale));
    look::SetSize(*card->GetNode().Parent(), CardSize.x * scale, CardSize.y * scale);
  }
}

void CardsInformationController::listGroup(const ReadableGame& model, CardsGroup group,
                                           const std::vector<Entity>& entities) {
  if (entities.empty()) return;
  auto& caption = look::AddText(*Items, "Group", "", look::SmallTextSize);
  caption.SetColor(look::FadedInk);
  look::SetLargestSize(caption.GetNode(), CaptionSize.x, CaptionSize.y);
  caption.SetText(LocalizationHelper::GetCardsGroupName(group));
  for (const Entity entity : sorted(model, entities)) {
    auto& card = AddCard(addItem(CardSize, DescribeEffect(model, entity)));
    if (IsOnSmallScreen(GetNode())) card.SetTitle(SmallCardTitle);
    card.Setup(entity);
    // The caption says which cards are played.
    card.EnableDiscardedOverlay(false);
    cards.emplace_back(card);
  }
}

}  // namespace game
