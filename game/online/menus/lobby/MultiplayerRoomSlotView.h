#pragma once

#include "game/localization/TextWithIcon_Core.h"
#include "game/online/menus/lobby/RoomSlotStatusBarView.h"

namespace game {

/// Describes a room: in the lists of the lobby, and to those who are in it.
class MultiplayerRoomSlotView : public engine::Component {
public:
  engine::Ref<engine::PictureView> MapImage;
  engine::Ref<engine::Label> RoomName;
  /// A private room has a lock.
  engine::Ref<engine::Node> PasswordIconImage;
  /// Map, players and time for a move.
  engine::Ref<TextWithIcon_Core> FactsText;
  engine::Ref<TextWithIcon_Core> ModulesText;
  /// Against whom one plays.
  engine::Ref<TextWithIcon_Core> OthersText;
  engine::Ref<RoomSlotStatusBarView> InformationBarView;

  void Setup(const RoomEntry& room, MultiplayerRoomSlotType type);

protected:
  /// The language may be another one.
  void OnEnabled() override;

private:
  void show();
  void showFacts();

  std::optional<RoomEntry> shown;
  MultiplayerRoomSlotType shownType = MultiplayerRoomSlotType::NoType;
};

/// Adds the parts to a row.
MultiplayerRoomSlotView& AddRoomSlotView(engine::Node& row);

}  // namespace game
