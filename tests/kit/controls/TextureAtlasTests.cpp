/*
 * Checks that a picture can be switched to a named region of an atlas that a text file describes.
 * The test writes a small map and shows a picture that covers only half of its texture.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "engine/storage/TemporaryFolder.h"
#include "kit/controls/pictures/TextureAtlasMapper_core.h"

using namespace game;

TEST(TextureAtlas, ARegionIsFoundByItsName) {
  struct Good : TextureAtlasMapper_core {
    void Show(std::string_view key) { changeOffset(key); }
  };
  const engine::LogCapture log;
  const engine::TemporaryFolder folder;
  const auto file = folder.Path() / "goods.txt";
  // The temporary stream closes at the end of this statement, so the file is complete before it is
  // read.
  std::ofstream(file)
      << "goods.png\r\nsize: 2048,1024\r\nformat: x\r\nfilter: x\r\nrepeat: x\r\n"
         "wine\r\n rotate: false\r\n xy: 512, 256\r\n size: 256, 128\r\n orig: 0, 0\r\n offset: 0, 0\r\n"
         " index: -1\r\n";
  const engine::Picture whole{.Name = "goods", .Place = {{0.5f, 0}, {0.5f, 1}}};
  engine::Scene scene;
  auto& node = scene.AddRoot("Good", [&](engine::Node& made) {
    made.Add<engine::PictureView>().SetPicture(&whole);
    made.Add<Good>().MapFile = file;
  });
  // The region is taken from the whole picture even if it is already shown. An unknown name changes nothing.
  for (const char* name : {"wine", "wine", "cloth"}) {
    node.Find<Good>()->Show(name);
    const auto& shown = *node.Find<engine::PictureView>()->GetPicture();
    EXPECT_EQ(shown.Name, "wine");
    // 512 / 2048 = 0.25 across a picture that begins at 0.5 and is 0.5 wide gives 0.5 + 0.25 * 0.5
    // = 0.625. The width is 256 / 2048 * 0.5 = 0.0625.
    EXPECT_EQ(shown.Place, (engine::Rect{{0.625f, 0.25f}, {0.0625f, 0.125f}}));
  }
  EXPECT_THROW(TextureAtlas::FromText("goods.png\nsize: 1"), std::runtime_error);
}
