#include "game/gameplay/cards/hand/FlyingCards.h"

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/cards/hand/CardContainer.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float OwnerHeight = 50;
constexpr float PlayedScale = 0.15f;

constexpr double ArrivalTime = 0.55;
constexpr double LeavingTime = 0.4;
constexpr double PlayedStay = 0.45;
constexpr double BoughtStay = 0.6;
constexpr float BoughtStep = CardSize.x * 1.1f;

/// Adds a panel with the owner's name above a card.
void addOwner(engine::Node& card, const ReadableGame& model, Entity entity) {
  const int32_t player = model.GetComponentData<PlayerID>(entity).Value;
  const Entity seat = model.GetPlayerEntityWithID(player);
  engine::Node& sheet = look::AddPanel(card, "Owner", {CardSize.x, OwnerHeight}).GetNode();
  engine::Rectangle::Of(sheet).SetAnchoredPosition({0, (CardSize.y + OwnerHeight) / 2});
  engine::Node& row = look::AddRow(sheet, "Row", 8, {12, 12, 6, 6});
  engine::Rectangle::Of(row).Stretch();
  auto& icon = look::AddPicture(row, "Icon", "White");
  icon.SetPicture(SpritesManager::GetPlayerIcon(model.GetComponentData<ColorComponent>(seat).Value));
  icon.SetColor(TintOf(model, player));
  look::SetSize(icon.GetNode(), OwnerHeight * 0.6f, OwnerHeight * 0.6f);
  auto& name = look::AddText(row, "Name");
  name.SetPlainText(model.GetComponentData<Name>(seat).Value.String());
  look::FitText(name);
  look::Stretch(name.GetNode(), engine::Horizontal);
}

/// The picture of the last played card in the panel of the card's owner; null if it isn't shown.
engine::Node* playedPlaceOf(const engine::Node& node, Entity card) {
  const auto* windows = node.FindAbove<ViewControllersManager>();
  const auto& model = GameOf(node);
  if (!windows || !model.HasComponent<PlayerID>(card)) return nullptr;
  const int32_t owner = model.GetComponentData<PlayerID>(card).Value;
  return owner == HelperOf(node).GetLastLocalAndHumanOrReplayRequester()
             ? windows->CurrentPlayerPanelController().GetLastActionImage()
             : windows->PlayersPanelController().GetLastActionImage(owner);
}

}  // namespace

engine::Ticket FlyingCards::Play(Entity card, PersonalityType playedAs, bool isOpponents) {
  FxSingleton_core::Instance().PlayFx(isOpponents ? "SOUND_PLAY_CARD_OPPONENT" : "SOUND_PLAY_CARD");
  const glm::vec2 half = GetRectangle().LocalRect().Size / 2.f;
  CardView& view = addCard(card, isOpponents);
  if (playedAs != PersonalityType::NoType) view.ShowPlayedAs(playedAs);
  Way way{{-half.x, half.y / 2}, {0, 0}, {0, half.y + CardSize.y}, PlayedStay, playedPlaceOf(GetNode(), card)};
  if (!isOpponents) {
    // The local player knows his card, so it doesn't stop in the middle, where it would cover the window in which he
    // continues.
    way.From = {0, -half.y - CardSize.y / 2};
    way.Stop = way.From + glm::vec2(0, CardSize.y / 2);
    way.Stay = 0;
  }
  return fly(view, way);
}

engine::Ticket FlyingCards::Buy(const std::vector<Entity>& cards) {
  FxSingleton_core::Instance().PlayFx("SOUND_BUY_AI_CARD");
  const glm::vec2 half = GetRectangle().LocalRect().Size / 2.f;
  engine::Ticket last;
  for (size_t i = 0; i < cards.size(); ++i) {
    const float x = (static_cast<float>(i) - static_cast<float>(cards.size() - 1) / 2) * BoughtStep;
    last = fly(addCard(cards[i], true),
               {{half.x / 2, half.y + CardSize.y}, {x, 0}, {-half.x - CardSize.x, 0}, BoughtStay, {}});
  }
  return last;
}

CardView& FlyingCards::addCard(Entity card, bool tellsOwner) {
  const auto& model = GameOf(*this);
  auto& view = AddCard(GetNode());
  view.Setup(DescribeInHand(model, card));
  view.EnableDiscardedOverlay(false);
  if (tellsOwner && model.HasComponent<PlayerID>(card)) addOwner(view.GetNode(), model, card);
  return view;
}

engine::Ticket FlyingCards::fly(CardView& card, const Way& way) {
  card.GetRectangle().SetAnchoredPosition(way.From);
  auto end = engine::Ticket::Open();
  StartRoutine(run(card.GetNode(), way, end));
  return end;
}

engine::Routine FlyingCards::run(engine::Ref<engine::Node> card, Way way, engine::Ticket end) {
  engine::Move(engine::AnchoredPositionOf(*card), way.Stop, {.Duration = ArrivalTime});
  auto arrival = engine::Seconds(ArrivalTime + way.Stay);
  co_await arrival;
  const engine::Pace pace{.Duration = LeavingTime, .Curve = engine::Ease::InOutCubic};
  if (way.Pile) {
    engine::Move(engine::WorldPosition(*card), way.Pile->GetTransform().Position(), pace);
    engine::Move(engine::LocalScale(*card), glm::vec3(PlayedScale), pace);
  } else {
    engine::Move(engine::AnchoredPositionOf(*card), way.To, pace);
  }
  auto leaving = engine::Seconds(LeavingTime);
  co_await leaving;
  card->DestroyNow();
  end.Settle(true);
}

FlyingCards& AddFlyingCards(engine::Node& screen) {
  engine::Node& layer = look::AddLayer(screen, "FlyingCards");
  layer.Add<engine::ElementGroup>().SetBlocksHits(false);
  return layer.Add<FlyingCards>();
}

}  // namespace game
