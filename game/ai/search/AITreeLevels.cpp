#include "game/ai/search/AITreeLevels.h"

#include <algorithm>

#include "game/rules/model/Expected.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game::ai {

AITreeLevels::AITreeLevels(const AISearchPosition& search) : search(search) {
  const int32_t owner = search.mainPlayer;
  const int32_t partner = search.Model.GetSystem<PlayersSystem>().GetPartnersId(owner);

  AIVertexTypeInfo next{owner, VertexPlayerType::Owner, PlayType::PlayCard};
  // If the partner has just played a card, the player must carry out the card's personality, too. If the card has two
  // personalities, he carries out the one that his partner hasn't used. After a Proconsul or a Zerevod, he plays a card
  // of his own instead.
  const auto left =
      search.Model.GetSystem<TimelineSystem>().GetExpectedIComponentDataOfType<StartTurnAsAPartnerE>(owner);
  if (!left.empty() && left.front().PersonalityTypeToPlay != PersonalityType::Proconsul &&
      left.front().PersonalityTypeToPlay != PersonalityType::Zerevod) {
    next.PlayType = PlayType::MakeMove;
    next.PersonalityToCopy = left.front().PersonalityTypeToPlay;
  }
  for (int32_t level = 0; level < search.howDeepSearchGlobal; ++level) {
    levels.push_back(next);
    next.PersonalityToCopy = PersonalityType::NoType;
    if (partner == -1) continue;
    if (next.PlayType == PlayType::MakeMove) {
      next.PlayType = PlayType::PlayCard;
    } else {
      next.PlayType = PlayType::MakeMove;
      next.PlayerId = next.PlayerId == owner ? partner : owner;
      next.Type = next.PlayerId == owner ? VertexPlayerType::Owner : VertexPlayerType::Partner;
    }
  }
}

void AITreeLevels::manageNextMoves(const AIVertex& played, int32_t deepLevel) {
  using enum PersonalityType;
  const int32_t player = search.Current->playerId;
  const int32_t partner = search.Current->partnerID;
  const PersonalityType fromHand = played.moveInfo.fromHandPersonality;
  const auto set = [&](int32_t below, PlayType type, int32_t id, PersonalityType toCopy, bool shouldRebuild) {
    if (deepLevel < below) return;
    levels.at(search.ReversedDeepLevel(deepLevel - below)) = {
        id, id == search.mainPlayer ? VertexPlayerType::Owner : VertexPlayerType::Partner, type, toCopy, shouldRebuild};
  };
  switch (fromHand) {
    case Diplomat:
      set(1, PlayType::MakeMove, partner, played.moveInfo.selectedPersona, false);
      set(2, PlayType::PlayCard, partner, Diplomat, false);
      set(3, PlayType::MakeMove, player, NoType, false);
      set(4, PlayType::PlayCard, player, NoType, true);
      break;
    case Proconsul:
      set(1, PlayType::PlayCard, partner, NoType, false);
      set(2, PlayType::PlayCard, partner, NoType, true);
      set(3, PlayType::MakeMove, player, NoType, true);
      break;
    case Zerevod:
      set(1, PlayType::PlayCard, partner, NoType, false);
      set(2, PlayType::MakeMove, player, NoType, false);
      set(3, PlayType::MakeMove, partner, NoType, true);
      break;
    default: {
      // If the card has two personalities, the partner carries out the one that the player hasn't chosen.
      PersonalityType toCopy = fromHand;
      if (played.moveInfo.idFromCardHelper != -1) {
        for (const PersonalityType personality : search.Cards[played.moveInfo.idFromCardHelper].personalities) {
          if (personality != fromHand) toCopy = personality;
        }
      }
      set(1, PlayType::MakeMove, partner, toCopy, false);
      set(2, PlayType::PlayCard, partner, NoType, true);
    }
  }
}

}  // namespace game::ai
