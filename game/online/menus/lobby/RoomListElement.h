#pragma once

#include "game/online/menus/lobby/MultiplayerRoomSlotView.h"
#include "game/shell/newgame/ChoiceCard.h"

namespace game {

/// A room in a list. A click selects it, another click deselects it, and a double click enters it.
class RoomListElement : public engine::Component {
public:
  engine::Ref<ChoiceCard> Card;
  engine::Ref<engine::Button> RemoveButton;
  engine::Ref<engine::PictureView> RemoveIcon;
  engine::Ref<game::MultiplayerRoomSlotView> MultiplayerRoomSlotView;

  engine::Event<void(RoomListElement& sender)> OnSelectListElement;
  engine::Event<void(RoomListElement& sender)> OnDeselectListElement;
  engine::Event<void(RoomListElement& sender)> OnRemoveListElement;
  engine::Event<void(RoomListElement& sender)> OnDoubleClickListElement;

  void Setup(const RoomEntry& room, MultiplayerRoomSlotType type, bool removeable);
  const RoomEntry& GameRoomInfo() const { return gameRoomInfo; }
  bool IsSelected() const { return Card->IsSelected(); }
  /// Changes the selection without raising an event.
  void SetSelectionState(bool selected);

protected:
  void OnCreated() override;

private:
  RoomEntry gameRoomInfo;
};

void BuildRoomListElement(engine::Node& node);

}  // namespace game
