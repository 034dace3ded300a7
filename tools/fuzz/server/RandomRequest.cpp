/*
 * Makes random input for the server: whole packed requests, and the texts of moves with a small
 * alteration. A recursive filler chooses by type, at compile time, how to fill a value, and draws
 * the leaves mostly from two fixed tables, so that requests often carry known names and codes.
 * Random choices come from a single generator, which is either the caller's or seeded with the
 * number of the fault, so equal seeds lead to equal results.
 */
#include "tools/fuzz/server/RandomRequest.h"

#include <boost/pfr.hpp>
#include <cstring>

#include "game/online/protocol/AddedMessages.h"
#include "game/online/protocol/RoomProperties.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "kit/online/records/MatchMessages.h"
#include "kit/online/records/MatchmakerMessages.h"
#include "kit/online/records/PeopleMessages.h"
#include "kit/online/records/RankingMessages.h"

namespace game::online {

namespace {

constexpr const char* Words[] = {
    "",
    "A",
    "B",
    "C",
    "D",
    RoomId,
    "Roma",
    "caduceus",
    "1.0.0",
    "Harbour",
    "GameId",
    "PlayfabId",
    "ActorId",
    "ActorNr",
    "NotType",
    "GetGameList",
    "n",
    "ptiid",
    "isn",
    "GetOpenGameList",
    "GetKickedActorsInGame",
    "RemovePlayerFromGame",
    "SendNotif",
    "GetNotifications",
    "SetReadNotifications",
    "InviteToRoom",
    "GetInvitations",
    "RejectInvitation",
    "SaveUserToLastUsers",
    "GetLastUsers",
    "GlobalChannel",
    "ArchieveGlobalChatMessage",
    "GetGlobalChatHistory",
    "A@example.com",
    // The online play of the code in kit/: its room, its procedures, and records of its operations.
    MatchId,
    "create_match",
    "get_lobby_matches",
    "reject_invitation",
    "set_user_language",
    "change_notification_platforms_pref",
    "update_user_offline_statistics",
    "get_user_by_name_or_email",
    "check_if_user_is_blocking_session_user",
    "get_notifications",
    "mark_notifications_as_seen",
    "get_season_definitions",
    "get_rank_cursor_above_score",
    "2027_01_01_A",
    "LifetimeRankedStatistics",
    "+properties.roomType:1 ",
    "roomType",
    "UserGames",
    "Invitations",
    R"({"name":"Ostia","maxPlayers":"2","customData":"{}","passwordProtected":"False"})",
    R"({"actorName":"C","actorCustomData":{"color":1},"actorUniques":{"1":1}})",
    R"({"actorName":"AI","playerType":2,"actorUniques":{"1":2}})",
    R"({"actorId":2,"actorIds":[1,2],"humanActorsOrder":[{"actorId":1,"order":0}],"updateTimeLimitTimestamp":true})",
    R"({"save":"H4sIAAAAAAAAAzMAACHf2/QBAAAA","actorsInGameId":{"1":0,"2":1}})",
    R"({"move":"a","chatMessage":"Salve","customData":{"map":2},"gameResultId":0,"language":2})",
    R"({"endGameActorPlaces":[{"actorId":1,"place":1}],"actorsStatistics":{"1":{"coins":[1.5]}}})",
};
// Used for integers and enumerations alike and cast to the type of the field, so large numbers
// wrap in narrow types: in an unsigned byte 1001 becomes 233 and INT32_MAX becomes 255.
constexpr int32_t Numbers[] = {1001, 1002, 1003, 1004, 1005, 1006, 2001, 2002, 2003,      2004,     2006, 2009,
                               3001, 3002, 3003, 3009, 3012, 3017, 0,    1,    2,         3,        4,    5,
                               7,    10,   11,   20,   30,   -1,   1000, 9999, INT32_MAX, INT32_MIN};

// Fills a value in place, whatever it is made of. The depth counts the Values that are being
// filled within one another, and is what ends the recursion.
class Chance {
public:
  explicit Chance(std::mt19937& random) : random(random) {}

  // The order of the branches matters. A bool is an integral type too, so it has to be caught
  // before the numbers, and the last branch takes whatever type is left. A std::monostate has
  // nothing to fill.
  template <typename T>
  void Fill(T& value) {
    if constexpr (std::is_same_v<T, std::monostate>) {
    } else if constexpr (std::is_same_v<T, Value>) {
      // The depth is raised just while the base of the Value is filled, so siblings do not add to
      // each other's depth.
      ++depth;
      Fill(static_cast<AnyValue&>(value));
      --depth;
    } else if constexpr (std::is_same_v<T, bool>) {
      value = random() % 2 == 0;
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      value = static_cast<T>(pick(Numbers));
    } else if constexpr (std::is_same_v<T, std::string>) {
      // One text in three is the key of a room property; the others are drawn evenly from Words,
      // the empty text among them.
      value = random() % 3 == 0 ? key() : pick(Words);
    } else if constexpr (packing::Is<T, std::vector>) {
      value.resize(count());
      for (auto& element : value) Fill(element);
    } else if constexpr (packing::Is<T, std::map>) {
      // A name that is drawn twice fills the same entry again, so the map can end up with fewer
      // entries than were counted.
      for (size_t i = count(); i > 0; --i) {
        typename T::key_type name{};
        Fill(name);
        Fill(value[name]);
      }
    } else if constexpr (packing::Is<T, std::optional>) {
      if (random() % 2 == 0) Fill(value.emplace());
    } else if constexpr (packing::Is<T, std::variant>) {
      fillVariant(value, std::make_index_sequence<std::variant_size_v<T>>());
    } else {
      // Visits an aggregate field by field, without a list of its fields. New fields of a request
      // are therefore filled with no change here, as long as their types are supported.
      boost::pfr::for_each_field(value, [this](auto& field) { Fill(field); });
    }
  }

private:
  template <typename T, size_t Size>
  const T& pick(const T (&from)[Size]) {
    return from[random() % Size];
  }

  // Zero to three elements. From the fourth nested Value on, containers stay empty; otherwise
  // Values that hold Values could go on without end.
  size_t count() { return depth > 3 ? 0 : random() % 4; }

  /// The key of a random property of a room, with a random index if the property has one.
  std::string key() {
    const auto properties = RoomProperties();
    const auto& property = properties[random() % properties.size()];
    std::string text(property.Key);
    return property.Index == KeyIndex::None ? text : IndexedKey(text, static_cast<int32_t>(random() % 5));
  }

  template <typename T, size_t... Index>
  void fillVariant(T& value, std::index_sequence<Index...>) {
    // The index is known only at run time, but emplace needs it at compile time, so the fold
    // compares each index in turn. The comma makes a match yield true, which ends the chain: with
    // three alternatives and 1 chosen, 0 is passed over, 1 is filled and 2 is not looked at.
    const size_t chosen = random() % sizeof...(Index);
    (void)((chosen == Index && (Fill(value.template emplace<Index>()), true)) || ...);
  }

  // A reference, so that the caller's generator moves on: a second Chance on the same generator
  // continues the sequence and does not repeat it.
  std::mt19937& random;
  int depth = 0;
};

/// The requests that the code in kit/ adds to AnyRequest.
using KitRequest = std::variant<JoinMatch, LeaveMatch, ChangeMatch, ListObjects, ChangeUsername, GetPeople,
                                GetRelations, GetRanking, GetRankingAround, AddTicket, RemoveTicket>;

// Adds one for each alternative that is Added. The pointer only carries the type of the variant
// and is not read, so null will do.
template <typename... T>
constexpr size_t countAdded(const std::variant<T...>*) {
  return (0 + ... + std::is_same_v<T, Added>);
}
// Compares the counts alone: it notices a missing request, but not a wrong one in its place.
static_assert(std::variant_size_v<KitRequest> == countAdded(static_cast<AnyRequest*>(nullptr)),
              "AnyRequest has a place for a request that is missing here.");

}  // namespace

std::string RandomRequest(std::mt19937& random) {
  Request request;
  Chance(random).Fill(request);
  // An added request has only a placeholder in AnyRequest. The real one is drawn separately and
  // packed under the Id that was already filled in.
  if (!IsAdded(request.What)) return Pack(request);
  KitRequest added;
  Chance(random).Fill(added);
  return std::visit([&request](const auto& what) { return PackRequest(request.Id, what); }, added);
}

// The same move and number give the same result. A move without actions comes back as it was.
std::string WithFault(const std::string& move, int32_t fault) {
  std::mt19937 random(static_cast<uint32_t>(fault));
  auto wrong = StringToMoveInfo(move).value_or(MoveInfo());
  if (wrong.Actions.empty()) return move;
  auto& action = wrong.Actions[random() % wrong.Actions.size()];
  // Drawn before the kind of fault is chosen, even where it is not used: half the time from
  // Numbers, otherwise from 0 to 299.
  const int32_t number =
      random() % 2 == 0 ? Numbers[random() % std::size(Numbers)] : static_cast<int32_t>(random() % 300);
  switch (random() % 8) {
    case 0:
      action.PlayerID = number;
      break;
    case 1:
      action.Skipped = !action.Skipped;
      break;
    case 2:
      action.CantUndo = !action.CantUndo;
      break;
    case 3:
      // The list may move its elements as it grows, so the reference to the action must not be
      // used after this.
      wrong.Actions.push_back(ActionInfo(action));
      break;
    // Four of the eight draws, 4 to 7, lead here. Each field of each answer is then overwritten
    // with a chance of one in three, so it can happen that none is.
    default:
      action.ForEachAnswer([&](engine::Record& answer) {
        for (const auto field : engine::ComponentTypes::Info(answer.Type()).Fields) {
          if (random() % 3 != 0) continue;
          // Raw bytes are copied, whatever the kind of the field. A field smaller than the number
          // takes only as many bytes as it has, which keeps its neighbours intact; in a larger one
          // the remaining bytes stay.
          const auto size = std::min<size_t>(sizeof(number), engine::SizeOf(field.Kind));
          std::memcpy(static_cast<char*>(answer.Data()) + field.Offset, &number, size);
        }
      });
  }
  return MoveInfoToString(wrong);
}

}  // namespace game::online
