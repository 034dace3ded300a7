#pragma once

#include "game/shell/newgame/ChoiceWindow.h"
#include "game/shell/newgame/MapListElement.h"
#include "game/shell/newgame/MapPreviewElement.h"
#include "game/shell/newgame/NetworkModeParameter.h"

namespace game {

/// The second step to a new game: the user chooses its map. The chosen map is shown large.
class MapSelectionWindow : public ChoiceWindow {
public:
  /// Builds an element of the list with a MapListElement component.
  engine::Builder MapElementTemplate;
  engine::Ref<engine::Node> MapContainer;
  engine::Ref<MainMenuWindowTemplate_core> ModulesWindow;

  /// Shows the chosen map, or the first one until the user chooses.
  engine::Ref<MapPreviewElement> Preview;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void RefreshButtons() override;

private:
  MapListElement* chosenElement() const;
  void refresh();

  NetworkModeParameter gameNetworkModeType;
  std::vector<engine::Ref<MapListElement>> mapElementList;
};

}  // namespace game
