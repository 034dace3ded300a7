/*
 * Decides what may happen in a match, without changing the match itself: the functions read a
 * const Match and return changes, each a code with a JSON record, for the caller to apply. A
 * client's request goes to Judge, which finds its rule, checks who asks and when, and lets the
 * rule's function read the record. Enter and Leave cover users who come and go. Time has two
 * functions that must agree: DueAt tells when something is due, and DueChanges works out what it
 * is from the same helpers.
 */
#include "kit/online/server/matches/MatchRules.h"

#include <algorithm>
#include <set>

#include "game/foundation/Base64.h"
#include "game/foundation/PlayerTypes.h"
#include "game/foundation/StringZipper_core.h"
#include "kit/online/records/Json.h"

namespace game::online::systems {

namespace {

// The limits for texts count bytes, not characters, so letters outside ASCII use up more than one.
constexpr size_t LongestMessage = 1'000;
constexpr size_t LongestCustomData = 4'000;
constexpr size_t MostUniques = 16;
/// The largest saved game, in bytes without compression: several times the size of a finished game. Larger ones would
/// block the server while it unpacks them.
constexpr size_t LargestSave = 2'000'000;
constexpr int64_t LongestVote = 300'000;
/// A matchmaker's match is cancelled if its vote doesn't begin within VotePatience, or its game within StartPatience
/// after the vote. All times here are in milliseconds.
constexpr int64_t StartPatience = 20'000;
constexpr int64_t VotePatience = 60'000;
/// How long the server waits for a second device to confirm the result of a ranked game. After that, one report is
/// enough.
constexpr int64_t WitnessPatience = 86'400'000;
/// How long a new match may be empty before it is deleted.
constexpr int64_t EmptyMatchTimeout = 60'000;
/// The part of the time limit after which a player is warned.
constexpr double WarningShare = 0.8;

enum class Who {
  Member,
  /// A member without a seat. Members are the users who are in the room now.
  Newcomer,
  /// A user with a seat, even if he isn't in the room.
  Seated,
  /// A member with a seat.
  Player,
  /// The member whose device saves the game and moves for AI players. He is the owner, too.
  Master,
};
// Running stops at the end of the game, while SinceStart goes on after it, so that the master can
// still save a finished game.
enum class When { Always, BeforeStart, Running, SinceStart };

template <typename T>
MatchChange changeOf(RoomOpCode code, const T& record) {
  return {code, ToJson(record)};
}

// A ruling with a text is a refusal. An empty text means acceptance, even if there are no changes.
Ruling refuse(std::string why) {
  return {std::move(why), {}};
}

template <typename T>
Ruling accept(RoomOpCode code, const T& record) {
  return {{}, {changeOf(code, record)}};
}

/// Whether a saved game can be unpacked.
bool isSoundSave(const std::string& save) {
  // Damaged Base64 or compressed data shows itself as an exception, which becomes a plain false
  // here so that a bad save only leads to a refusal. A save that unpacks to nothing counts as
  // damaged, too.
  try {
    return !StringZipper_core::Unzip(FromBase64(save), LargestSave).empty();
  } catch (const std::exception&) {
    return false;
  }
}

int32_t newActorId(const Match& match) {
  // Ids start at 1 even while nextActorId is still 0, which leaves 0 free to mean that there is no
  // seat.
  return std::max(match.State.actorsData.nextActorId, 1);
}

// AI players have a seat without a user id.
bool isUsersSeat(const ActorData& actor) {
  return !actor.userId.empty();
}

/// The result of a player who leaves the game before its end: he gets the last place that is still free.
MatchChange resultOfLeaver(const Match& match, int32_t actorId, GameResultCreationReason reason, int64_t now) {
  const auto& actors = match.State.actorsData.actors;
  const auto gone = std::ranges::count_if(
      actors, [](const auto& actor) { return actor.second.actorState == ActorState::PernamentlyLeft; });
  GameResult result;
  // The id of a result is its index in gameResults, and `acknowledge` relies on that.
  result.resultId = static_cast<int32_t>(match.State.gameResults.size());
  result.creationTime = now;
  result.creationReason = reason;
  // With four actors of whom nobody has left, the leaver gets place 4, and the next one place 3.
  // The leaver himself must not be marked as PernamentlyLeft yet, or he would get a place too
  // high.
  result.actorsResults[actorId] = {.place = static_cast<int32_t>(std::ssize(actors) - gone),
                                   .humanActorGameResultType = HumanActorGameResultType::NonFinal};
  return changeOf(RoomOpCode::NEW_GAME_RESULT_ESTABLISHED, NewGameResultEstablishedOpData{result.resultId, result});
}

Ruling startGame(const Match& match, const Operation& operation, const StartGameOpData& start) {
  if (!isSoundSave(start.save)) return refuse("The saved game is damaged");
  const auto& actors = match.State.actorsData.actors;
  std::set<int32_t> players;
  // Players are numbered from 0. With three actors, the numbers 0, 1 and 2 must each be used once;
  // entries with an unknown actor or a number out of range are left out here and make the sizes
  // below differ.
  for (const auto& [actorId, player] : start.actorsInGameId) {
    if (actors.contains(actorId) && player >= 0 && player < std::ssize(actors)) players.insert(player);
  }
  // The first comparison finds numbers used twice: 0, 1 and 1 leave a set of two for three actors.
  // The second finds surplus entries for actors who don't exist.
  if (players.size() != actors.size() || start.actorsInGameId.size() != actors.size()) {
    return refuse("Each actor is one player");
  }
  return accept(operation.Code, start);
}

/// Gives a seat to a new actor, unless another actor has one of its unique values.
Ruling takeSeat(const Match& match, const Operation& operation, SeatedActor seated) {
  const auto& label = match.State.label;
  auto& actor = seated.actorData;
  if (label.lobbyState == RoomLobbyState::Full) return refuse("LKey_GameFullKey");
  if (actor.actorName.empty() || actor.actorName.size() > LongestName || !IsSoundCustomData(actor.actorCustomData) ||
      seated.actorUniques.size() > MostUniques) {
    return refuse("No such actor");
  }
  for (const auto& [other, uniques] : match.Uniques) {
    // A value is taken if the same key has the same value for another actor. The same value under
    // a different key doesn't matter.
    const bool isTaken = std::ranges::any_of(seated.actorUniques, [&uniques = uniques](const auto& unique) {
      const auto same = uniques.find(unique.first);
      return same != uniques.end() && same->second == unique.second;
    });
    // `Uniques` may still name actors who are gone; their values are free again.
    if (isTaken && match.FindActor(other)) return refuse("Somebody else has that already");
  }
  // The server gives the id, whatever the record says, so that two seats can't share one.
  actor.actorId = newActorId(match);
  return accept(operation.Code, seated);
}

Ruling joinGame(const Match& match, const Operation& operation, const JoinGameOpData& join) {
  return takeSeat(match, operation,
                  {{.userId = operation.UserId,
                    .actorName = match.State.presences.at(operation.UserId).username,
                    .playerType = PlayerType::Human,
                    .actorCustomData = join.actorCustomData,
                    .actorState = ActorState::Joined},
                   join.actorUniques});
}

Ruling addAIActor(const Match& match, const Operation& operation, const AddAIActorOpData& add) {
  if (!IsAI(add.playerType)) return refuse("No AI player");
  return takeSeat(match, operation,
                  {{.actorName = add.actorName,
                    .playerType = add.playerType,
                    .actorCustomData = add.actorCustomData,
                    .actorState = ActorState::CreatedAsAI},
                   add.actorUniques});
}

Ruling updateAIActor(const Match& match, const Operation& operation, const UpdateAIActorOpData& update) {
  const auto* actor = match.FindActor(update.actorId);
  // A missing type passes, and so does an empty name: an update needn't carry every property.
  const bool isSoundType = !update.playerType || IsAI(*update.playerType);
  if (!actor || !IsAI(actor->playerType) || !isSoundType || update.actorName.size() > LongestName ||
      !IsSoundCustomData(update.actorCustomData)) {
    return refuse("No AI player");
  }
  return accept(operation.Code, update);
}

Ruling removeAIActor(const Match& match, const Operation& operation, const RemoveAIActorOpData& remove) {
  const auto* actor = match.FindActor(remove.actorId);
  return actor && IsAI(actor->playerType) ? accept(operation.Code, remove) : refuse("No AI player");
}

Ruling invite(const Match& match, const Operation& operation, const SendInvitationOpData& invitation) {
  if (invitation.userId.empty() || match.State.presences.contains(invitation.userId)) return refuse("He is there");
  return accept(operation.Code, InvitedPlayerID{invitation.userId, InvitationStatus::Sent});
}

Ruling saveGame(const Match&, const Operation& operation, const SaveGameOpData& save) {
  return isSoundSave(save.save) ? accept(operation.Code, save) : refuse("The saved game is damaged");
}

/// Whether a second device must confirm the result: in ranked games with more than one user.
bool needsWitness(const Match& match) {
  const auto people =
      std::ranges::count_if(match.State.actorsData.actors, [](const auto& actor) { return isUsersSeat(actor.second); });
  return match.State.label.roomType == MatchType_core::Ranked && people > 1;
}

/// Ends the game with these places. Players who have left early already have a result.
Ruling establishEnd(const Match& match, const std::vector<EndGamePlace>& places, int64_t now) {
  // Makes two changes: the end of the game, and then its result. It fails if a place belongs to an
  // unknown actor.
  GameResult result;
  result.resultId = static_cast<int32_t>(match.State.gameResults.size());
  result.creationTime = now;
  result.creationReason = GameResultCreationReason::GameEnded;
  for (const auto& [actorId, place] : places) {
    const auto* actor = match.FindActor(actorId);
    if (!actor) return refuse("No such actor");
    // Somebody who was kicked got his result at that time, and a second one would contradict it.
    if (!actor->kickedUserId.empty()) continue;
    const bool isHuman = actor->playerType == PlayerType::Human;
    result.actorsResults[actorId] = {.place = place,
                                     .humanActorGameResultType = isHuman ? HumanActorGameResultType::Final
                                                                         : HumanActorGameResultType::NotApplicable};
  }
  auto ruling = accept(RoomOpCode::END_GAME, EndGameOpData_Response{now});
  ruling.Changes.push_back(
      changeOf(RoomOpCode::NEW_GAME_RESULT_ESTABLISHED, NewGameResultEstablishedOpData{result.resultId, result}));
  return ruling;
}

Ruling endGame(const Match& match, const Operation& operation, const EndGameOpData& end) {
  // Without a witness the master's report alone decides. In games that need one, any player in the
  // room may report, as the reports are compared.
  if (!needsWitness(match) && !IsMaster(match, operation.UserId)) return refuse("He may not do that");
  auto places = end.endGameActorPlaces;
  // The lists are compared as a whole below, so equal places in a different order must become
  // equal lists. GAME_END_SEEN carries the sorted list for the same reason.
  std::ranges::sort(places);
  // The end is worked out even if it must wait for a witness, because this is also the check for
  // unknown actors.
  auto ended = establishEnd(match, places, operation.Now);
  // A user can't confirm his own report by sending it twice. If A reports, the answer is
  // GAME_END_SEEN; if B then reports the same places, the game ends.
  const bool isConfirmed = std::ranges::any_of(match.ReportedResults, [&](const auto& report) {
    return report.first != operation.UserId && report.second.endGameActorPlaces == places;
  });
  if (!ended.Refusal.empty() || isConfirmed || !needsWitness(match)) return ended;
  return accept(RoomOpCode::GAME_END_SEEN, GameEndSeenOpData{operation.UserId, places, operation.Now});
}

Ruling move(const Match& match, const Operation& operation, const MoveInfoOpData& made) {
  if (made.move.empty()) return refuse("No move");
  // The sender and the master flag are filled in here, and what the request says about them is
  // ignored.
  return accept(operation.Code, MoveInfoOpData{made.move, operation.UserId, IsMaster(match, operation.UserId)});
}

Ruling setOrder(const Match& match, const Operation& operation, const UpdateActorsInGameOrderOpData& order) {
  for (const auto& next : order.humanActorsOrder) {
    if (!match.FindActor(next.actorId)) return refuse("No such actor");
  }
  // The time limit starts anew if the request asks for it or if none has started yet. Otherwise
  // the old timestamp is kept, so that a new order alone gives nobody more time.
  const bool isNew = order.updateTimeLimitTimestamp || match.State.moveLimitTimestamp == 0;
  return accept(operation.Code, UpdateActorsInGameOrderOpData_Response{
                                    order.humanActorsOrder, isNew ? operation.Now : match.State.moveLimitTimestamp});
}

/// Turns actors into AI players. Only actors whose users have left for good are changed.
Ruling convert(const Match& match, const Operation&, const UpdateAIActorsListOpData& list) {
  // Actors who may not be converted are skipped rather than refused, so the ruling can be an
  // acceptance without changes.
  Ruling ruling;
  for (const auto actorId : list.actorIds) {
    if (std::ranges::find(match.ActorsToConvert, actorId) == match.ActorsToConvert.end()) continue;
    // One list becomes a separate UPDATE_AI_ACTOR for each actor. These changes don't pass through
    // updateAIActor, which would refuse them because the seats aren't AI players yet.
    ruling.Changes.push_back(changeOf(RoomOpCode::UPDATE_AI_ACTOR,
                                      UpdateAIActorOpData{.actorId = actorId, .playerType = PlayerType::AIHard}));
  }
  return ruling;
}

// The request is accepted but changes nothing in the match. Judge has still checked the sender,
// the time and the form of the record.
Ruling submitStatistics(const Match&, const Operation&, const SubmitStatisticsOpData&) {
  return {};
}

Ruling abandon(const Match& match, const Operation& operation) {
  // The pointer can't be null, because the rule demands Who::Seated.
  const auto& actor = *match.FindActorOf(operation.UserId);
  auto ruling = accept(operation.Code, AbandonGameOpData_Response{actor.actorId, actor.userId});
  if (match.IsStarted() && !match.IsEnded()) {
    // The place is worked out from the match before the change above, so the leaver isn't counted
    // among those who are gone. Before the start or after the end he gets no result.
    ruling.Changes.push_back(
        resultOfLeaver(match, actor.actorId, GameResultCreationReason::ActorAbandonGame, operation.Now));
  }
  return ruling;
}

Ruling updateActor(const Match& match, const Operation& operation, const UpdateActorPropertiesOpData& update) {
  const auto* actor = match.FindActor(update.actorId);
  // The id comes from the request, so it must be compared with the sender's own seat. AI seats
  // fail this check as well, since they have no user.
  if (!actor || actor->userId != operation.UserId) return refuse("Another one's seat");
  if (!IsSoundCustomData(update.actorCustomData)) return refuse("Too long");
  // The name is left out: a player always has the name of his account.
  return accept(operation.Code, UpdateActorPropertiesOpData{update.actorId, "", update.actorCustomData});
}

Ruling say(const Match&, const Operation& operation, const ChatMessageOpData& message) {
  if (message.chatMessage.empty() || message.chatMessage.size() > LongestMessage) return refuse("No message");
  return accept(operation.Code, ChatMessageOpData_Response{operation.UserId, message.chatMessage, operation.Now,
                                                           message.chatCustomData});
}

// The same check serves the public and the private data of a room; the code of the operation keeps
// the two apart.
template <typename T>
Ruling setCustomData(const Match&, const Operation& operation, const T& update) {
  return IsSoundCustomData(update.customData) ? accept(operation.Code, update) : refuse("Too long");
}

/// Starts the vote on a matchmaker's match. If there is one already, the answer is that vote.
Ruling startVote(const Match& match, const Operation& operation, const StartDecisionProcessOpData& start) {
  const auto& definition = start.decisionDefinition;
  if (match.State.creationType != RoomCreationType::Automatchmaking) return refuse("Nobody votes here");
  if (definition.timeForVote <= 0 || definition.timeForVote > LongestVote ||
      !IsSoundCustomData(definition.customData)) {
    return refuse("No such vote");
  }
  if (const auto* running = match.CurrentDecision()) {
    return accept(operation.Code, StartDecisionProcessOpData_Response{*running});
  }
  // The server sets the end of the vote by its own clock: with timeForVote 30'000, it is 30
  // seconds after the request.
  return accept(operation.Code,
                StartDecisionProcessOpData_Response{{.decisionId = match.State.decisions.nextDecisionId + 1,
                                                     .decisionState = DecisionState::AwaitingUsersVotes,
                                                     .decisionDefinition = definition,
                                                     .endVoteTimestamp = operation.Now + definition.timeForVote}});
}

Ruling vote(const Match& match, const Operation& operation, const VoteOnDecisionOpData& vote) {
  const auto* decision = match.CurrentDecision();
  const bool isOpen = decision && decision->decisionId == vote.decisionId && !match.IsCancelled;
  const bool isSoundVote =
      (vote.vote.voteType == DecisionVoteType::Approve || vote.vote.voteType == DecisionVoteType::Reject) &&
      IsSoundCustomData(vote.vote.customData);
  // Each user has one vote, and it can't be changed. The id must be that of the present vote, so
  // that a late message can't count for a newer one.
  if (!isOpen || !isSoundVote || decision->votes.contains(operation.UserId)) return refuse("The vote is over");
  const auto actorId = match.FindActorOf(operation.UserId)->actorId;
  auto ruling =
      accept(operation.Code, VoteOnDecisionOpData_Response{vote.decisionId, vote.vote, operation.UserId, actorId});
  // One rejection is enough to end the vote. The vote itself comes first in the list, so that
  // clients learn who rejected before they learn that it is over.
  if (vote.vote.voteType == DecisionVoteType::Reject) {
    ruling.Changes.push_back(
        changeOf(RoomOpCode::END_DECISION_PROCESS_WITH_TIMELIMIT, EndDecisionProcessOpData{vote.decisionId, {}}));
  }
  return ruling;
}

Ruling acknowledge(const Match& match, const Operation& operation, const GameResultAcknowledgementOpData& seen) {
  // With two results, the ids 0 and 1 are valid.
  if (seen.gameResultId < 0 || seen.gameResultId >= std::ssize(match.State.gameResults)) return refuse("No result");
  return accept(operation.Code,
                GameResultAcknowledgementOpData_Response{seen.gameResultId, operation.UserId, operation.Now});
}

// Adapts a function that takes a parsed record to the plain signature that Rule needs. The type of
// the record is deduced from the function's third parameter, so a new request only needs a
// function and a line in Rules. A record that can't be parsed is refused before the function runs.
template <auto Function>
struct Reading;
template <typename T, Ruling (*Function)(const Match&, const Operation&, T)>
struct Reading<Function> {
  static Ruling Call(const Match& match, const Operation& operation) {
    const auto record = FromJson<std::remove_cvref_t<T>>(operation.State);
    return record ? Function(match, operation, *record) : refuse("Not the record of this operation");
  }
};

// One line of the table that Judge searches. The functions behind `Judge` rely on By and At having
// been checked: some use a seat or a presence without testing for null.
struct Rule {
  RoomOpCode Code;
  Who By;
  When At;
  Ruling (*Judge)(const Match& match, const Operation& operation);
};

/// The requests that members may send. All other codes are only sent by the server.
constexpr Rule Rules[] = {
    {RoomOpCode::START_GAME, Who::Master, When::BeforeStart, Reading<startGame>::Call},
    {RoomOpCode::JOIN_GAME, Who::Newcomer, When::BeforeStart, Reading<joinGame>::Call},
    {RoomOpCode::ADD_AI_ACTOR, Who::Master, When::BeforeStart, Reading<addAIActor>::Call},
    {RoomOpCode::UPDATE_AI_ACTOR, Who::Master, When::BeforeStart, Reading<updateAIActor>::Call},
    {RoomOpCode::REMOVE_AI_ACTOR, Who::Master, When::BeforeStart, Reading<removeAIActor>::Call},
    {RoomOpCode::INVITE_PLAYER, Who::Member, When::BeforeStart, Reading<invite>::Call},
    {RoomOpCode::SAVE_GAME, Who::Master, When::SinceStart, Reading<saveGame>::Call},
    {RoomOpCode::END_GAME, Who::Player, When::Running, Reading<endGame>::Call},
    {RoomOpCode::MOVE_INFO, Who::Player, When::Running, Reading<move>::Call},
    {RoomOpCode::UPDATE_ACTORS_IN_GAME_ORDER, Who::Master, When::SinceStart, Reading<setOrder>::Call},
    {RoomOpCode::UPDATE_AI_ACTORS_LIST, Who::Master, When::SinceStart, Reading<convert>::Call},
    {RoomOpCode::SUBMIT_STATISTICS, Who::Master, When::SinceStart, Reading<submitStatistics>::Call},
    {RoomOpCode::ABANDON_GAME, Who::Seated, When::Always, abandon},
    {RoomOpCode::UPDATE_ACTOR_PROPERTIES, Who::Member, When::Always, Reading<updateActor>::Call},
    {RoomOpCode::CHAT_MESSAGE, Who::Member, When::Always, Reading<say>::Call},
    {RoomOpCode::UPDATE_CUSTOM_PUBLIC_ROOM_DATA, Who::Master, When::Always,
     Reading<setCustomData<UpdateCustomPublicRoomDataOpData>>::Call},
    {RoomOpCode::UPDATE_CUSTOM_ROOM_DATA, Who::Master, When::Always,
     Reading<setCustomData<UpdateCustomRoomDataOpData>>::Call},
    {RoomOpCode::START_DECISION_PROCESS_WITH_TIMELIMIT, Who::Master, When::BeforeStart, Reading<startVote>::Call},
    {RoomOpCode::VOTE_ON_DECISION, Who::Player, When::BeforeStart, Reading<vote>::Call},
    {RoomOpCode::GAME_RESULT_ACKNOWLEDGMENT, Who::Member, When::Always, Reading<acknowledge>::Call},
};

bool isAllowed(Who who, const Match& match, const std::string& userId) {
  const bool isThere = match.State.presences.contains(userId);
  const bool isSeated = match.FindActorOf(userId) != nullptr;
  switch (who) {
    case Who::Member:
      return isThere;
    case Who::Newcomer:
      return isThere && !isSeated;
    case Who::Seated:
      return isSeated;
    case Who::Player:
      return isThere && isSeated;
    case Who::Master:
      // Being the master isn't enough: he must be in the room as well, because his device does the
      // work.
      return isThere && IsMaster(match, userId);
  }
  return false;
}

bool isTime(When when, const Match& match) {
  switch (when) {
    case When::Always:
      return true;
    case When::BeforeStart:
      return !match.IsStarted() && !match.IsCancelled;
    case When::Running:
      return match.IsStarted() && !match.IsEnded();
    case When::SinceStart:
      return match.IsStarted();
  }
  return false;
}

/// The actors whose time limit is running: it is their turn, and they haven't moved since the order was last set.
std::vector<int32_t> awaitedActors(const Match& match) {
  std::vector<int32_t> awaited;
  // Without a limit nobody is awaited, so DueAt sets no time for a warning or a kick.
  if (!match.IsStarted() || match.IsEnded() || match.State.label.timeLimit == TimeLimit::NoLimit) return awaited;
  for (const auto& next : match.State.humanActorsOrder) {
    const auto* actor = match.FindActor(next.actorId);
    const bool hasMoved =
        actor && std::ranges::find(match.MovedSinceOrder, actor->userId) != match.MovedSinceOrder.end();
    // Several actors can have order 0 at once, and each is awaited until he has moved. AI players
    // are left out, as no user could be warned or kicked.
    if (next.order == 0 && actor && isUsersSeat(*actor) && !hasMoved) awaited.push_back(next.actorId);
  }
  return awaited;
}

int64_t warningTime(const Match& match) {
  // The value of the limit is in milliseconds: with a limit of 100'000, the warning comes 80'000
  // after the timestamp and the kick 20'000 later.
  return match.State.moveLimitTimestamp +
         static_cast<int64_t>(WarningShare * static_cast<double>(match.State.label.timeLimit));
}

int64_t kickTime(const Match& match) {
  return match.State.moveLimitTimestamp + static_cast<int64_t>(match.State.label.timeLimit);
}

bool isAccepted(const Match& match) {
  const auto* decision = match.CurrentDecision();
  // Counting is enough, without a look at the votes themselves, because a single rejection has
  // already ended the vote.
  return decision && decision->votes.size() == match.State.expectedActors.size();
}

int64_t patienceEnds(const Match& match) {
  const auto* decision = match.CurrentDecision();
  // Before the start, moveLimitTimestamp is the time from which the wait for a vote is measured.
  // Afterwards the end of the vote takes its place: if that is 100'000, an accepted match has
  // until 120'000 to start, and one with votes missing is over at 100'000.
  if (!decision) return match.State.moveLimitTimestamp + VotePatience;
  return decision->endVoteTimestamp + (isAccepted(match) ? StartPatience : 0);
}

/// Cancels a matchmaker's match before its start, and kicks these actors. `how` is the code of the message that ends
/// the vote.
std::vector<MatchChange> cancelMatch(const Match& match, std::vector<int32_t> kicked, ActorKickReason reason,
                                     RoomOpCode how) {
  // The id isn't read from CurrentDecision, because a match can also be cancelled when no vote has
  // begun.
  const auto decisionId = match.State.decisions.nextDecisionId;
  return {changeOf(RoomOpCode::ACTOR_KICKED, ActorKickedOpData_Response{std::move(kicked), reason}),
          how == RoomOpCode::DECISION_TIME_RUN_OUT ? changeOf(how, DecisionTimeHasRunOutOpData{decisionId})
                                                   : changeOf(how, EndDecisionProcessOpData{decisionId, {}})};
}

std::vector<MatchChange> endVote(const Match& match) {
  const auto* decision = match.CurrentDecision();
  // If nobody began the vote, or everybody voted and the game still didn't start, no single player
  // is to blame, so the match is cancelled without kicking anyone.
  if (!decision || isAccepted(match)) {
    return cancelMatch(match, {}, ActorKickReason::LeftRoomAsExpectedBeforeGameStarted,
                       RoomOpCode::END_DECISION_PROCESS_WITH_TIMELIMIT);
  }
  // Otherwise the time ran out, and those who haven't voted are kicked.
  std::vector<int32_t> silent;
  for (const auto& [actorId, actor] : match.State.actorsData.actors) {
    if (!decision->votes.contains(actor.userId)) silent.push_back(actorId);
  }
  return cancelMatch(match, std::move(silent), ActorKickReason::NoVoteOnDecision, RoomOpCode::DECISION_TIME_RUN_OUT);
}

/// The reported result of a ranked game that still lacks a confirmation; null if reports differ or a present player
/// hasn't reported yet.
const GameEndSeenOpData* unconfirmedEnd(const Match& match) {
  const auto& reports = match.ReportedResults;
  if (reports.empty() || !match.IsStarted() || match.IsEnded()) return nullptr;
  // The pointer returned leads into the match's own reports, so it must not be used after the
  // match is gone.
  const auto& first = reports.begin()->second;
  const bool isAgreed = std::ranges::all_of(
      reports, [&first](const auto& other) { return other.second.endGameActorPlaces == first.endGameActorPlaces; });
  // Only users with a seat are expected to report. Spectators don't hold up the result, nor do
  // players who have left the room.
  const bool isAnybodySilent = std::ranges::any_of(match.State.presences, [&](const auto& user) {
    return match.FindActorOf(user.first) && !reports.contains(user.first);
  });
  return isAgreed && !isAnybodySilent ? &first : nullptr;
}

bool awaitsStart(const Match& match) {
  return match.State.creationType == RoomCreationType::Automatchmaking && !match.IsStarted() && !match.IsCancelled;
}

}  // namespace

bool IsSoundCustomData(const CustomData& data) {
  // Less than FromJson allows, because the data are nested in other records.
  constexpr int MostLevels = 32;
  // The length is checked first, so the parser never sees more than LongestCustomData bytes. Data
  // that aren't there are accepted.
  return data.Json.size() <= LongestCustomData && (!data.IsThere() || FromJson<CustomData>(data.Json, MostLevels));
}

Ruling Judge(const Match& match, const Operation& operation) {
  const auto rule = std::ranges::find(Rules, operation.Code, &Rule::Code);
  if (rule == std::end(Rules)) return refuse("Only the server does that");
  // This comes before isAllowed, which would refuse a seated user as well, but with a less helpful
  // reason.
  if (operation.Code == RoomOpCode::JOIN_GAME && match.FindActorOf(operation.UserId)) {
    return refuse("Player already joined.");
  }
  // Both checks must come before the rule's function, which counts on them.
  if (!isAllowed(rule->By, match, operation.UserId)) return refuse("He may not do that");
  if (!isTime(rule->At, match)) return refuse("Not at this time");
  return rule->Judge(match, operation);
}

// An empty text means that he may enter. A user with a seat may come back at any time, even if the
// game has started or the room is full.
std::string WhyCannotEnter(const Match& match, const std::string& userId) {
  if (match.FindActorOf(userId)) return {};
  if (match.IsCancelled || match.IsStarted()) return "LKey_GameClosedKey";
  const auto& expected = match.State.expectedActors;
  // An empty list of expected users leaves the room open to everybody.
  if (!expected.empty() && !expected.contains(userId)) return "LKey_GameClosedKey";
  return match.State.label.lobbyState == RoomLobbyState::Full ? "LKey_GameFullKey" : "";
}

std::vector<MatchChange> Enter(const Match& match, const UserPresence& user) {
  // Entering twice gives no changes, so repeating the call does no harm.
  if (match.State.presences.contains(user.userId)) return {};
  const auto* actor = match.FindActorOf(user.userId);
  return {changeOf(RoomOpCode::USER_JOINED_ROOM,
                   UserJoinRoom_Response{user, actor ? std::optional(actor->actorId) : std::nullopt})};
}

std::vector<MatchChange> Leave(const Match& match, const std::string& userId) {
  const auto user = match.State.presences.find(userId);
  if (user == match.State.presences.end()) return {};
  const auto* actor = match.FindActorOf(userId);
  const auto actorId = actor ? std::optional(actor->actorId) : std::nullopt;
  std::vector<MatchChange> changes;
  // A matchmaker's match can't go on without one of its users, so leaving it before the start
  // cancels it, even if he had no seat yet; then the list of kicked actors is empty. Once it is
  // cancelled, the others simply leave.
  if (awaitsStart(match)) {
    changes = cancelMatch(match, actor ? std::vector{actor->actorId} : std::vector<int32_t>(),
                          ActorKickReason::LeftRoomAsExpectedBeforeGameStarted,
                          RoomOpCode::END_DECISION_PROCESS_WITH_TIMELIMIT);
  }
  changes.push_back(changeOf(RoomOpCode::USER_LEFT_ROOM, UserLeftRoom_Response{user->second, actorId}));
  return changes;
}

// Returns the time of the next thing to do, or 0 if there is nothing to wait for. The order of the
// checks decides which wait counts: an abandoned match first, then one that hasn't started, and
// then running time limits before unconfirmed results.
int64_t DueAt(const Match& match) {
  if (!IsStillNeeded(match)) return match.State.moveLimitTimestamp + EmptyMatchTimeout;
  if (awaitsStart(match)) return patienceEnds(match);
  if (awaitedActors(match).empty()) {
    const auto* end = unconfirmedEnd(match);
    // If the match doesn't need a witness any more, the report is due at its own timestamp, that
    // is, at once.
    return end ? end->timestamp + (needsWitness(match) ? WitnessPatience : 0) : 0;
  }
  return match.IsWarned ? kickTime(match) : warningTime(match);
}

std::vector<MatchChange> DueChanges(const Match& match, int64_t now) {
  const auto due = DueAt(match);
  // An abandoned match needs no changes: any step deletes it.
  if (due == 0 || now < due || !IsStillNeeded(match)) return {};
  if (awaitsStart(match)) return endVote(match);
  const auto awaited = awaitedActors(match);
  // `unconfirmedEnd` can't be null here: with nobody awaited, `due` is other than 0 only if there
  // is such a result.
  if (awaited.empty()) return establishEnd(match, unconfirmedEnd(match)->endGameActorPlaces, now).Changes;
  // Before the kick time, only the warning can be due. If this runs late and the kick time has
  // passed as well, the players are kicked without a warning.
  if (now < kickTime(match)) {
    return {changeOf(RoomOpCode::TIME_LIMIT_WARNING, TimeLimitWarningOpData{awaited, match.State.moveLimitTimestamp})};
  }
  std::vector<MatchChange> changes = {
      changeOf(RoomOpCode::ACTOR_KICKED, ActorKickedOpData_Response{awaited, ActorKickReason::TimeLimitExeeded})};
  // Each kicked player needs a result with an id and a place of his own, so `kicked` is updated after each of them.
  auto kicked = match;
  // With four actors and two of them awaited, the first gets place 4 and the second place 3, and
  // their results get consecutive ids. The changes to the copy are for this count alone and aren't
  // returned.
  for (const auto actorId : awaited) {
    changes.push_back(resultOfLeaver(kicked, actorId, GameResultCreationReason::ActorKicked, now));
    kicked.State.gameResults.emplace_back();
    kicked.State.actorsData.actors[actorId].actorState = ActorState::PernamentlyLeft;
  }
  return changes;
}

// An empty match is kept as long as a user with a seat may come back, which means that he isn't
// listed in LeftAfterEnd. AI players alone don't keep it, and a cancelled match is only needed
// while somebody is in the room.
bool IsStillNeeded(const Match& match) {
  if (!match.State.presences.empty()) return true;
  return !match.IsCancelled && std::ranges::any_of(match.State.actorsData.actors, [&match](const auto& actor) {
    const auto& userId = actor.second.userId;
    return !userId.empty() && std::ranges::find(match.LeftAfterEnd, userId) == match.LeftAfterEnd.end();
  });
}

}  // namespace game::online::systems
