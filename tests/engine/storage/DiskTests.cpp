#include <gmock/gmock.h>

#include <random>

#include "tests/engine/storage/FailingDisk.h"
#include "tests/engine/storage/KilledProgram.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

namespace {

const std::string Earlier(90'000, 'e');
const std::string Later(120'000, 'l');

std::vector<std::string> filesIn(const std::filesystem::path& folder) {
  std::vector<std::string> names;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) names.push_back(entry.path().filename());
  return names;
}

}  // namespace

TEST(Disk, KeepsTheEarlierFileWhateverFails) {
  const TemporaryFolder folder;
  const auto file = folder / "game.sav";
  for (const auto fault : {FailingDisk::Fault::Refused, FailingDisk::Fault::Full, FailingDisk::Fault::Cut}) {
    int step = 0;
    for (bool failed = true; failed; ++step) {
      Disk().Write(file, Earlier);
      FailingDisk disk(fault, step);
      bool reported = false;
      try {
        disk.Write(file, Later);
      } catch (const std::system_error& error) {
        EXPECT_THAT(error.what(), HasSubstr("game.sav"));
        EXPECT_THAT(filesIn(folder.Path()), ElementsAre("game.sav"));
        reported = true;
      } catch (const PowerCut&) {
        reported = true;
      }
      failed = disk.HasFailed();
      EXPECT_EQ(reported, failed);
      const auto contents = Disk().Read(file);
      EXPECT_TRUE(contents == Later || (failed && contents == Earlier)) << "step " << step;
    }
    EXPECT_GT(step, 1);
  }
}

TEST(Disk, KeepsWholeFilesWhenTheProgramIsKilled) {
  const TemporaryFolder folder;
  const auto file = folder / "game.sav";
  Disk().Write(file, Earlier);
  std::mt19937 random(11);
  for (int i = 0; i < 60; ++i) {
    const auto write = [&](std::atomic<int>& steps) {
      for (;; ++steps) {
        Disk().Write(file, Later);
        Disk().Write(file, Earlier);
      }
    };
    KillAtWork(write, i % 2, random() % 8000);
    const auto contents = Disk().Read(file);
    EXPECT_TRUE(contents == Later || contents == Earlier);
  }
}

TEST(Disk, FilesHaveNamesOwnersAndAnEnd) {
  const TemporaryFolder folder;
  const auto file = folder / "new/deep/b";
  EXPECT_EQ(Disk().Read(file), std::nullopt);
  Disk().Remove(file);

  Disk().Write(file, "", Disk::Access::OwnerOnly);
  EXPECT_EQ(Disk().Read(file), "");
  EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms{0600});

  Disk().Write(folder / "new/deep/a", "contents");
  Disk().Rename(file, "c");
  EXPECT_THAT(filesIn(file.parent_path()), UnorderedElementsAre("a", "c"));
  Disk().Remove(folder / "new/deep/a");
  EXPECT_THAT(filesIn(file.parent_path()), ElementsAre("c"));
  EXPECT_THROW(Disk().Read(folder.Path()), std::system_error);
}
