/*
 * Checks the rules of a match as plain function calls, without a server or a connection. Enter,
 * Leave, Judge and DueChanges give lists of changes, and the match takes them over when the
 * fixture passes them to Apply as the next step. The tests move the time by setting now, which is
 * handed to Judge and DueChanges, so deadlines are met to the millisecond.
 */
#include <gtest/gtest.h>

#include "kit/online/records/Json.h"
#include "kit/online/server/matches/MatchRules.h"

namespace game::online::systems {

namespace {

/// A room that the matchmaker has made for two players. Both have entered it and have a seat.
class MatchmadeRoom : public testing::Test {
protected:
  MatchmadeRoom() {
    match.State.creationType = RoomCreationType::Automatchmaking;
    match.State.label.maxPlayers = 2;
    match.State.moveLimitTimestamp = now;
    // Both users are expected before the first one enters.
    for (const auto* user : {"A", "B"}) match.State.expectedActors[user].userId = user;
    for (const auto* user : {"A", "B"}) {
      apply(Enter(match, {user, "", user}));
      send(user, RoomOpCode::JOIN_GAME, JoinGameOpData{user, {}, {{1, user[0]}}});
    }
  }

  // Steps are numbered without gaps, so the new one follows the last step of the match.
  void apply(std::vector<MatchChange> changes) {
    Apply(match, {.Number = match.Step + 1, .Changes = std::move(changes)});
  }

  template <typename T>
  bool send(const std::string& user, RoomOpCode code, const T& record) {
    // A refused operation changes nothing here, as its ruling is dropped before anything is
    // applied.
    auto ruling = Judge(match, {code, ToJson(record), user, now});
    if (!ruling.Refusal.empty()) return false;
    apply(std::move(ruling.Changes));
    return true;
  }

  bool startVote() {
    StartDecisionProcessOpData start;
    start.decisionDefinition.timeForVote = 20'000;
    return send("A", RoomOpCode::START_DECISION_PROCESS_WITH_TIMELIMIT, start);
  }

  bool vote(const std::string& user, DecisionVoteType type) {
    return send(user, RoomOpCode::VOTE_ON_DECISION, VoteOnDecisionOpData{1, {type, {}}});
  }

  std::vector<RoomOpCode> applyDueChanges() {
    auto due = DueChanges(match, now);
    std::vector<RoomOpCode> codes;
    // The codes are noted first, because the changes are moved away when they are applied.
    for (const auto& change : due) codes.push_back(change.Code);
    if (!due.empty()) apply(std::move(due));
    return codes;
  }

  int64_t now = 1'800'000'000'000;
  Match match;
};

TEST_F(MatchmadeRoom, VotesOnceAndWaitsForItsStart) {
  // The room expects A and B, so a third user is turned away.
  EXPECT_EQ(WhyCannotEnter(match, "C"), "LKey_GameClosedKey");
  ASSERT_TRUE(startVote());
  const auto end = match.CurrentDecision()->endVoteTimestamp;
  now += 5'000;
  // A second start returns the vote that is under way.
  ASSERT_TRUE(startVote());
  // A new vote would end 5 seconds later than the first.
  EXPECT_EQ(match.CurrentDecision()->endVoteTimestamp, end);
  EXPECT_TRUE(vote("A", DecisionVoteType::Approve));
  EXPECT_FALSE(vote("A", DecisionVoteType::Reject));
  EXPECT_TRUE(vote("B", DecisionVoteType::Approve));
  now = end;
  // Both have approved, so the end of the voting time sends nobody away.
  EXPECT_EQ(applyDueChanges(), std::vector<RoomOpCode>());
  // The game still hasn't been started 20 seconds after the vote, which cancels the match.
  now = end + 20'000;
  EXPECT_EQ(applyDueChanges(),
            (std::vector{RoomOpCode::ACTOR_KICKED, RoomOpCode::END_DECISION_PROCESS_WITH_TIMELIMIT}));
  EXPECT_TRUE(match.IsCancelled);
}

TEST_F(MatchmadeRoom, IsOverWhenOneDoesNotWantIt) {
  ASSERT_TRUE(startVote());
  EXPECT_TRUE(vote("B", DecisionVoteType::Reject));
  // One rejection is enough. The match doesn't wait for the vote of A, and then refuses it.
  EXPECT_TRUE(match.IsCancelled);
  EXPECT_FALSE(vote("A", DecisionVoteType::Approve));
  apply(Leave(match, "A"));
  apply(Leave(match, "B"));
  EXPECT_FALSE(IsStillNeeded(match));
}

TEST_F(MatchmadeRoom, SendsAwayWhoSaysNothing) {
  ASSERT_TRUE(startVote());
  EXPECT_TRUE(vote("A", DecisionVoteType::Approve));
  // This is exactly the end of the voting time, which already counts as too late.
  now += 20'000;
  EXPECT_EQ(applyDueChanges(), (std::vector{RoomOpCode::ACTOR_KICKED, RoomOpCode::DECISION_TIME_RUN_OUT}));
  EXPECT_EQ(match.State.expectedActors.at("B").actorState, ExpectedActorState::Kicked);
  EXPECT_FALSE(match.FindActorOf("B"));
}

TEST_F(MatchmadeRoom, IsOverWhenOneLeavesBeforeTheStart) {
  ASSERT_TRUE(startVote());
  apply(Leave(match, "B"));
  // Leaving during the vote has the effect of a rejection, and B is marked as kicked.
  EXPECT_TRUE(match.IsCancelled);
  EXPECT_EQ(match.State.expectedActors.at("B").actorState, ExpectedActorState::Kicked);
}

}  // namespace

}  // namespace game::online::systems
