/*
 * Fades a full-screen picture in before a scene is replaced and out again once the new scene has
 * finished loading. A load awaits ShowLoadingScreen first, may correct the picture with ShowBoard,
 * and ends with HideLoadingScreen. The flag visible spans that whole time and answers the cover
 * queries, while shown remembers which map is pictured.
 */
#include "game/shell/loading/LoadingSceneView_core.h"

#include <algorithm>

#include "engine/interface/PictureView.h"
#include "engine/motion/Motion.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/Enums.h"
#include "game/shell/loading/LoadingPart.h"
#include "game/shell/menu/HarbourView.h"
#include "game/windows/controls/effects/Fading.h"
#include "game/windows/controls/places/WindowRatioAdjuster_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

// HideLoadingScreen shortens this duration by the time already waited, but not below ShortestFade.
constexpr engine::Pace Fade{.Duration = 0.4, .Curve = engine::Ease::Linear};
constexpr double ShortestFade = 0.15;

}  // namespace

void LoadingSceneView_core::OnCreated() {
  PadlinkDozezInputManager::Instance().AddCover(this);
}

engine::Routine LoadingSceneView_core::ShowLoadingScreen(MapName board) {
  // A screen that is still up from an earlier load keeps its picture here; ShowBoard can replace
  // it later.
  if (visible) co_return;
  show(board);
  // Set before the fade starts, so that windows count as covered from its first frame.
  visible = true;
  Screen->GetNode().SetActive(true);
  Screen->SetAlpha(0);
  auto shown = engine::Move(AlphaOf(*Screen), 1, Fade).End().Settled();
  co_await shown;
  // The caller clears the old scene next, so the opaque screen gets a frame of its own first.
  co_await engine::EndOfFrame();
}

engine::Routine LoadingSceneView_core::ShowBoard(MapName board) {
  if (shown == board) co_return;
  show(board);
  co_await engine::EndOfFrame();
}

void LoadingSceneView_core::show(MapName board) {
  shown = board;
  // Invalid stands for the menu, or for a game whose map isn't known yet: no banner, and the
  // harbour as picture.
  const bool isGame = board != MapName::Invalid;
  Banner->SetActive(isGame);
  if (isGame) BoardName->SetText(LocalizationHelper::GetLocalizedMapName(board));
  auto& picture = *Picture->ImageToAdjust->Find<engine::PictureView>();
  if (isGame) {
    picture.SetPicture(SpritesManager::GetSelectionPreviewSpriteForMap(board));
  } else {
    picture.SetPicture(HarbourPicture);
  }
  picture.SetNativeSize();
  Picture->AdjustImage();
}

engine::Routine LoadingSceneView_core::HideLoadingScreen() {
  // The parts are searched anew at each check, so a part that appears during the wait counts too.
  // A scene without such parts passes.
  const engine::Wait loaded({.Frames = 1, .AtEndOfFrame = true}, [this] {
    return std::ranges::none_of(GetScene().FindAll<LoadingPart>(), &LoadingPart::IsLoading);
  });
  const double begin = GetScene().GetClock().Time();
  co_await loaded;
  // If the user has already waited for parts of the scene, the fading is shorter.
  engine::Pace rest = Fade;
  // With a wait of 0.1 the fade takes 0.4 - 0.1 = 0.3. A wait of 0.3 would leave 0.1, which is
  // raised to 0.15.
  rest.Duration = std::max(Fade.Duration - (GetScene().GetClock().Time() - begin), ShortestFade);
  auto hidden = engine::Move(AlphaOf(*Screen), 0, rest).End().Settled();
  co_await hidden;
  visible = false;
  Screen->GetNode().SetActive(false);
}

}  // namespace game
