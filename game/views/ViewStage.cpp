#include "game/views/ViewStage.h"

#include "engine/graphics/Camera.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/gameplay/board/map/PaintedBoard.h"
#include "game/gameplay/cards/AddCards.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/forum/AddForum.h"
#include "game/gameplay/goods/AddGoods.h"
#include "game/gameplay/log/AddLog.h"
#include "game/gameplay/panels/AddPanels.h"
#include "game/gameplay/scoring/AddScoring.h"
#include "game/learning/rulebook/AddRulebook.h"
#include "game/learning/tutorial/AddTutorial.h"
#include "game/online/menus/OnlineStandIn.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/overlays/AddOverlays.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/SavedGames.h"
#include "game/scene/GameplayScene.h"
#include "game/shell/ProgramWindow.h"
#include "game/shell/ShellTemplates.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/views/SampleGames.h"
#include "game/views/gallery/GallerySamples.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpTemplates.h"

namespace game {

namespace {

/// Seconds of animation after which every window has finished opening.
constexpr double SettlingTime = 2.5;

std::vector<void (*)(Samples&)>& guests() {
  static std::vector<void (*)(Samples&)> list;
  return list;
}

struct ViewList {
  engine::Templates Templates;
  Samples States{Templates};

  ViewList() {
    RegisterComponentTypes();
    AddShellTemplates(Templates);
    AddGallerySamples(States);
    AddGameplayScene(Templates);
    AddOnlineMenusWithStandIn(Templates);
    AddPopUpSamples(States);
    AddMenuSamples(States);
    AddNewGameSamples(States);
    AddOnlineMenuSamples(States);
    AddRoomSamples(States);
    AddPanelSamples(States);
    AddCardSamples(States);
    AddGoodsSamples(States);
    AddForumSamples(States);
    AddScoringSamples(States);
    AddLogSamples(States);
    AddGameplaySamples(States);
    AddRulebookSamples(States);
    AddTutorialSamples(States);
    AddOverlaySamples(States);
    for (const auto add : guests()) add(States);
  }
};

const ViewList& views() {
  static const ViewList list;
  return list;
}

}  // namespace

std::vector<Sample> AllSamples() {
  return views().States.All();
}

void RegisterSamples(void (*addSamples)(Samples&)) {
  guests().push_back(addSamples);
}

ViewStage::ViewStage(const Sample& sample, Language language, engine::Window* window, float scale)
    : model(sample.Game ? MakeSampleGame(*sample.Game) : nullptr), scene(views().Templates), window(window) {
  OpenSavedGames();
  GlobalPrefs_core::Instance().SetLanguage(language);
  GlobalPrefs_core::Instance().UIScaleModifer.Set(scale);
  if (model) model->SetThisInstanceAsCurrent();
  if (window) {
    display.emplace(scene, *window);
    scene.Service<ProgramWindow>().Show(*window);
  }

  // The last moves of a sample aren't shown again, because they can't be repeated if the sample has changed the game.
  SceneLoader_core::AreLastMovesKnown = true;

  // Answers the online requests of views. Some send them outside the menu, too.
  scene.Service<OnlineStandIn>();
  engine::Node* screen = sample.View.starts_with("Scenes/") ? nullptr : &addScreen();
  engine::Node& view = scene.Create(sample.View, screen);
  // As in the game, the view is started before it is told what to show.
  scene.RunFrame(0);
  if (auto* board = scene.Find<PaintedBoard>(); board && window) board->Finish();
  if (sample.Show) sample.Show(view);
  // Without a camera nothing is drawn behind the view, so it gets a plain background.
  if (screen && !scene.Find<engine::Camera>()) look::AddSurface(*screen, "Sea", look::Sea).GetNode().SetFirst();
}

ViewStage::~ViewStage() {
  SceneLoader_core::AreLastMovesKnown = false;
  scene.Clear();
  SavedGamesManager::SetInstance(nullptr);
}

/// Builds the surroundings that the view needs in the game: the screen and the managers, but no other views.
engine::Node& ViewStage::addScreen() {
  engine::Node& root = scene.AddRoot("Game");
  if (model) GameplayHelper::CreateGameplayHelper(*model, root.Add<ViewControllersManager>());
  return AddGameScreen(root);
}

void ViewStage::Settle() {
  constexpr double Frame = 0.05;
  for (double time = 0; time < SettlingTime; time += Frame) scene.RunFrame(Frame);
}

/// Returns a picture of the view. The display is only made for the last frame, so that the frames before aren't drawn.
engine::Image ViewStage::Picture(bool settled) {
  display.reset();
  if (settled) Settle();
  if (auto* board = scene.Find<PaintedBoard>()) board->Finish();
  return display.emplace(scene, *window).Capture();
}

}  // namespace game
