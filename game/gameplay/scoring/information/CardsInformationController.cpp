#include "game/gameplay/scoring/information/CardsInformationController.h"

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/foundation/Enums.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

namespace {

/// A whole row.
constexpr glm::vec2 CaptionSize{2000, 28};

/// Equal ones stand together.
std::vector<Entity> sorted(const ReadableGame& model, std::vector<Entity> cards) {
  std::ranges::stable_sort(cards, {}, [&](Entity card) {
    const auto personalities = model.GetBetterList<Personality>(card);
    return personalities.empty() ? PersonalityType::NoType : personalities.front().PersonalityType;
  });
  return cards;
}

/// A line for each personality: what it is called, and what it does.
std::string describe(const ReadableGame& model, Entity card) {
  std::string text;
  for (const auto& [personality] : model.GetBetterList<Personality>(card)) {
    if (!text.empty()) text += '\n';
    text += LocalizationHelper::DescribePersonality(personality);
  }
  return text;
}

}  // namespace

std::vector<Entity> CardsInformationController::itemsOf(const ReadableGame& model, int32_t playerId) const {
  auto cards = model.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(playerId);
  // A card that moves from the hand to the played ones changes the list.
  cards.emplace_back();
  const auto played = model.GetSystem<PlayerCardsSystem>().GetDiscardedPlayersCards(playerId);
  cards.insert(cards.end(), played.begin(), played.end());
  return cards;
}

void CardsInformationController::list(const ReadableGame& model, int32_t playerId) {
  const auto& cards = model.GetSystem<PlayerCardsSystem>();
  listGroup(model, CardsGroup::OnHand, cards.GetPlayersCardsInHand(playerId));
  listGroup(model, CardsGroup::Played, cards.GetDiscardedPlayersCards(playerId));
}

void CardsInformationController::listGroup(const ReadableGame& model, CardsGroup group,
                                           const std::vector<Entity>& cards) {
  if (cards.empty()) return;
  const auto* canvas = GetNode().FindAbove<MainCanvasManager>();
  const bool isSmall = canvas && canvas->CurrentScreenSizeType() == ScreenSizeType::Small;
  const float scale = isSmall ? 0.6f : 0.67f;
  auto& caption = look::AddText(*Items, "Group", "", look::SmallTextSize);
  caption.SetColor(look::FadedInk);
  look::SetLargestSize(caption.GetNode(), CaptionSize.x, CaptionSize.y);
  caption.SetText(LocalizationHelper::GetCardsGroupName(group));
  for (const Entity entity : sorted(model, cards)) {
    auto& card = AddCard(addItem(CardSize * scale, describe(model, entity)));
    card.GetTransform().SetLocalScale(glm::vec3(scale));
    if (isSmall) card.SetTitle(SmallCardTitle);
    card.Setup(entity);
  }
}

}  // namespace game
