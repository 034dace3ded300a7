/*
 * Connects clients' requests about rooms to `Matches`: it registers procedures by name and
 * collections that list a user's rooms and invitations. Each handler parses its input, refuses
 * what it can't read, and answers from a callback when storage or the room is ready, so the
 * callbacks keep copies of the reply and of the user id. Creating a room collects the parameters
 * first, judges them together and then calls `create`. Declining an invitation goes through `with`
 * and `applyAndWrite`, as a change to an existing room.
 */
#include <algorithm>
#include <charconv>

#include "game/foundation/EnumNames.h"
#include "kit/online/records/Json.h"
#include "kit/online/records/ServerConsts.h"
#include "kit/online/records/StatisticRecords.h"
#include "kit/online/server/matches/MatchNews.h"
#include "kit/online/server/matches/MatchRules.h"
#include "kit/online/server/matches/Matches.h"

namespace game::online::systems {

namespace {

constexpr int32_t FewestPlayers = 2;
// Both bounds are inclusive. This one is also the value for a request that gives no readable
// number of players.
constexpr int32_t MostPlayers = 6;
// The time limit arrives as a plain number, and the cast to TimeLimit accepts any number, so
// createByUser looks it up here.
constexpr TimeLimit TimeLimits[] = {TimeLimit::NoLimit, TimeLimit::FiveMinutes, TimeLimit::OneDay,
                                    TimeLimit::TwoDays, TimeLimit::ThreeDays,   TimeLimit::OneWeek};

struct RejectInvitationRPCRequest {
  std::string matchId;
};

/// Reads the parameters of create_match. A missing one is an empty text.
class Parameters {
public:
  explicit Parameters(std::map<std::string, std::string> values) : values(std::move(values)) {}

  std::string Text(std::string_view key) const {
    const auto found = values.find(std::string(key));
    return found == values.end() ? std::string() : found->second;
  }

  // Returns `missing` if the text is empty, doesn't start with a number or is out of range, since
  // from_chars leaves `number` alone then. Digits at the start are enough: "4x" gives 4, while
  // "x4" gives `missing`.
  int32_t Number(std::string_view key, int32_t missing) const {
    const auto text = Text(key);
    int32_t number = missing;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
  }

  /// Reads names of leagues, such as "Bronze, Silver".
  League Leagues(std::string_view key) const {
    // Each league is a bit, so "Bronze, Silver" gives both bits joined by OR. Text without a known
    // name gives 0. League::All is taken only if the text is exactly its name.
    int32_t leagues = 0;
    const auto text = Text(key);
    for (const auto league : {League::Bronze, League::Silver, League::Gold, League::Platinum, League::Diamond}) {
      if (text.find(NameOf(league)) != text.npos) leagues |= static_cast<int32_t>(league);
    }
    return text == NameOf(League::All) ? League::All : static_cast<League>(leagues);
  }

private:
  std::map<std::string, std::string> values;
};

// Makes the text for one match in the user's own list. The actor id is 0 if he has no seat, which
// no seat uses, as ids start at 1.
std::string listEntry(const Match& match, const std::string& userId) {
  const auto* seat = match.FindActorOf(userId);
  MatchDataInUserGames entry = {.label = match.State.label,
                                .actorId = seat ? seat->actorId : 0,
                                .currentActors = {},
                                .moveLimitTimestamp = match.State.moveLimitTimestamp};
  for (const auto& next : match.State.humanActorsOrder) {
    const auto* actor = match.FindActor(next.actorId);
    // Order 0 marks those whose turn it is; there can be several. Entries whose actor is no longer
    // in the match are skipped.
    if (next.order == 0 && actor) entry.currentActors.push_back({actor->actorId, actor->actorName});
  }
  return ToJson(entry);
}

}  // namespace

void Matches::addProcedures() {
  const auto add = [this](std::string_view name, auto function) {
    office.Procedures[std::string(name)] = std::move(function);
  };
  add(ServerMethodsNames::GetLobbyMatchesMethodName, [this](Caller&, const std::string&, Reply<std::string> reply) {
    office.ReadMany(OpenMatchesStatement(), [reply](const Rows& rows) {
      std::map<std::string, std::string> labels;
      // Each label is JSON inside a text value of the outer JSON, so the client has to parse
      // twice.
      for (const auto& match : MatchesOf(rows)) labels[match.Id] = ToJson(match.State.label);
      reply(ToJson(labels));
    });
  });
  add(ServerMethodsNames::CreateMatchMethodName,
      [this](Caller& caller, const std::string& payload, Reply<std::string> reply) {
        createByUser(caller, payload, reply);
      });
  add(ServerMethodsNames::RejectInvitationMethodName,
      [this](Caller& caller, const std::string& payload, Reply<std::string> reply) {
        const auto request = FromJson<RejectInvitationRPCRequest>(payload);
        if (request) {
          reject(caller.UserId, request->matchId, reply);
        } else {
          reply.Refuse(1, "Which room?");
        }
      });
  add(ServerMethodsNames::SumbitServerStatsFromLocalGames,
      [this](Caller& caller, const std::string& payload, Reply<std::string> reply) {
        const auto games = FromJson<CustomLocalGameStatistics>(payload);
        if (!games) return reply.Refuse(1, "No statistics");
        auto changes = games->customStatistics.stats;
        // These values are appended to whatever the client sent under the same names. The number
        // of games played is a single value, so 7 games raise `times` by 1 and the sum by 7,
        // whereas each entry of gamesFinished counts as a value of its own.
        changes["gamesPlayed"].push_back(static_cast<float>(games->gamesPlayed));
        changes["gamesAbandoned"].push_back(static_cast<float>(games->gamesAbandoned));
        for (const auto finished : games->gamesFinished) {
          changes["gamesFinished"].push_back(static_cast<float>(finished));
        }
        office.Storage.Write(AddStatistics(caller.UserId, changes), [reply](WriteResult result) {
          if (result == WriteResult::Written) {
            reply();
          } else {
            reply.Refuse(Unavailable());
          }
        });
      });
}

void Matches::addCollections(Collections& collections) {
  // Users can only list their own rooms and invitations.
  const auto list = [&, this](std::string_view collection, auto find, auto valueOf) {
    collections[std::string(collection)] = [this, find, valueOf](Caller& caller, const ListObjects& request,
                                                                 Reply<std::vector<StoredObject>> reply) {
      // A request for somebody else's list gets an empty list, not an error.
      if (request.UserId != caller.UserId) return reply({});
      // A negative limit becomes 0, and a large one is cut to maxUserRooms.
      const int64_t limit = std::clamp(request.Limit, 0, ServerConsts::maxUserRooms);
      office.Storage.Read(find(caller.UserId, limit), [=, user = caller.UserId](const Rows& rows) {
        std::vector<StoredObject> objects;
        for (const auto& match : MatchesOf(rows)) objects.push_back({match.Id, user, valueOf(match, user)});
        reply(objects);
      });
    };
  };
  list(ServerConsts::UserGamesCollectionStorageName, MatchesOfUserStatement, listEntry);
  list(ServerConsts::InvitationsCollectionStorageName, InvitationsStatement,
       [](const Match& match, const std::string&) { return ToJson(match.State.label); });
}

void Matches::createByUser(Caller& caller, const std::string& payload, const Reply<std::string>& reply) {
  auto values = FromJson<std::map<std::string, std::string>>(payload);
  if (!values) return reply.Refuse(1, "No room");
  const Parameters parameters(std::move(*values));
  RoomState state;
  auto& label = state.label;
  label.name = parameters.Text(ServerConsts::ROOM_DISPLAY_NAME);
  // The default name comes before the checks, so it must meet the same length limit.
  if (label.name.empty()) label.name = caller.DisplayName;
  label.league = parameters.Leagues(ServerConsts::ROOM_LEAGUE_ALLOWED);
  label.maxPlayers = parameters.Number(ServerConsts::ROOM_MAX_PLAYERS_COUNT, MostPlayers);
  label.timeLimit = static_cast<TimeLimit>(parameters.Number(ServerConsts::ROOM_TIME_LIMIT_FOR_MOVE, 0));
  label.roomType = static_cast<MatchType_core>(
      parameters.Number(ServerConsts::ROOM_TYPE, static_cast<int32_t>(MatchType_core::Normal)));
  label.customData.Json = parameters.Text(ServerConsts::ROOM_CUSTOM_PUBLIC_GAME_DATA);
  label.passwordProtected = parameters.Text(ServerConsts::ROOM_PRIVATE_GAME) == "True";
  // A password sent for a room that isn't private is dropped. The last condition of isSound then
  // refuses a private room without a password.
  const auto password = label.passwordProtected ? parameters.Text(ServerConsts::ROOM_PASSWORD) : "";
  state.creationType = RoomCreationType::CreatedByUser;

  // Numbers were cast to enums above without a check, so this is where unknown time limits and
  // room types are stopped. Nothing has been created yet when the request is refused.
  const bool isSound = label.name.size() <= LongestName && password.size() <= LongestName &&
                       label.maxPlayers >= FewestPlayers && label.maxPlayers <= MostPlayers &&
                       std::ranges::find(TimeLimits, label.timeLimit) != std::end(TimeLimits) &&
                       (label.roomType == MatchType_core::Normal || label.roomType == MatchType_core::Ranked) &&
                       IsSoundCustomData(label.customData) && label.passwordProtected == !password.empty();
  if (!isSound) return reply.Refuse(1, "No such room");
  create(caller, std::move(state), password, reply);
}

void Matches::reject(const std::string& userId, const std::string& id, const Reply<std::string>& reply) {
  with(id, [=, this](LiveRoom* room) {
    // A room that can't be found is treated like one without invitations.
    const auto& players = room ? room->State.State.invitationsData.players : std::vector<InvitedPlayerID>();
    // Without an invitation there is nothing to decline, so the answer is still a success. Past
    // this line `room` can't be null, because a null room gives an empty list.
    if (std::ranges::find(players, userId, &InvitedPlayerID::userId) == players.end()) return reply();
    const InvitedPlayerID declined = {userId, InvitationStatus::Declined};
    // This change doesn't pass through Judge, whose rule for INVITE_PLAYER demands a user in the
    // room and yields only the status Sent. Repeat starts the request from the beginning, so that
    // the invitation is looked up again in the present state of the room.
    applyAndWrite(id, *room, {.Match = id, .Changes = {{RoomOpCode::INVITE_PLAYER, ToJson(declined)}}},
                  {.Repeat = [=, this] { reject(userId, id, reply); },
                   .OnSent = [reply](LiveRoom&, const MatchStep&) { reply(); },
                   .Alongside = {RejectStatement(userId, id)}});
  });
}

}  // namespace game::online::systems
