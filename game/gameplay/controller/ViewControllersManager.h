#pragma once

#include <glm/vec3.hpp>
#include <typeindex>
#include <unordered_map>

#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/controller/StandIn.h"
#include "game/rules/model/Entity.h"
#include "game/windows/manager/ViewControllersManager_core.h"

namespace game {

class IAnimationsManager;
class IArrowsController;
class IBoardCanvas;
class IBoardLoader;
class IBoardView;
class ICameraControllerBase;
class IChatAndNotificationsController;
class IColonistsController;
class ICurrentPlayerPanelController;
class IForumPanelViewController;
class IHintController;
class IMultiplayerHelper;
class IPauseMenuController;
class IPlayersCardsPanel;
class IPlayersPanelController;
class ISwitchSelectableController;
class ITutorialController;
class IVisibleView;
class IYourTurnWindow;

/// Whether the board is shown from above (view2D) or in perspective (view3D).
enum class MapViewType : int32_t { none, view2D, view3D };

/// Opens and closes the windows of a running game, and gives access to all parts of its screen by their interfaces. It
/// is a component of the scene's root. Parts needn't be registered: the manager searches the scene for them.
class ViewControllersManager : public ViewControllersManager_core {
public:
  /// The first part of the scene with the interface T, or null.
  template <typename T>
  T* Find() const {
    static_cast<void>(&isAskedFor<T>);
    return static_cast<T*>(find(typeid(T), &search<T>));
  }
  /// Like Find, but returns a stand-in that does nothing if the part is missing.
  template <typename T>
  T& Get() const {
    T* found = Find<T>();
    return found ? *found : StandInFor<T>();
  }

  /// Interfaces that some part of the program looks up here, but that no part of this scene implements.
  std::vector<std::type_index> MissingParts() const;

  // Shortcuts for the parts that are needed most often.
  IAnimationsManager& AnimationsManager() const;
  IArrowsController& ArrowsController() const;
  IBoardCanvas& BoardCanvas() const;
  IBoardLoader& BoardLoader() const;
  IBoardView& BoardView() const;
  ICameraControllerBase& CameraControllerBase() const;
  IChatAndNotificationsController& ChatAndNotificationsController() const;
  IColonistsController& ColonistsController() const;
  ICurrentPlayerPanelController& CurrentPlayerPanelController() const;
  IForumPanelViewController& ForumPanelViewController() const;
  IHintController& HintController() const;
  IMultiplayerHelper& MultiplayerHelper() const;
  IPauseMenuController& PauseMenuController() const;
  IPlayersCardsPanel& PlayersCardsPanel() const;
  IPlayersPanelController& PlayersPanelController() const;
  ISwitchSelectableController& SwitchSelectableController() const;
  ITutorialController& TutorialController() const;
  IYourTurnWindow& YourTurnWindow() const;

  /// Whether a window covers the game. Windows of the menu count, too.
  bool IsCovered() const override;
  // The board.
  /// Whether the board is shown from above or in perspective. It stays the same until the scene is left.
  game::MapViewType MapViewType();
  bool ShouldBeCameraMoveLocked() const;
  bool IsKeyboardFocusedAtInput() const;
  /// The lower left and the upper right corner of the province in the world. Empty if the board doesn't show it.
  std::vector<glm::vec3> GetProvinceBounds(Entity province) const;

  /// All views of the scene that have to be refreshed after every change of the game.
  const std::vector<engine::Ref<IVisibleView>>& VisibleViews() const { return visibleViews; }
  /// Opens the window in which the player makes his current decision, if there is one.
  void RequestOpenViewControllerThatShouldBeActiveIfPossible();

protected:
  void OnCreated() override;

  void onViewControllerOpenedRequested(ViewController& viewController) override;
  void onViewControllerCloseRequested(ViewController& viewController) override;
  void onViewControllerMinimiseRequested(ViewController& viewController) override;
  void onViewControllerStartedClosing(ViewController& viewController) override;
  void onViewControllerStartedOpening(ViewController& viewController) override;

private:
  struct Part {
    engine::Ref<engine::Object> Life;
    void* Interface = nullptr;
  };

  template <typename T>
  static Part search(const engine::Scene& scene) {
    T* found = scene.Find<T>(engine::Search::All);
    return {dynamic_cast<engine::Object*>(found), found};
  }
  static std::unordered_map<std::type_index, Part (*)(const engine::Scene&)>& searches();
  template <typename T>
  static inline const bool isAskedFor = searches().emplace(typeid(T), &search<T>).second;
  /// Finds the part of the scene that implements an interface, and remembers it. Searches again if the part was
  /// destroyed, but not if the first search has found none.
  void* find(std::type_index type, Part (*search)(const engine::Scene&)) const;

  std::vector<engine::Ref<IVisibleView>> visibleViews;
  game::MapViewType mapViewType = game::MapViewType::none;
  mutable std::unordered_map<std::type_index, Part> parts;
};

}  // namespace game
