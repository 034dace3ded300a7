#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/foundation/BreakingUpdateCheck.h"
#include "game/foundation/ClientAppVersion.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "tests/engine/storage/FailingDisk.h"
#include "tests/game/foundation/FakeGameModel.h"

using namespace game;

TEST(Versions, CompareFromTheLeft) {
  constexpr auto less = std::strong_ordering::less;
  EXPECT_EQ(CompareVersions("1.4", "1.4.0"), less);
  EXPECT_EQ(CompareVersions("1.9", "1.10"), less);
  EXPECT_EQ(CompareVersions("2.0.0", "1.3.3"), std::strong_ordering::greater);
  EXPECT_EQ(CompareVersions("2.0.1", "2.0.1"), std::strong_ordering::equal);
  for (const auto* odd : {"", "1.3.x", "1..3", "-1", "v1"})
    EXPECT_EQ(CompareVersions(odd, "1.3.3"), std::nullopt) << odd;
}

TEST(BreakingUpdateCheck, FreesTheSlotsOfOldAndUnreadableGamesOnceTheMessageIsClosed) {
  const engine::TemporaryFolder folder;
  SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
  auto& store = SaveDataHandler_core::Instance();
  SavedGamesManager games(store, FakeGameModel::Make);
  auto& prefs = GlobalPrefs_core::Instance();
  const engine::LogCapture log;

  int shown = 0;
  std::function<void()> close;
  const auto start = [&] {
    BreakingUpdateCheck::InitializeCheck(games, [&](std::function<void()> onClose) {
      ++shown;
      close = std::move(onClose);
    });
  };

  start();
  EXPECT_EQ(prefs.LastOpenedVersion.Get(), ClientAppVersion()) << "the very first start";
  prefs.SetLanguage(Language::Polish);
  prefs.LastOpenedVersion.Set("1.3.3");
  start();
  EXPECT_EQ(shown, 0);

  games.SaveLocalGameModelOnSlot(FakeGameModel("old", 1, "1.2.9"), 0);
  games.SaveLocalGameModelOnSlot(FakeGameModel("good", 1, "1.3.3"), 1);
  games.SaveLocalGameModelOnSlot(FakeGameModel("damaged", 1), 2);
  store.SaveStringToFile("{", store.GetPathForFile("SAVE_02.gam"));
  prefs.LastOpenedVersion.Set("1.2.9");
  start();
  EXPECT_EQ(prefs.LastOpenedVersion.Get(), "1.2.9") << "the message comes again until it is closed";
  EXPECT_EQ(games.GetFreeLocalSlotId(), -1);

  close();
  EXPECT_THAT(games.SavedLocalGamesData(),
              testing::ElementsAre(SavedGameData(), testing::Field(&SavedGameData::SaveName, "good"), SavedGameData()));
  EXPECT_EQ(games.CurrentOpenedGameId(), -1);
  start();
  EXPECT_EQ(shown, 1);
  SaveDataHandler_core::SetInstance(nullptr);
}
