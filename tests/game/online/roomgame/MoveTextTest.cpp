#include <gtest/gtest.h>

#include <random>

#include "game/foundation/Base64.h"
#include "game/online/roomgame/movetext/MoveText.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/ComponentTypes.h"

namespace game {

namespace {

using engine::Record;

/// A move with all kinds of answers, in which each field has another value.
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

/// Checks that a move can be read if its objects stand one after the other, with references between them, as other
/// programs write them. MoveInfoToString nests the objects instead.
TEST(MoveTextTest, FollowsReferences) {
  std::string bytes = FromBase64(MoveInfoToString({}));
  EXPECT_EQ(bytes.substr(0, 17), std::string("\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0", 17));
  EXPECT_EQ(bytes.back(), '\x0b');
  // Takes the list of custom ids out of the empty move, puts it behind the move, and leaves a reference to it.
  const std::string inner = "BetterList`1[[Dozez.Logic.EntityCustomIDPair";
  const size_t name = bytes.rfind(inner);
  const size_t begin = name - 6;
  ASSERT_EQ(bytes[begin], '\x05');
  std::string map = bytes.substr(begin, bytes.size() - 1 - begin);
  const std::string id = map.substr(1, 4);
  bytes = bytes.substr(0, begin) + '\x09' + id + map + '\x0b';
  EXPECT_EQ(StringToMoveInfo(ToBase64(bytes)), MoveInfo());
}

/// The text of a move that refers to the same action `actions` times, in it to the same list `lists` times, and in that
/// to the same answer `answers` times. `unknown` are names of additional members of the action.
std::string repeated(int actions, int lists, int answers, const std::vector<std::string>& unknown = {}) {
  enum Id {
    Move = 1,
    Actions,
    Map,
    Action,
    Components,
    Buffers,
    Buffer,
    Answer,
    ActionArray,
    BufferArray,
    AnswerArray
  };
  enum Library { Core = 100, Rules };
  const auto number = [](int32_t value) { return std::string(reinterpret_cast<const char*>(&value), sizeof(value)); };
  const auto text = [](const std::string& value) {
    const auto size = value.size();
    return (size < 128 ? std::string(1, static_cast<char>(size))
                       : std::string{static_cast<char>(size | 128), static_cast<char>(size >> 7)}) +
           value;
  };
  const auto reference = [&](Id id) { return "\x09" + number(id); };
  const auto rules = [](const std::string& name) { return "Dozez.Logic." + name; };
  const auto listOf = [](const std::string& name, const std::string& library) {
    return "BetterList`1[[" + name + ", " + library + "]]";
  };
  const std::string null = "\x0a";
  const std::string core = "DozezCoreLogic, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
  const std::string logic = "LogicTolvarine, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";

  std::string bytes = std::string(1, '\0') + number(Move) + number(-1) + number(1) + number(0);
  bytes += "\x0c" + number(Core) + text(core) + "\x0c" + number(Rules) + text(logic);
  // Writes an object. Each member is given by its name, the code of its type and its bytes. The codes are 8 for a
  // number, 1 for a bool and 0 for an object.
  const auto object = [&](Id id, const std::string& name, Library library,
                          const std::vector<std::tuple<std::string, char, std::string>>& members) {
    std::string names, kinds, types, values;
    for (const auto& [member, kind, value] : members) {
      names += text(member);
      kinds += kind == 0 ? '\4' : '\0';
      types += kind == 0 ? text("") + number(Core) : std::string(1, kind);
      values += value;
    }
    bytes += "\x05" + number(id) + text(name) + number(static_cast<int32_t>(members.size())) + names + kinds + types +
             number(library) + values;
  };
  const auto list = [&](Id id, const std::string& name, const std::string& buffer, int size) {
    object(id, name, Core, {{"buffer", 0, buffer}, {"size", 8, number(size)}});
  };
  const auto array = [&](Id id, const std::string& name, Library library, int size, Id element) {
    bytes +=
        "\x07" + number(id) + std::string(1, '\0') + number(1) + number(size) + "\x04" + text(name) + number(library);
    for (int i = 0; i < size; ++i) bytes += reference(element);
  };
  const auto buffers = listOf(rules("IBufferActionData"), logic);
  const std::string no(1, '\0');
  object(Move, rules("MoveInfo"), Rules, {{"Actions", 0, reference(Actions)}, {"Map", 0, reference(Map)}});
  list(Actions, listOf(rules("ActionInfo"), logic), reference(ActionArray), actions);
  list(Map, listOf(rules("EntityCustomIDPair"), logic), null, 0);
  std::vector<std::tuple<std::string, char, std::string>> ofAction = {{"PlayerID", 8, number(0)},
                                                                      {"Skipped", 1, no},
                                                                      {"AutomaticAction", 1, no},
                                                                      {"CantUndo", 1, no},
                                                                      {"ComponentDataList", 0, reference(Components)},
                                                                      {"BufferElementDataList", 0, reference(Buffers)}};
  for (const auto& name : unknown) ofAction.insert(ofAction.begin(), {name, 1, no});
  object(Action, rules("ActionInfo"), Rules, ofAction);
  list(Components, listOf(rules("IActionData"), logic), null, 0);
  list(Buffers, listOf(buffers, core), reference(BufferArray), lists);
  list(Buffer, buffers, reference(AnswerArray), answers);
  object(Answer, rules("BuildHousesA"), Rules, {{"i", 8, number(1)}, {"v", 8, number(1)}});
  array(ActionArray, rules("ActionInfo"), Rules, actions, Action);
  array(BufferArray, buffers, Core, lists, Buffer);
  array(AnswerArray, rules("IBufferActionData"), Rules, answers, Answer);
  return ToBase64(bytes + "\x0b");
}

TEST(MoveTextTest, AShortTextBecomesNoEndlessMove) {
  const auto move = StringToMoveInfo(repeated(3, 2, 4));
  ASSERT_TRUE(move);
  EXPECT_EQ(move->Actions.at(2).BufferElementDataList.at(1).size(), 4U);
  const auto endless = repeated(200, 200, 200);
  EXPECT_LT(endless.size(), 10'000U);
  EXPECT_FALSE(StringToMoveInfo(endless));
  EXPECT_TRUE(StringToMoveInfo(repeated(3, 0, 0, {"Weather"})));
  EXPECT_FALSE(StringToMoveInfo(repeated(3, 0, 0, std::vector<std::string>(1'000, "Weather"))));
  EXPECT_FALSE(StringToMoveInfo(repeated(3, 0, 0, {std::string(1'000, 'x')})));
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
  // The rules would refuse these moves as well, but with an error in the log each time.
  ActionInfo inList(0);
  inList.BufferElementDataList = {{engine::Record::Of(BuyA{1})}};
  ActionInfo alone(0);
  alone.ComponentDataList = {engine::Record::Of(GainGoodA{})};
  ActionInfo nothing(0);
  nothing.BufferElementDataList = {{}};
  for (const auto& action : {inList, alone, nothing}) EXPECT_FALSE(StringToMoveInfo(MoveInfoToString({{action}, {}})));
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
