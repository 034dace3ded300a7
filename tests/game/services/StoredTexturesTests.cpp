#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/foundation/FreshSettings.h"
#include "game/services/media/StoredTextures.h"

using namespace game;

TEST(StoredTextures, ComeBackAndDamagedOnesAreNotShown) {
  const FreshSettings settings;
  auto& store = SaveDataHandler_core::Instance();
  const auto file = store.GetPathForDownload("https://example.org/pictures/banner.jpg").value();
  EXPECT_FALSE(LoadTextureFromFile(file));

  engine::Image banner({40, 20});
  for (size_t i = 0; i < banner.Pixels.size(); ++i) banner.Pixels[i] = i % 4 == 0 || i % 4 == 3 ? 255 : 32;
  SaveTextureToFile(banner, file);
  const auto loaded = LoadTextureFromFile(file);
  ASSERT_TRUE(loaded);
  EXPECT_EQ(loaded->Size, banner.Size);
  EXPECT_NEAR(loaded->At(20, 10).r, 255, 4);
  EXPECT_NEAR(loaded->At(20, 10).g, 32, 4);

  const auto bytes = store.LoadStringFromFile(file);
  const engine::LogCapture log;
  for (const auto& damaged : {bytes.substr(0, 30), std::string("<html>"), std::string("\xff\xd8\xff\xff")}) {
    store.SaveStringToFile(damaged, file);
    EXPECT_FALSE(LoadTextureFromFile(file));
  }
  EXPECT_EQ(log.Lines().size(), 3u);
}
