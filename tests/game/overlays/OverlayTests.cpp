#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"
#include "game/foundation/FreshSettings.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/overlays/CrashlyticsTester.h"
#include "game/overlays/FPSCounter_core.h"
#include "game/overlays/ScreenShotTaker_core.h"

using namespace game;

TEST(OverlayTests, FramesAreCountedOverAboutHalfASecond) {
  engine::Scene scene;
  auto& node = scene.AddRoot("Counter");
  auto& text = node.Add<engine::Label>();
  node.Add<FPSCounter_core>().Text = text;
  const auto run = [&](int frames, double seconds) {
    for (int frame = 0; frame < frames; ++frame) scene.RunFrame(seconds);
  };
  run(299, 0.0078);
  EXPECT_EQ(text.Text(), "") << "nothing is known yet";
  run(1, 0.0078);
  EXPECT_EQ(text.Text(), "FPS: 128");
  run(64, 0.0321);
  EXPECT_EQ(text.Text(), "FPS: 31");
}

TEST(OverlayTests, PicturesAreNamedByTheirLanguage) {
  const FreshSettings settings;
  GlobalPrefs_core::Instance().SetLanguage(Language::Polish);
  engine::Scene scene;
  auto& taker = scene.AddRoot("Taker").Add<ScreenShotTaker_core>();
  taker.ScreenshotName = "menu";
  const std::string first = taker.MakeNextPath().filename();
  const std::string second = taker.MakeNextPath().filename();
  EXPECT_THAT(first, testing::MatchesRegex("menu_Polish_[0-9]+_0.png"));
  EXPECT_EQ(second, first.substr(0, first.size() - 5) + "1.png");
}

TEST(OverlayTests, TheProgramSurvivesAnErrorInEvery601stFrame) {
  const engine::LogCapture log;
  engine::Scene scene;
  scene.AddRoot("Tester").Add<CrashlyticsTester>();
  for (int frame = 0; frame < 601; ++frame) scene.RunFrame(0.02);
  EXPECT_EQ(log.Errors().size(), 1u);
  scene.RunFrame(0.02);
  EXPECT_EQ(log.Errors().size(), 2u);
}
