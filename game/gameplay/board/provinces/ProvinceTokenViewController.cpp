/*
 * Places a sign for each province over the board and plays the flights of the bonus food and of
 * paid coins. Setup must run first, since it fills signs and payingPlaces, in which the other
 * methods look up an entity. Refresh copies the model's state into the signs, but leaves the food
 * alone while someone keeps the pointer from HoldFood. The animations work on temporary nodes,
 * which they destroy before they call finished.
 */
#include "game/gameplay/board/provinces/ProvinceTokenViewController.h"

#include <algorithm>

#include "engine/interface/Canvas.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "engine/scene/Node.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/State.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// The duration of the food's flight to its next province.
constexpr double FlightTime = 0.6;
constexpr double LandingTime = 0.2;

constexpr float CoinSize = 90;
constexpr float CoinRise = 60;
constexpr double CoinFadeTime = 0.15;
constexpr double OwnCoinsTime = 1.5;
constexpr double OthersCoinsTime = 1;

}  // namespace

void ProvinceTokenViewController::Setup(const BoardTag& board, const BoardFile& file) {
  // Setup can run again for another board, so the old signs and places have to go first.
  for (engine::Node* child : GetNode().Children()) child->DestroyNow();
  signs.clear();
  payingPlaces.clear();
  const auto tags = board.ProvincesTags();
  for (size_t i = 0; i < tags.size(); ++i) {
    // Tags and the file's provinces are matched by index, so both need the same order. at() throws
    // if the file has fewer provinces than there are tags.
    auto& token = AddProvinceBonusToken(GetNode(), file.Provinces.at(i));
    const glm::vec2 place(tags[i]->GetTransform().Position());
    token.GetRectangle().SetAnchoredPosition((place + tags[i]->HeaderMarker) * UnitsPerBoardUnit);
    token.GetNode().Add<MatchRotationWithCamera>();
    Listen(token.Button->Clicked, [this, entity = tags[i]->Entity] { Clicked(entity); });
    signs.push_back({tags[i]->Entity, token});
    payingPlaces.emplace_back(tags[i]->Entity, place * UnitsPerBoardUnit);
  }
  for (const auto* post : board.TradingPostTags()) {
    payingPlaces.emplace_back(post->Entity, glm::vec2(post->GetTransform().Position()) * UnitsPerBoardUnit);
  }
  const int32_t coins = GameOf(*this).GetSystem<RulesSystem>().GetAdditionalCoinsForPrefectAction();
  // Kept even when no sign is added, because AnimateCoins uses it for payers that it can't find.
  // Without a place in the file it is the origin.
  bonusPlace = file.BonusCoins.value_or(glm::vec2(0)) * UnitsPerBoardUnit;
  if (file.BonusCoins && coins > 0) AddMapBonusToken(GetNode(), bonusPlace, coins);
  Refresh();
}

ProvinceBonusToken* ProvinceTokenViewController::Find(Entity province) const {
  const auto found = std::ranges::find(signs, province, &Sign::Province);
  return found == signs.end() ? nullptr : found->Token.Get();
}

void ProvinceTokenViewController::Refresh() {
  const auto& model = GameOf(*this);
  const auto& provinces = model.GetSystem<ProvincesSystem>();
  for (const auto& [province, token] : signs) {
    // An inactive province shows its coins. If a turn to the wrong side is running, Swap ends it
    // at once and calls its callback.
    token->Swap(!provinces.IsProvinceActive(province));
    // GetProductionCoins would say 0 where the coins aren't known yet; the sign shows a question mark.
    const int32_t coins =
        model.HasComponent<ProductionCoins>(province) ? model.GetComponentData<ProductionCoins>(province).Coins : 0;
    token->SetGoodAndCoins(provinces.GetProductionGood(province), coins);
    if (heldFood.expired()) token->ShowFood(model.HasComponent<BonusFoodActiveProvinceTag>(province));
  }
}

void ProvinceTokenViewController::SetTokenWithAnim(Entity province, bool coinsToGet, std::function<void()> finished) {
  if (auto* token = Find(province)) return token->ChangeBonusTokenWithAnim(coinsToGet, std::move(finished));
  // Without a sign there is no turn to wait for, so the caller goes on at once.
  if (finished) finished();
}

std::shared_ptr<void> ProvinceTokenViewController::HoldFood() {
  auto hold = std::make_shared<int>();
  // heldFood doesn't keep the pointer alive, so dropping the last returned copy ends the hold.
  // Only the latest hold counts.
  heldFood = hold;
  return hold;
}

void ProvinceTokenViewController::AnimateMoveFood(Entity from, Entity to, std::function<void()> finished) {
  auto* source = Find(from);
  auto* target = Find(to);
  if (!source || !target || !source->Food || !target->Food) {
    if (finished) finished();
    return;
  }
  source->ShowFood(false);
  engine::Node& node = look::AddBox(GetNode(), "Food").GetNode();
  auto& food = AddPart(node, "Picture", "ic_good_food", source->Food->GetRectangle().SizeDelta(), {0, 0}).GetNode();
  node.GetTransform().SetPosition(source->Food->GetTransform().Position());
  node.Add<MatchRotationWithCamera>();
  engine::Move(engine::WorldPosition(node), target->Food->GetTransform().Position(), {.Duration = FlightTime});
  // The picture grows to 1.35 in the first 0.3 seconds, shrinks to 0.9 by the arrival at 0.6, and
  // settles at 1 by 0.8. Only this child is scaled, while its parent does the flying.
  engine::Sequence(food)
      .Append(engine::Move(engine::LocalScale(food), glm::vec3(1.35f), {.Duration = FlightTime / 2}))
      .Append(engine::Move(engine::LocalScale(food), glm::vec3(0.9f), {.Duration = FlightTime / 2}))
      .Append(engine::Move(engine::LocalScale(food), glm::vec3(1), {.Duration = LandingTime}))
      .SetCompletion([this, &node, hold = HoldFood(), finished = std::move(finished)]() mutable {
        node.Destroy();
        // The hold must end before Refresh, which would otherwise skip the food and leave the
        // symbol in the target dimmed.
        hold.reset();
        Refresh();
        if (finished) finished();
      });
}

glm::vec3 ProvinceTokenViewController::AnimateCoins(Entity payer, int32_t coins, bool isLocal,
                                                    std::function<void()> finished) {
  const auto found = std::ranges::find(payingPlaces, payer, &std::pair<Entity, glm::vec2>::first);
  const glm::vec2 place = found == payingPlaces.end() ? bonusPlace : found->second;
  engine::Node& node = look::AddBox(GetNode(), "Coins", glm::vec2(CoinSize)).GetNode();
  node.Add<engine::Canvas>().SetSortOrder(BoardTopOrder);
  // For other players top equals place, so their coins stay where they are.
  const glm::vec2 top = place + glm::vec2(0, isLocal ? CoinRise : 0);
  const double time = isLocal ? OwnCoinsTime : OthersCoinsTime;
  // The node is put at its final place first so that its world position can be read for the
  // caller. MoveFrom then starts it at the payer.
  engine::Rectangle::Of(node).SetAnchoredPosition(top);
  const glm::vec3 reached = node.GetTransform().Position();
  node.Add<MatchRotationWithCamera>();
  AddPart(node, "Coin", "ic_coin", glm::vec2(CoinSize), {0, 0});
  AddName(node, std::to_string(coins), CoinSize * 0.55f, {0, 0});
  auto& group = node.Add<engine::ElementGroup>();
  group.SetAlpha(0);
  engine::MoveFrom(engine::AnchoredPositionOf(node), place, top, {.Duration = time});
  // The fades are part of the whole time: 0.15 + 1.2 + 0.15 = 1.5 seconds for the local player's
  // coins and 0.15 + 0.7 + 0.15 = 1 for others.
  engine::Sequence(group)
      .Append(engine::Move(engine::AlphaOf(group), 1, {.Duration = CoinFadeTime}))
      .AppendPause(time - 2 * CoinFadeTime)
      .Append(engine::Move(engine::AlphaOf(group), 0, {.Duration = CoinFadeTime}))
      .SetCompletion([&node, finished = std::move(finished)] {
        node.Destroy();
        if (finished) finished();
      });
  return reached;
}

}  // namespace game
