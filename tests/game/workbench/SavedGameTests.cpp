#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/storage/Log.h"
#include "game/workbench/AIGame.h"

namespace {

using namespace game;

/// Games that were saved by earlier versions must still load. Never replace these files: if one can't be read, the
/// program has to be changed.
TEST(SavedGame, OfEveryVersionGoesOn) {
  engine::LogCapture log;
  for (const auto* name : {"Version2.0.0.json"}) {
    std::stringstream text;
    text << std::ifstream(std::string("tests/game/workbench/saved-games/") + name).rdbuf();
    AIGame game(text.str());
    const int32_t round = game.Rounds();
    for (int decision = 0; decision < 12; ++decision) ASSERT_TRUE(game.PlayDecision()) << name << game.Error();
    EXPECT_GT(game.Rounds(), round) << name;
    EXPECT_EQ(AIGame(game.Save()).Scores(), game.Scores()) << name;
  }
}

}  // namespace
