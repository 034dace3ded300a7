#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/foundation/SavedGameData.h"
#include "kit/framework/pieces/Player_core.h"
#include "kit/framework/records/SerializedObjects.h"
#include "tests/engine/storage/FailingDisk.h"

using namespace game;

TEST(SerializedObjects, ComeBackFromAFileThatHoldsTheirClass) {
  const engine::TemporaryFolder folder;
  const auto file = folder / "skin";
  const auto classes = RecordClasses().With<Skin_core>();
  EXPECT_EQ(LoadSerializedObject<Skin_core>(file, classes), nullptr);
  SerializeToFile(Skin_core(7), file);
  EXPECT_EQ(*LoadSerializedObject<Skin_core>(file, classes), Skin_core(7));
  EXPECT_EQ(LoadSerializedObject<EntityRecord>(file, classes), nullptr);

  const engine::LogCapture log;
  engine::Disk().Write(file, "torn");
  EXPECT_EQ(LoadSerializedObject(file, classes), nullptr);
  EXPECT_EQ(log.Errors().size(), 1U);
}

TEST(SerializedObjects, AFormattedStringHoldsARecordOfSavedGames) {
  const SimplePlayerData livia(PlayerType::Human, PlayerColor::Red);
  EXPECT_EQ(GetSerializableObjectFromFormatedString<SimplePlayerData>(GetFormattedString(livia)), livia);

  const engine::LogCapture log;
  EXPECT_EQ(GetSerializableObjectFromFormatedString<SimplePlayerData>("torn"), std::nullopt);
  EXPECT_EQ(log.Errors().size(), 1U);
}
