#pragma once

#include "game/localization/TextWithIcon_Core.h"
#include "game/online/menus/lobby/RoomSlotStatusBarView.h"

namespace game {

/// Describes a room, in the lists of the lobby and in the room's own window.
class MultiplayerRoomSlotView : public engine::Component {
public:
  engine::Ref<engine::PictureView> MapImage;
  engine::Ref<engine::Label> RoomName;
  /// The lock that marks a room with a password.
  engine::Ref<engine::Node> PasswordIconImage;
  /// The map, the number of players and the time limit for a move.
  engine::Ref<TextWithIcon_Core> FactsText;
  engine::Ref<TextWithIcon_Core> ModulesText;
  engine::Ref<RoomSlotStatusBarView> InformationBarView;

  void Setup(const RoomEntry& room, MultiplayerRoomSlotType type);

protected:
  /// Shows the texts again, because the language may have changed.
  void OnEnabled() override;

private:
  void show();
  void showFacts();

  std::optional<RoomEntry> shown;
  MultiplayerRoomSlotType shownType = MultiplayerRoomSlotType::NoType;
};

/// Adds the view with all its parts to a row.
MultiplayerRoomSlotView& AddRoomSlotView(engine::Node& row);

}  // namespace game
