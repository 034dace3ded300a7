#include <gtest/gtest.h>

#include <random>

#include "game/foundation/Base64.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/ComponentTypes.h"

namespace game {

namespace {

using engine::Record;

/// A move with every answer that there is, each field with a value of its own.
MoveInfo everything() {
  RegisterComponentTypes();
  MoveInfo move;
  for (const auto type : engine::ComponentTypes::All()) {
    if (!IsComponentAnswer(type) && !IsBufferAnswer(type)) continue;
    Record answer(type);
    auto* byte = static_cast<char*>(answer.Data());
    for (const auto field : engine::ComponentTypes::Info(type).Fields)
      byte[field.Offset] = static_cast<char>(++*byte + 1);
    auto& action = move.Actions.emplace_back(static_cast<int32_t>(move.Actions.size()));
    action.Skipped = move.Actions.size() % 2 == 0;
    if (IsComponentAnswer(type)) {
      action.ComponentDataList = {answer};
    } else {
      action.BufferElementDataList = {{answer, answer}};
    }
  }
  move.Map = {{40, {12, 1}}, {41, {13, 2}}};
  return move;
}

TEST(MoveTextTest, EveryAnswerArrivesAsItWasSent) {
  const MoveInfo move = everything();
  EXPECT_EQ(move.Actions.size(), 65U);
  EXPECT_EQ(StringToMoveInfo(MoveInfoToString(move)), move);
  EXPECT_EQ(StringToMoveInfo(MoveInfoToString({})), MoveInfo());
}

/// A stream as a formatter of the format's own platform lays it out: objects one after the other, with references.
TEST(MoveTextTest, FollowsReferences) {
  std::string bytes = FromBase64(MoveInfoToString({}));
  EXPECT_EQ(bytes.substr(0, 17), std::string("\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0", 17));
  EXPECT_EQ(bytes.back(), '\x0b');
  // The map of the empty move, moved behind it.
  const std::string inner = "BetterList`1[[Dozez.Logic.EntityCustomIDPair";
  const size_t name = bytes.rfind(inner);
  const size_t begin = name - 6;
  ASSERT_EQ(bytes[begin], '\x05');
  std::string map = bytes.substr(begin, bytes.size() - 1 - begin);
  const std::string id = map.substr(1, 4);
  bytes = bytes.substr(0, begin) + '\x09' + id + map + '\x0b';
  EXPECT_EQ(StringToMoveInfo(ToBase64(bytes)), MoveInfo());
}

TEST(MoveTextTest, RefusesWhatIsNoMove) {
  const std::string bytes = FromBase64(MoveInfoToString(everything()));
  const auto with = [&](std::string_view old, std::string_view changed) {
    std::string other = bytes;
    other.replace(other.find(old), old.size(), changed);
    return StringToMoveInfo(ToBase64(other));
  };
  EXPECT_TRUE(with("Dozez.Logic.BuyA", "Dozez.Logic.BuyA"));
  EXPECT_FALSE(with("Dozez.Logic.BuyA", "Dozez.Logic.BuyX")) << "no such class";
  EXPECT_FALSE(with("Dozez.Logic.BuyA", "Dozez.Logic.Coin")) << "nobody answers so";
  EXPECT_FALSE(with("LogicTolvarine, V", "LogicTolvarinX, V")) << "no such library";
  EXPECT_FALSE(StringToMoveInfo("no base64!"));
  EXPECT_FALSE(StringToMoveInfo(""));

  std::mt19937 random(1);
  for (int round = 0; round < 1'000; ++round) {
    std::string damaged = bytes.substr(0, round % 3 ? bytes.size() : random() % bytes.size());
    for (int change = 0; change < 3 && !damaged.empty(); ++change) {
      damaged[random() % damaged.size()] = static_cast<char>(random() % 4 ? random() : 0xFF);
    }
    StringToMoveInfo(ToBase64(damaged));
  }
}

}  // namespace

}  // namespace game
