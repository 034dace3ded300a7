#include "game/gameplay/cards/bank/CardInCardsBank.h"

#include "game/catalogue/GodColors.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float InvitationAlpha = 0.5f;
/// The tint that makes an empty place look like a hollow in the wooden panel.
constexpr glm::vec4 EmptyTint = ColorExtender::FromBytes(96, 72, 56, 150);

}  // namespace

void CardInCardsBank::Setup(Entity card) {
  const auto& model = GameOf(*this);
  const auto personality = model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(card);
  if (personality == PersonalityType::NoType) return;
  show("card_frame", "");
  Tooltip->SetMessage(LocalizationHelper::GetLocalizedPersonalityName(personality));
  Icon->GetNode().SetActive(true);
  Icon->SetPicture(SpritesManager::GetCardsBankIcon(personality));
  if (!model.HasComponent<CardScoring>(card)) return;
  const auto* colors = GodColors::Find(model.GetComponentData<CardScoring>(card).ScoringType);
  Gradient->GetNode().SetActive(colors);
  if (colors) Gradient->SetColor(colors->InCardsBank);
}

void CardInCardsBank::Setup(bool isSecret) {
  if (isSecret) {
    show("card_back", "LKey_UnrevealedCard");
  } else {
    show("field", "LKey_EmptySlot_Tooltip");
  }
  if (!isSecret) Background->SetColor(EmptyTint);
}

void CardInCardsBank::Invite() {
  show("field", "LKey_BuyCard");
  Icon->GetNode().SetActive(true);
  Icon->SetPicture("ic_action_buycard");
  Icon->SetAlpha(InvitationAlpha);
}

void CardInCardsBank::show(std::string_view background, std::string_view tooltipKey) {
  Background->SetPicture(background);
  Background->SetColor(glm::vec4(1));
  Tooltip->SetLocalizationKey(std::string(tooltipKey));
  Icon->GetNode().SetActive(false);
  Icon->SetAlpha(1);
  Gradient->GetNode().SetActive(false);
}

CardInCardsBank& AddCardInCardsBank(engine::Node& row, float width) {
  auto& background = look::AddPicture(row, "Card", "field");
  background.SetKeepsAspect(false);
  engine::Node& node = background.GetNode();
  look::SetSize(node, width, width * 1.5f);
  auto& card = node.Add<CardInCardsBank>();
  card.Background = background;
  card.Tooltip = node.Add<TextTooltipTrigger>();

  auto& gradient = look::AddSurface(node, "God", glm::vec4(1));
  gradient.SetTakesHits(false);
  auto& stripe = gradient.GetRectangle();
  stripe.SetAnchors({0.1f, 0.07f}, {0.9f, 0.28f});
  stripe.SetSizeDelta({0, 0});
  stripe.SetAnchoredPosition({0, 0});
  card.Gradient = gradient;
  auto& icon = look::AddPicture(node, "Icon", "White");
  icon.SetTakesHits(false);
  icon.GetRectangle().SetAnchors({0.08f, 0.3f}, {0.92f, 0.95f});
  icon.GetRectangle().SetSizeDelta({0, 0});
  icon.GetRectangle().SetAnchoredPosition({0, 0});
  card.Icon = icon;
  card.Setup(false);
  return card;
}

}  // namespace game
