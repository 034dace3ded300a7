/*
 * Builds the node tree that holds the scene loader, its loading screen and the log sender, and
 * registers it as a template. The view and the loader sit on the root, which stays active, while
 * the child "Screen" with the picture and the banner is switched on and off by the view.
 * SceneLoader_core::Instance creates the tree on first use.
 */
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/scene/Templates.h"
#include "game/services/texts/LocalizationHelper_core.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/loading/LoadingSceneView_core.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/HangingBanner.h"
#include "game/shell/menu/HarbourView.h"
#include "game/windows/controls/places/WindowRatioAdjuster_core.h"
#include "game/windows/look/Controls.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

using engine::Node;

namespace {

/// Sort order of the canvas for the loading screen, above everything else, also pop-ups and open lists.
constexpr int ScreenOrder = 32'000;
constexpr float NameSize = 76;
constexpr float NameHeight = 100;

void build(Node& root) {
  // Each load clears the scene while it runs as a routine of this loader, so the root has to
  // outlast the clearing.
  root.SurvivesClearing = true;
  root.Add<engine::Canvas>().SetSortOrder(ScreenOrder);
  root.Add<engine::CanvasScaler>().SetMatch(1);
  root.Add<MainCanvasManager>();

  Node& screen = look::AddLayer(root, "Screen");
  // Starts hidden, in agreement with the view's visible, which begins as false.
  screen.SetActive(false);
  auto& view = root.Add<LoadingSceneView_core>();
  view.Screen = screen.Add<engine::ElementGroup>();
  view.Picture = AddCoveringPicture(screen, HarbourPicture);

  auto& banner = AddHangingBanner(screen, "Banner");
  view.Banner = banner.GetNode();
  Node& column = look::AddColumn(banner.GetNode(), "Content", 6);
  auto& name = look::AddTitle(column, "Board");
  name.SetColor(look::Parchment);
  name.Restyle([](engine::TextStyle& style) {
    style.Alignment = engine::TextAlignment::MiddleCenter;
    // The size may range from 76 down to about 25.3. As wrapping is off, a long map name has to
    // fit by shrinking.
    style.Size = style.LargestSize = NameSize;
    style.SmallestSize = NameSize / 3;
    style.Wraps = false;
  });
  look::SetSize(name.GetNode(), -1, NameHeight);
  view.BoardName = name;
  auto& text = look::AddText(column, "Loading", LocalizationHelper_core::LoadingLocalizationKey);
  text.SetColor(look::Parchment);

  root.Add<SceneLoader_core>().LoadingScreen = view;
  // PlatformSceneManager_core looks for the sender on the loader's own node, so it must stay on
  // this root.
  root.Add<LogsSender_core>();
}

}  // namespace

void AddSceneLoaderTemplate(engine::Templates& templates) {
  templates.Add(std::string(SceneLoader_core::Template), build);
}

}  // namespace game
