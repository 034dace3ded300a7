#include "game/gameplay/panels/players/PlayerPresence.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

/// The time that an absent player has left to return, in milliseconds, from which on the icon shows that an AI player
/// will soon replace him.
constexpr int64_t LastMinute = 60'000;

}  // namespace

std::optional<PlayerPresence> PresenceOf(engine::Scene& scene, int32_t playerId) {
  const auto* rooms = scene.Service<OnlineDesk>().Rooms;
  if (!rooms || !rooms->IsInRoom()) return {};
  const auto seats = rooms->Seats();
  const auto seat = std::ranges::find(seats, playerId, &Seat::PlayerInGameID);
  if (seat == seats.end() || seat->IsAI()) return {};
  const auto awaited = seat->IsActive ? std::nullopt : rooms->AwaitedFor(playerId);
  if (!awaited) {
    return PlayerPresence{SpritesManager::GetSpriteForHumanOnlinePlayer(seat->IsActive),
                          Translate(seat->IsActive ? "LKey_PlayerOnline" : "LKey_PlayerOffline")};
  }
  return PlayerPresence{SpritesManager_core::GetSprite(*awaited > LastMinute ? "ic_timer" : "ic_your_turn"),
                        LocalizationHelper::GetTimeToReturn(seat->Nickname, *awaited)};
}

}  // namespace game
