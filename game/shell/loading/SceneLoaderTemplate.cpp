#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/scene/Templates.h"
#include "game/services/texts/LocalizationHelper_core.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/loading/LoadingSceneView_core.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

namespace {

/// Above everything, also pop-ups and open lists.
constexpr int ScreenOrder = 32'000;

void build(engine::Node& root) {
  root.SurvivesClearing = true;
  root.Add<engine::Canvas>().SetSortOrder(ScreenOrder);
  root.Add<engine::CanvasScaler>().SetMatch(1);
  root.Add<MainCanvasManager>();

  engine::Node& screen = look::AddLayer(root, "Screen");
  screen.SetActive(false);
  auto& view = root.Add<LoadingSceneView_core>();
  view.Screen = screen.Add<engine::ElementGroup>();
  look::AddSurface(screen, "Sea", look::Sea);
  auto& text = look::AddTitle(screen, "Loading", LocalizationHelper_core::LoadingLocalizationKey);
  text.GetRectangle().Stretch();
  text.SetColor(look::Parchment);
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleCenter; });

  root.Add<SceneLoader_core>().LoadingScreen = view;
  root.Add<LogsSender_core>();
}

}  // namespace

void AddSceneLoaderTemplate(engine::Templates& templates) {
  templates.Add(std::string(SceneLoader_core::Template), build);
}

}  // namespace game
