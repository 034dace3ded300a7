#include <gtest/gtest.h>

#include <algorithm>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "engine/world/WorldFile.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/JsonDictionary.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/BoardTemplate.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "tests/game/gameplay/board/RandomPlayer.h"
#include "tests/game/rules/Games.h"

namespace {

using namespace game;

/// Undo hides nothing again that was shown, and what showed it stays final.
bool staysAfterUndo(const engine::World& world, Entity entity, engine::ComponentType type) {
  return type == engine::ComponentTypes::Of<SecretEntityTag>() ||
         (type == engine::ComponentTypes::Of<CantUndoTag>() && world.Has<PotentiallyCantUndoTag>(entity));
}

/// What a world holds, entity by entity in order of creation. Unlike its bytes it tells nothing of free handles.
std::string contents(GameModel& model) {
  // The offer of a building that is still to come follows the colonists with every action, not with an undo.
  model.GetSystem<BuildHousesSystem>().AfterActionUpdate({});
  const engine::World& world = model.World();
  std::string text;
  for (const Entity entity : world.Entities()) {
    text += fmt::format("({}:{})", entity.Index, entity.Version);
    for (const auto type : world.ComponentsOf(entity)) {
      if (staysAfterUndo(world, entity, type)) continue;
      if (engine::ComponentTypes::Info(type).Shape == engine::ComponentShape::Buffer) {
        text += fmt::format(" {}[", engine::ComponentTypes::Info(type).Name);
        for (const auto& element : world.GetBufferRecords(entity, type)) text += Describe(type, element.Data());
        text += "]";
      } else {
        text += " " + Describe(type, world.GetRecord(entity, type).Data());
      }
    }
    text += "\n";
  }
  return text;
}

/// The first lines that differ.
std::string difference(const std::string& left, const std::string& right) {
  const auto at = std::ranges::mismatch(left, right).in1 - left.begin();
  if (left == right) return "";
  const auto line = [&](const std::string& text) {
    const size_t start = text.rfind('\n', std::max<ptrdiff_t>(at, 1) - 1) + 1;
    return text.substr(start, text.find('\n', start) - start);
  };
  return "\n" + line(left) + "\n" + line(right);
}

constexpr int RefusalsOfADeadEnd = 30;

struct Table {
  const char* Name;
  int Seats;
  void (*Change)(RulesDataContainer&);

  friend void PrintTo(const Table& table, std::ostream* out) { *out << table.Name; }
};

constexpr Table Tables[] = {
    {"Plain", 2, [](RulesDataContainer&) {}},
    {"Salt", 3, [](RulesDataContainer& rules) { rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled; }},
    {"Teams", 4, [](RulesDataContainer& rules) { rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled; }},
    {"Everything", 6,
     [](RulesDataContainer& rules) {
       rules = {rules.ruleVariantShowOpponentsCards,   rules.ruleVariantLiveVictoryPoints,
                RuleVariantAlternativeStart::Enabled,  RuleVariantForumTabelum::Enabled,
                RuleVariantSaltGood::Enabled,          RuleVariantExtraForumTiles::Enabled,
                RuleVariantTeamPlay::Enabled,          RuleVariantVenusDeck::Enabled,
                RuleVariantFishMarket::EnabledCaostal, RuleVariantAlternativeBankCosts::Enabled};
     }},
};

class RandomPlay : public testing::TestWithParam<std::tuple<MapName, Table>> {
protected:
  RandomPlay() { AddBoardTemplates(scene.GetTemplates()); }

  engine::Scene scene;
  engine::LogCapture log;
};

/// Chance finds what nobody thinks of. After each move: a copy that made the same move is the same, undo restores
/// everything, and a saved game loads and saves to the same bytes.
TEST_P(RandomPlay, KeepsItsPromises) {
  const auto& [map, table] = GetParam();
  RulesDataContainer rules = PlainRules();
  table.Change(rules);
  GameModel model(NewGame(table.Seats, map, rules), 7);
  auto& board = *scene.Create(BoardPath(map)).Find<BoardTag>();
  board.CreateBoard(model, 0);
  model.SetAsInitialized();

  RandomPlayer player(static_cast<uint32_t>(map) * 100 + table.Seats);
  int made = 0;
  int refused = 0;
  for (int round = 0; round < 600 && made < 120; ++round) {
    const auto answer = player.Answer(model);
    if (!answer) break;
    const std::string before = contents(model);
    const auto copyOwner = model.GetCopy();
    auto& copy = static_cast<GameModel&>(*copyOwner);

    const ActionStatus status = model.MakeMove(*answer);
    ASSERT_EQ(copy.MakeMove(*answer), status) << answer->ToDebugString();
    ASSERT_EQ(copy.GetWorldFormattedString(), model.GetWorldFormattedString()) << answer->ToDebugString();
    if (status != ActionStatus::OK) {
      ASSERT_EQ(difference(contents(model), before), "")
          << "a refused move changed something: " << answer->ToDebugString();
      if (++refused % RefusalsOfADeadEnd == 0) RandomPlayer::LeaveDeadEnd(model);
      continue;
    }
    refused = 0;
    ++made;
    ASSERT_TRUE(copy.Revert(-1));
    ASSERT_EQ(difference(contents(copy), before), "") << "undo left something behind: " << answer->ToDebugString();

    if (made % 20 != 0) continue;
    const std::string saved = FromDictionaryToJson(model.toDict());
    GameModel loaded(FromJsonToDictionary(saved));
    board.LoadBoard(loaded);
    ASSERT_EQ(FromDictionaryToJson(loaded.toDict()), saved);
  }
  EXPECT_GE(made, 120) << "the game stands still at " << model.GetExpectedDebugString();
  EXPECT_EQ(log.Errors(), std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Boards, RandomPlay,
                         testing::Combine(testing::Values(MapName::DivoziduRevorav), testing::ValuesIn(Tables)),
                         [](const auto& info) {
                           return fmt::format("{}_{}", NameOf(std::get<0>(info.param)), std::get<1>(info.param).Name);
                         });

}  // namespace
