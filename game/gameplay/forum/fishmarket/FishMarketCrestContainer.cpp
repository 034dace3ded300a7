#include "game/gameplay/forum/fishmarket/FishMarketCrestContainer.h"

#include <algorithm>

#include "engine/interface/FlowGroup.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// The size of the tokens and the distance between them, which depend on the number of tokens.
struct Crowd {
  float Size;
  float Spacing;
};
constexpr Crowd CrowdsAtCoast[] = {{50, 0}, {50, 0}, {44, -10}, {44, -12}, {34, -8}, {34, -4}, {34, -4}};
constexpr Crowd CrowdsInMountains[] = {{50, 0}, {50, 0}, {50, -8}, {50, -8}, {50, -8}, {50, -12}, {50, -12}};

}  // namespace

void FishMarketCrestContainer::Refresh(const std::vector<int32_t>& playerIds, int32_t currentPlayerId) {
  const auto& model = GameOf(*this);
  auto order = playerIds;
  std::ranges::stable_partition(order, [&](int32_t player) { return player != currentPlayerId; });
  const auto& players = model.GetSystem<PlayersSystem>();
  const bool isInMountains = model.GetRules().ruleVariantFishMarket == RuleVariantFishMarket::EnabledMountainside;
  const auto& crowds = isInMountains ? CrowdsInMountains : CrowdsAtCoast;
  const Crowd crowd = crowds[std::min(order.size(), std::size(crowds) - 1)];
  GetNode().Find<engine::FlowGroup>()->SetSpacing(glm::vec2(crowd.Spacing));

  EmptySlot->SetActive(order.empty());
  look::SetSize(*EmptySlot, crowd.Size, crowd.Size);
  for (const auto& crest : crests) crest->GetNode().SetActive(false);
  for (const int32_t player : order) {
    auto& crest = crestFor(players.GetPlayerColor(player));
    crest.GetNode().SetActive(true);
    crest.GetNode().SetLast();
    look::SetSize(crest.GetNode(), crowd.Size, crowd.Size);
    crest.SetAlpha(1, true);
    crest.StopScaleAnimation();
  }
}

PlayerCrest& FishMarketCrestContainer::crestFor(PlayerColor color) {
  const auto found = std::ranges::find_if(crests, [&](const auto& crest) { return crest->PlayerColor() == color; });
  if (found != crests.end()) return **found;
  auto& crest = AddPlayerCrest(GetNode());
  crest.Setup(color, IsTeamPlay(GameOf(*this)));
  crests.emplace_back(crest);
  return crest;
}

PlayerCrest* FishMarketCrestContainer::CrestOf(int32_t playerId) const {
  const auto& model = GameOf(*this);
  const PlayerColor color = model.GetSystem<PlayersSystem>().GetPlayerColor(playerId);
  const auto found = std::ranges::find_if(
      crests, [&](const auto& crest) { return crest->PlayerColor() == color && crest->GetNode().IsSwitchedOn(); });
  return found == crests.end() ? nullptr : found->Get();
}

}  // namespace game
