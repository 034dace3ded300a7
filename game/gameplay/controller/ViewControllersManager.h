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

/// How the board is shown.
enum class MapViewType : int32_t { none, view2D, view3D };

/// The windows of a running game, and the way from everybody to every other part of its screen.
///
/// It stands at the root of the scene and finds the parts by what they can do, so that a part only has to be there.
class ViewControllersManager : public ViewControllersManager_core {
public:
  /// The first part of the scene that is a T; none where there is none.
  template <typename T>
  T* Find() const {
    static_cast<void>(&isAskedFor<T>);
    return static_cast<T*>(find(typeid(T), &search<T>));
  }
  /// The same, or one that does nothing: a game works with any part missing.
  template <typename T>
  T& Get() const {
    T* found = Find<T>();
    return found ? *found : StandInFor<T>();
  }

  /// What anybody asks for anywhere in the program, and this scene doesn't have.
  std::vector<std::type_index> MissingParts() const;

  // Those that are asked most often.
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

  /// Also by a window of the menu.
  bool IsCovered() const override;
  // The board.
  /// Chosen once for a scene.
  game::MapViewType MapViewType();
  bool ShouldBeCameraMoveLocked() const;
  bool IsKeyboardFocusedAtInput() const;
  /// Its lower and its upper corner; none where it is not seen.
  std::vector<glm::vec3> GetProvinceBounds(Entity province) const;

  /// All of the scene.
  const std::vector<engine::Ref<IVisibleView>>& VisibleViews() const { return visibleViews; }
  /// The one that the player needs for what he has to do now.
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
  /// Looked for once, and again after it was destroyed. What is missing when it is first asked for stays so.
  void* find(std::type_index type, Part (*search)(const engine::Scene&)) const;

  std::vector<engine::Ref<IVisibleView>> visibleViews;
  game::MapViewType mapViewType = game::MapViewType::none;
  mutable std::unordered_map<std::type_index, Part> parts;
};

}  // namespace game
