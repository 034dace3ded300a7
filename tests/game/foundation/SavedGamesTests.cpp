/*
 * Tests the save slots as a player meets them: save, close, start again, and look at what is
 * there. Program opens the store and the manager on a folder, so a second Program on that folder
 * stands for a restart or for another program at work. Each fake game carries a round number, and
 * Rounds loads all slots and returns these numbers, with -1 for an empty slot. On this base the
 * tests damage files, make the disk fail at one step after another, kill the program and save in
 * the background.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <array>
#include <random>

#include "engine/storage/Log.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "tests/engine/storage/FailingDisk.h"
#include "tests/engine/storage/KilledProgram.h"
#include "tests/game/foundation/FakeGameModel.h"

using namespace game;
using engine::FailingDisk;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The cast relies on the games being built by FakeGameModel::Make, as they are in these tests.
int32_t roundOf(const std::unique_ptr<GameModelBase_core>& model) {
  return model ? static_cast<const FakeGameModel&>(*model).Round() : -1;
}

/// The saved games as the program finds them when it starts.
struct Program {
  explicit Program(const engine::TemporaryFolder& folder,
                   std::unique_ptr<engine::Disk> disk = std::make_unique<engine::Disk>())
      : Store(folder.Path(), std::move(disk)), Games(Store, FakeGameModel::Make) {}

  /// The round of the game in each slot. Checks that the records agree with the games.
  std::vector<int32_t> Rounds() {
    std::vector<int32_t> rounds;
    for (int slot = 0; slot < SavedGamesManager::MaxSavedGamesCount; ++slot) {
      // Loading makes the slot the open game, and it may change the records, so the record is
      // fetched afterwards.
      const auto model = Games.GetLocalSavedGameModel(slot);
      const auto& record = Games.SavedLocalGamesData()[static_cast<size_t>(slot)];
      EXPECT_EQ(record.IsEmpty(), model == nullptr);
      rounds.push_back(roundOf(model));
      if (!model) continue;
      EXPECT_EQ(record.Round, rounds.back());
      EXPECT_EQ(record.SaveName, model->GameName());
    }
    return rounds;
  }

  // Must stand before Games, which is built from it: members are constructed in this order and
  // destroyed in reverse.
  SaveDataHandler_core Store;
  SavedGamesManager Games;
};

// Each test gets a fixture of its own and thus an empty folder.
struct SavedGames : testing::Test {
  engine::TemporaryFolder folder;
};

}  // namespace

TEST_F(SavedGames, TakeFreeSlotsThenTheOldest) {
  {
    Program program(folder);
    auto& games = program.Games;
    EXPECT_EQ(games.GetLastLocalSavedGameSlotId(), -1);
    EXPECT_EQ(games.GetOldestLocalSlotId(), -1);
    EXPECT_FALSE(games.IsAnyLocalGameSaved());
    for (const int round : {1, 2, 3, 4}) {
      EXPECT_TRUE(games.SaveLocalGameModelOnFreeSlot(FakeGameModel("game", round)));
      // The oldest game is found by its time, so the saves must not fall into the same
      // millisecond.
      usleep(2000);
    }
    // Rounds 1, 2 and 3 fill slots 0, 1 and 2. Round 4 finds none free and replaces the oldest in
    // slot 0, which leaves slot 1 as the oldest.
    EXPECT_EQ(games.CurrentOpenedGameId(), 0);
    EXPECT_EQ(games.GetOldestLocalSlotId(), 1);
    // Slots run from 0 to 2; a number on either side is refused before it can touch a game.
    EXPECT_FALSE(games.SaveLocalGameModelOnSlot(FakeGameModel("game", 9), 3));
    EXPECT_FALSE(games.SaveLocalGameModelOnSlot(FakeGameModel("game", 9), -1));
  }
  Program program(folder);
  auto& games = program.Games;
  EXPECT_EQ(games.CurrentOpenedGameId(), -1);
  EXPECT_EQ(roundOf(games.GetLocalSavedGameModel(games.GetLastLocalSavedGameSlotId())), 4);
  EXPECT_THAT(program.Rounds(), ElementsAre(4, 2, 3));
  // Rounds loaded slot 2 last, so that is the open game now.
  EXPECT_EQ(games.CurrentOpenedGameId(), 2);

  EXPECT_TRUE(games.DeleteLocalSavedGame("SAVE_01.gam"));
  EXPECT_FALSE(games.DeleteLocalSavedGame("SAVE_01.gam"));
  EXPECT_FALSE(games.DeleteLocalSavedGame(""));
  EXPECT_EQ(games.GetFreeLocalSlotId(), 1);
  EXPECT_THAT(Program(folder).Rounds(), ElementsAre(4, -1, 3));
}

TEST_F(SavedGames, ContinueWithTheNewestLocalOrOnlineGame) {
  Program program(folder);
  EXPECT_EQ(program.Games.GetLastLocalOrMultiSavedGameModel(), nullptr);
  program.Games.SaveLocalGameModelOnFreeSlot(FakeGameModel("local", 1));
  usleep(2000);
  program.Games.SaveMultiGameModel(FakeGameModel("online", 2));
  // Saving an online game leaves the open local slot as it was.
  EXPECT_EQ(program.Games.CurrentOpenedGameId(), 0);
  EXPECT_EQ(roundOf(Program(folder).Games.GetLastLocalOrMultiSavedGameModel()), 2);
  usleep(2000);
  program.Games.SaveLocalGameModelOnSlot(FakeGameModel("local", 3), 0);
  EXPECT_EQ(roundOf(program.Games.GetLastLocalOrMultiSavedGameModel()), 3);
}

TEST_F(SavedGames, DamagedFilesTakeOnlyTheirOwnGame) {
  {
    Program program(folder);
    for (const int round : {1, 2, 3}) program.Games.SaveLocalGameModelOnFreeSlot(FakeGameModel("game", round));
  }
  // An empty file, an object without the list, a stray byte, and a record with a broken date. In
  // each case the records must be rebuilt from the game files themselves.
  for (const auto* index :
       {"", "{}", "\1", R"({"savedGamesDataKey":[{"gameModelJson":"SAVE_00.gam","lastSavedDate":x}]})"}) {
    // Written anew in each pass, because loading moves the damaged file away.
    engine::Disk().Write(folder / "SAVE_01.gam", "nonsense");
    engine::Disk().Write(folder / "savedGamesData.meta", index);
    const engine::LogCapture log;
    EXPECT_THAT(Program(folder).Rounds(), ElementsAre(1, -1, 3)) << index;
    EXPECT_THAT(log.Errors(), Contains(HasSubstr("SAVE_01.gam")));
    EXPECT_EQ(engine::Disk().Read(folder / "savedGamesData.meta.damaged"), index);
    EXPECT_EQ(engine::Disk().Read(folder / "SAVE_01.gam.damaged"), "nonsense");
  }
}

TEST_F(SavedGames, AreNotReplacedWhileAnotherVersionMayReadThem) {
  Program program(folder);
  program.Games.SaveLocalGameModelOnSlot(FakeGameModel("game", 1), 0);
  engine::Disk().Write(folder / "SAVE_00.gam", "of a newer version");
  // The unreadable file is moved first, so the save that follows finds the slot free and the old
  // bytes remain under another name.
  EXPECT_TRUE(program.Games.PutAsideLocalSavedGame(0));
  program.Games.SaveLocalGameModelOnSlot(FakeGameModel("game", 2), 0);
  EXPECT_THAT(program.Rounds(), ElementsAre(2, -1, -1));
  EXPECT_EQ(engine::Disk().Read(folder / "SAVE_00.gam.damaged"), "of a newer version");
}

TEST_F(SavedGames, ADamagedGameDoesNotTakeThePlaceOfASoundOne) {
  Program program(folder);
  FakeGameModel game("Game", 3);
  ASSERT_TRUE(program.Games.SaveLocalGameModelOnSlot(game, 0));
  FakeGameModel damaged("Game", 4);
  damaged.Damage();
  // The check comes before the file is replaced, so round 3 is still there.
  EXPECT_FALSE(program.Games.SaveLocalGameModelOnSlot(damaged, 0));
  EXPECT_EQ(program.Rounds()[0], 3);
}

TEST_F(SavedGames, HaveTheFileOfTheirSlotWhateverTheIndexSays) {
  // The temporary Program dies at the end of the statement, so its work is complete before the
  // index is replaced.
  Program(folder).Games.SaveLocalGameModelOnSlot(FakeGameModel("game", 1), 0);
  SavedGameData record;
  // The name in the index must not lead out of the folder: slot 0 reads SAVE_00.gam whatever the
  // record says.
  record.GameModelJsonFileName = "../elsewhere.gam";
  record.SaveName = "game";
  record.Round = 1;
  Program(folder).Store.SaveSerializableObjectToFile(SavedGameDataCollection({record}), folder / "savedGamesData.meta");
  EXPECT_THAT(Program(folder).Rounds(), ElementsAre(1, -1, -1));
}

TEST_F(SavedGames, SurviveADiskThatFailsAtAnyStep) {
  const engine::LogCapture log;
  for (const auto fault : {FailingDisk::Fault::Refused, FailingDisk::Fault::Full, FailingDisk::Fault::Cut}) {
    bool failed = true;
    // Moves the failure one disk step further in each pass, until a save runs through without
    // reaching it. So each step of the save fails once for each kind of fault.
    for (int step = 0; failed; ++step) {
      // Restores the same starting point, because the pass before may have left round 1 or round 2
      // in slot 0.
      Program(folder).Games.SaveLocalGameModelOnSlot(FakeGameModel("earlier", 1), 0);
      Program(folder).Games.SaveLocalGameModelOnSlot(FakeGameModel("other", 7), 2);
      auto disk = std::make_unique<FailingDisk>(fault, step);
      // Taken before the move. The disk keeps its address when its owner changes, so the reference
      // holds as long as program lives.
      const auto& watched = *disk;
      Program program(folder, std::move(disk));
      bool saved = false;
      try {
        saved = program.Games.SaveLocalGameModelOnSlot(FakeGameModel("later", 2), 0);
      } catch (const engine::PowerCut&) {
      }
      // A failed save must not make its slot the open game.
      EXPECT_EQ(program.Games.CurrentOpenedGameId(), saved ? 0 : -1);
      failed = watched.HasFailed();
      const auto rounds = Program(folder).Rounds();
      // A reported save must be there, so only 2 will do. Without a report, slot 0 may hold 1 or
      // 2, but never a broken game, and the game in slot 2 is untouched.
      EXPECT_THAT(rounds, ElementsAre(testing::AnyOf(2, saved ? 2 : 1), -1, 7)) << "step " << step;
      // A save may fail only if the disk did.
      EXPECT_TRUE(saved || failed);
    }
  }
}

TEST_F(SavedGames, StayDeletedWhereverTheNextSaveIsCutShort) {
  bool failed = true;
  for (int step = 0; failed; ++step) {
    Program(folder).Games.SaveLocalGameModelOnSlot(FakeGameModel("deleted", 1), 0);
    auto disk = std::make_unique<FailingDisk>(FailingDisk::Fault::Cut, step);
    const auto& watched = *disk;
    Program program(folder, std::move(disk));
    // The earlier game may come back only if the cut came before the deletion was reported. After
    // that, slot 0 must be empty or hold round 2.
    int deletedRound = 1;
    try {
      if (program.Games.DeleteLocalSavedGameAtSlot(0)) deletedRound = -1;
      program.Games.SaveLocalGameModelOnSlot(FakeGameModel("later", 2), 0);
    } catch (const engine::PowerCut&) {
    }
    failed = watched.HasFailed();
    EXPECT_THAT(Program(folder).Rounds()[0], testing::AnyOf(-1, 2, deletedRound)) << "step " << step;
  }
}

TEST_F(SavedGames, OfTwoProgramsStandSideBySide) {
  Program first(folder);
  Program second(folder);
  first.Games.SaveLocalGameModelOnFreeSlot(FakeGameModel("first", 1));
  // The free slot is judged by the folder and not by memory alone: slot 0 is taken by the first
  // program, so this goes to slot 1.
  second.Games.SaveLocalGameModelOnFreeSlot(FakeGameModel("second", 2));
  first.Games.SaveLocalGameModelOnSlot(FakeGameModel("first", 3), 0);
  second.Games.DeleteLocalSavedGameAtSlot(1);
  // The second program deletes its own game and must not bring back round 1 of slot 0, which the
  // first has since replaced.
  EXPECT_THAT(Program(folder).Rounds(), ElementsAre(3, -1, -1));
}

TEST_F(SavedGames, OfTwoProgramsNeverTakeTheSameFreeSlot) {
  Program first(folder);
  Program second(folder);
  Program third(folder);
  first.Games.SaveLocalGameModelOnSlot(FakeGameModel("first", 1), 1);
  // The second program has neither loaded nor saved the game in slot 1, so it must not replace it.
  // The save goes to slot 0 instead and still counts as done.
  EXPECT_TRUE(second.Games.SaveLocalGameModelOnSlot(FakeGameModel("second", 2), 1));
  // The caller has to ask for the slot really used, here 0, or its next save would go looking for
  // a free slot again.
  EXPECT_TRUE(second.Games.SaveLocalGameModelOnSlot(FakeGameModel("second", 3), second.Games.CurrentOpenedGameId()));
  EXPECT_THAT(Program(folder).Rounds(), ElementsAre(3, 1, -1));

  first.Games.SaveLocalGameModelOnFreeSlot(FakeGameModel("another", 4));
  // The second attempt shows that a refusal does not turn the foreign game into one that the third
  // program may replace.
  for (int attempt = 0; attempt < 2; ++attempt) {
    EXPECT_FALSE(third.Games.SaveLocalGameModelOnSlot(FakeGameModel("third", 5), 1)) << "no place is left";
  }
  EXPECT_TRUE(third.Store.TakeUnsavedReport());
  EXPECT_THAT(Program(folder).Rounds(), ElementsAre(3, 1, 4));
}

TEST_F(SavedGames, SurviveAProgramThatIsKilled) {
  // The last round in each slot that the killed program had reported as saved.
  const engine::SharedWithPrograms<std::array<int32_t, 3>> shared;
  // Lies in shared memory, so what the killed program wrote here is still readable after its
  // death.
  auto& safe = *shared;
  safe.fill(-1);
  std::mt19937 random(7);
  const std::string world(200'000, 'w');
  int32_t round = 0;
  for (int i = 0; i < 30; ++i) {
    const auto save = [&](std::atomic<int>& steps) {
      Program program(folder);
      // Has no end of its own; the program works until it is killed. Its round counter is lost
      // with it, so the next start is worked out from safe.
      for (;; ++round) {
        const int slot = round % 3;
        if (program.Games.SaveLocalGameModelOnSlot(FakeGameModel(std::to_string(round), round, "2.0.0", world), slot)) {
          // Set only after the save was reported, so a kill in between leaves safe one round
          // behind the disk and never ahead of it.
          safe[slot] = round;
          ++steps;
        }
      }
    };
    engine::KillAtWork(save, i % 2, random() % 20'000);

    const auto rounds = Program(folder).Rounds();
    for (int slot = 0; slot < 3; ++slot) {
      // The interrupted save may have been completed.
      EXPECT_TRUE(rounds[slot] == safe[slot] || rounds[slot] == *std::ranges::max_element(safe) + 1);
      safe[slot] = rounds[slot];
    }
    // Continues after the highest round found, which also keeps the turn of the slots. If nothing
    // was saved yet, this is 0.
    round = *std::ranges::max_element(safe) + 1;
  }
  EXPECT_GE(round, 15) << "hardly anything was saved";
}

TEST_F(SavedGames, SavesInTheBackgroundAreDoneBeforeAnybodyLooks) {
  // Declared first, since the manager works on this store, and dropped only after
  // SetInstance(nullptr) has removed the manager.
  SaveDataHandler_core store(folder.Path());
  SavedGamesManager::SetInstance(std::make_unique<SavedGamesManager>(store, FakeGameModel::Make));
  for (const int round : {1, 2, 3}) {
    // The round is captured by value, because the work may run after the loop variable has
    // changed.
    SavedGamesManager::SaveInBackground([round](SavedGamesManager& games) {
      // The long text makes a save slow enough that the next one is likely to be asked for while
      // it still runs.
      games.SaveLocalGameModelOnSlot(FakeGameModel("game", round, "2.0.0", std::string(2'000'000, 'w')), 2);
    });
  }
  // Instance must wait for the queued saves, and these must run in the order given, or an earlier
  // round could be seen here.
  EXPECT_EQ(SavedGamesManager::Instance().SavedLocalGamesData()[2].Round, 3);
  SavedGamesManager::SaveInBackground(
      [](SavedGamesManager& games) { games.SaveLocalGameModelOnSlot(FakeGameModel("game", 4), 2); });
  // Removing the manager must also finish the waiting save, or round 4 would be lost when the
  // program ends.
  SavedGamesManager::SetInstance(nullptr);
  EXPECT_THAT(Program(folder).Rounds(), ElementsAre(-1, -1, 4));
}
