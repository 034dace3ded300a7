#pragma once

#include "game/shell/newgame/ChoiceWindow.h"
#include "game/shell/newgame/SavedGameSlot.h"

namespace game {

class MapSelectionWindow;

/// The slots for local games. A slot with a game opens that game, and a free one leads to a new game.
class LocalGameWindow : public ChoiceWindow {
public:
  /// Builds a slot with a SavedGameSlot component.
  engine::Builder GameSlotTemplate;
  engine::Ref<engine::Node> GameSlotContainer;
  /// Says that a saved game has to be deleted before another one can begin.
  engine::Ref<engine::Node> NoPlaceNotice;
  engine::Ref<game::MapSelectionWindow> MapSelectionWindow;

protected:
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;
  void RefreshButtons() override;

private:
  void refresh();
  SavedGameSlot* chosenSlot() const;
  int getSlotId(const SavedGameSlot& slot) const;
  void askToDelete();
  void deleteCurrentSelectedSlot(bool confirmed);

  std::vector<engine::Ref<SavedGameSlot>> savedGameSlots;
};

}  // namespace game
