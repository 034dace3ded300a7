#include "game/gameplay/controller/ViewControllersManager.h"

#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardCanvas.h"
#include "game/gameplay/controller/board/IBoardLoader.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"
#include "game/gameplay/controller/board/IColonistsController.h"
#include "game/gameplay/controller/board/IProvinceView.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPauseMenuController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/controller/services/IAnimationsManager.h"
#include "game/gameplay/controller/services/IChatAndNotificationsController.h"
#include "game/gameplay/controller/services/IMultiplayerHelper.h"
#include "game/gameplay/controller/services/ITutorialController.h"
#include "game/gameplay/controller/windows/IBuyColonistPopup.h"
#include "game/gameplay/controller/windows/IBuyStartingGoodsWindow.h"
#include "game/gameplay/controller/windows/IGoodSelectionViewController.h"
#include "game/gameplay/controller/windows/ISellGoodsFromExpectedGainGoodsController.h"
#include "game/shell/menu/MenuWindowsGameplayNavigator.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

/// Whether the player can move the board while this window is open.
bool leavesBoardMovable(const ViewController& window) {
  // The pointer form of dynamic_cast gives null on a mismatch, so the test goes by what the window
  // implements at run time. A window of any other kind locks the camera while it is open.
  return dynamic_cast<const ISellGoodsFromExpectedGainGoodsController*>(&window) ||
         dynamic_cast<const IGoodSelectionViewController*>(&window) ||
         dynamic_cast<const IBuyStartingGoodsWindow*>(&window) || dynamic_cast<const IBuyColonistPopup*>(&window);
}

}  // namespace

// Uses Find, not Get, because a scene without the menu's navigator is a normal case here: null
// then means that only the base class decides.
bool ViewControllersManager::IsCovered() const {
  const auto* menu = Find<MenuWindowsGameplayNavigator>();
  return ViewControllersManager_core::IsCovered() || (menu && menu->IsAnyWindowVisible());
}

// This and the following shortcuts go through Get, so callers need no null check. They are defined
// here because the lookup needs the complete interface types, which the header only declares.
IAnimationsManager& ViewControllersManager::AnimationsManager() const {
  return Get<IAnimationsManager>();
}
IArrowsController& ViewControllersManager::ArrowsController() const {
  return Get<IArrowsController>();
}
IBoardCanvas& ViewControllersManager::BoardCanvas() const {
  return Get<IBoardCanvas>();
}
IBoardLoader& ViewControllersManager::BoardLoader() const {
  return Get<IBoardLoader>();
}
IBoardView& ViewControllersManager::BoardView() const {
  return Get<IBoardView>();
}
ICameraControllerBase& ViewControllersManager::CameraControllerBase() const {
  return Get<ICameraControllerBase>();
}
IChatAndNotificationsController& ViewControllersManager::ChatAndNotificationsController() const {
  return Get<IChatAndNotificationsController>();
}
IColonistsController& ViewControllersManager::ColonistsController() const {
  return Get<IColonistsController>();
}
ICurrentPlayerPanelController& ViewControllersManager::CurrentPlayerPanelController() const {
  return Get<ICurrentPlayerPanelController>();
}
IForumPanelViewController& ViewControllersManager::ForumPanelViewController() const {
  return Get<IForumPanelViewController>();
}
IHintController& ViewControllersManager::HintController() const {
  return Get<IHintController>();
}
IMultiplayerHelper& ViewControllersManager::MultiplayerHelper() const {
  return Get<IMultiplayerHelper>();
}
IPauseMenuController& ViewControllersManager::PauseMenuController() const {
  return Get<IPauseMenuController>();
}
IPlayersCardsPanel& ViewControllersManager::PlayersCardsPanel() const {
  return Get<IPlayersCardsPanel>();
}
IPlayersPanelController& ViewControllersManager::PlayersPanelController() const {
  return Get<IPlayersPanelController>();
}
ISwitchSelectableController& ViewControllersManager::SwitchSelectableController() const {
  return Get<ISwitchSelectableController>();
}
ITutorialController& ViewControllersManager::TutorialController() const {
  return Get<ITutorialController>();
}
IYourTurnWindow& ViewControllersManager::YourTurnWindow() const {
  return Get<IYourTurnWindow>();
}

std::unordered_map<std::type_index, ViewControllersManager::Part (*)(const engine::Scene&)>&
ViewControllersManager::searches() {
  // Local to the function, so that the map exists before the first isAskedFor registers itself
  // during static initialisation, whichever source file that happens in.
  static std::unordered_map<std::type_index, Part (*)(const engine::Scene&)> all;
  return all;
}

// Runs every registered search afresh and leaves the cache alone, so the result describes the
// scene as it is now, even where find still remembers an earlier miss. The order of the types is
// unspecified.
std::vector<std::type_index> ViewControllersManager::MissingParts() const {
  std::vector<std::type_index> missing;
  for (const auto& [type, search] : searches()) {
    if (!search(GetScene()).Interface) missing.push_back(type);
  }
  return missing;
}

// Interface holds exactly the T* that was found under typeid(T), so the caller can cast it back to
// T*. Life refers to the same part as an engine object and tells when it is gone.
void* ViewControllersManager::find(std::type_index type, Part (*search)(const engine::Scene&)) const {
  const auto [place, isNew] = parts.try_emplace(type);
  Part& part = place->second;
  // A new entry is always searched for. Later, only a part that was found and has since died is
  // searched for again. A miss is final: if the first lookup comes before the part is in the
  // scene, this manager keeps answering null.
  if (isNew || (part.Interface && !part.Life)) part = search(GetScene());
  return part.Interface;
}

// Collects only what lies below this node at this moment. Windows or views that are added later
// don't get into these lists here.
void ViewControllersManager::OnCreated() {
  for (ViewController* window : GetNode().FindAllBelow<ViewController>(engine::Search::All)) {
    ViewControllers.emplace_back(window);
  }
  for (IVisibleView* view : GetNode().FindAllBelow<IVisibleView>(engine::Search::All)) visibleViews.emplace_back(view);
}

void ViewControllersManager::RequestOpenViewControllerThatShouldBeActiveIfPossible() {
  if (ViewController* wanted = GetViewControllerThatShouldBeActiveNow()) wanted->RequestOpening();
}

void ViewControllersManager::onViewControllerOpenedRequested(ViewController& viewController) {
  ViewControllersManager_core::onViewControllerOpenedRequested(viewController);
  HintController().Hide();
}

// The base class has to run first, because the check below needs the window that is active after
// the close. If that one is OPENED, the hint bar stays hidden; if there is none or it is in
// another state, the bar returns.
void ViewControllersManager::onViewControllerCloseRequested(ViewController& viewController) {
  ViewControllersManager_core::onViewControllerCloseRequested(viewController);
  // The window of the present decision may have come back.
  const ViewController* active = CurrentActiveViewController();
  if (!active || active->State() != ViewState::OPENED) HintController().Show();
}

void ViewControllersManager::onViewControllerMinimiseRequested(ViewController& viewController) {
  ViewControllersManager_core::onViewControllerMinimiseRequested(viewController);
  HintController().Show();
}

void ViewControllersManager::onViewControllerStartedClosing(ViewController& /*viewController*/) {
  PlayersCardsPanel().ShowPanel();
}

void ViewControllersManager::onViewControllerStartedOpening(ViewController& viewController) {
  ViewControllersManager_core::onViewControllerStartedOpening(viewController);
  // A card that returns shows the hint bar again, but a window hides it.
  if (PlayersCardsPanel().ReturnSelectedCardCardIfNeeded()) HintController().Hide();
  PlayersCardsPanel().HidePanel();
  // The strip of tiles would cover an edge of the window.
  ForumPanelViewController().HideForumTilesPanel();
}

MapViewType ViewControllersManager::MapViewType() {
  // `none` means that the setting hasn't been read yet. The first call fixes the view, so a later
  // change of the setting has no effect on this manager. The enum needs its namespace here, since
  // the method of the same name hides it.
  if (mapViewType == game::MapViewType::none) {
    mapViewType =
        GlobalPrefs_core::Instance().Enable3DView.Get() ? game::MapViewType::view3D : game::MapViewType::view2D;
  }
  return mapViewType;
}

bool ViewControllersManager::ShouldBeCameraMoveLocked() const {
  const ViewController* window = CurrentActiveViewController();
  // A window that isn't OPENED, such as a minimised one, doesn't lock the camera here. One that
  // leaves the board movable passes too, but the next check still locks if something covers the
  // game.
  if (window && window->State() == ViewState::OPENED && !leavesBoardMovable(*window)) return true;
  if (IsCovered()) return true;

  const auto& input = PadlinkDozezInputManager::Instance();
  // With other controls, or without a map cursor, nothing more can lock the camera. With a
  // gamepad, it is locked while the selection is in the left panel or the chat.
  if (input.CurrentControllType() != ControllType::CONTROLLER || !input.GamepadMapCursorController) return false;
  const auto area = SwitchSelectableController().CurrentArea();
  return area == SelectableArea::LeftPanel || area == SelectableArea::ChatPanel;
}

bool ViewControllersManager::IsKeyboardFocusedAtInput() const {
  return (ChatAndNotificationsController().IsKeyboardFocusedAtChat() ||
          PlayersCardsPanel().IsCardDetailsPanelVisible());
}

// Check for an empty result before reading the two corners.
std::vector<glm::vec3> ViewControllersManager::GetProvinceBounds(Entity province) const {
  return BoardView().GetProvinceViewByEntity(province).Bounds();
}

}  // namespace game
