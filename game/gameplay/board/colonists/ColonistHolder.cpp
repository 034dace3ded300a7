#include "game/gameplay/board/colonists/ColonistHolder.h"

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// The space between pieces, in units of the canvas. It is negative, because they overlap.
constexpr float Spacing = -18;
/// The space between pieces if there are at least `Many` of them.
constexpr float CloseSpacing = -38;
constexpr size_t Many = 4;

}  // namespace

void ColonistHolder::Setup(const ReadableGame& model, Entity place, ColonistType type, int32_t hidingPlayer,
                           int32_t hidden) {
  size_t used = 0;
  for (const int32_t player : OwnersInRow(HelperOf(*this))) {
    const int32_t count = model.GetSystem<ColonistHolderSystem>().GetColonistsCount(place, type, player) -
                          (player == hidingPlayer ? hidden : 0);
    if (count < 1) continue;
    if (used == colonists.size()) colonists.emplace_back(AddColonist(GetNode()))->StandsOnBoard = true;
    colonists[used]->Setup(model, player, type, count);
    colonists[used++]->ShadeOff(isShaded);
  }
  for (; colonists.size() > used; colonists.pop_back()) colonists.back()->GetNode().DestroyNow();
  GetNode().Find<engine::HorizontalGroup>()->SetSpacing(used < Many ? Spacing : CloseSpacing);
  GetNode().SetActive(used > 0);
}

void ColonistHolder::ShadeOff(bool shaded) {
  isShaded = shaded;
  for (const auto& piece : colonists) piece->ShadeOff(shaded);
}

ColonistBase* ColonistHolder::GetPlayerColonistInHolder(int32_t playerId) const {
  const auto found = std::ranges::find_if(colonists, [&](const auto& piece) { return piece->OwnerId() == playerId; });
  return found == colonists.end() ? nullptr : found->Get();
}

ColonistHolder& AddColonistHolder(engine::Node& parent, std::string name) {
  engine::Node& row = look::AddRow(parent, std::move(name), Spacing);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  return row.Add<ColonistHolder>();
}

}  // namespace game
