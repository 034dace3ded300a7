#pragma once

#include <array>

#include "engine/interface/ScrollView.h"
#include "game/online/menus/lobby/RoomListElement.h"

namespace game {

/// A part of a list, with a headline that counts its rooms.
class SingleRoomsListView : public engine::Component {
public:
  enum class RoomListLabelType : int32_t {
    Invalid,
    Invitations,
    SavedGamesYourTurn,
    SavedGamesOpponensTurn,
    OpenGames,
    SavedGamesEnded
  };
  static std::string GetRoomListLabelTitleLocalized(RoomListLabelType type);

  engine::Ref<engine::Node> Heading;
  engine::Ref<engine::Label> Title;
  engine::Ref<engine::Label> AmountOfRoomsText;
  engine::Ref<engine::Node> RoomsListElementsContainer;
  RoomListLabelType LabelType = RoomListLabelType::Invalid;
  MultiplayerRoomSlotType SlotType = MultiplayerRoomSlotType::NoType;
  /// The chosen room has a button that leaves it for good, or refuses the invitation.
  bool AreRoomsRemoveable = false;

  const std::vector<engine::Ref<RoomListElement>>& RoomListElements() const { return roomListElements; }
  /// Shows the first of these rooms, in that order. Rows are used again; new ones are told of.
  void Show(const std::vector<RoomEntry>& rooms, size_t most, const std::function<void(RoomListElement&)>& onAdded);

private:
  std::vector<engine::Ref<RoomListElement>> roomListElements;
};

/// A list of rooms in parts, of which one room can be chosen. The choice follows the room, wherever it moves.
class MultiplayerRoomsListPanel : public engine::Component {
public:
  enum class RoomListPanelType : int32_t { Invalid, SavedGamesPanel, OpenGamesAndInvitationsPanel };

  RoomListPanelType Type = RoomListPanelType::Invalid;
  engine::Ref<SingleRoomsListView> AdditionaRoomslListView;
  engine::Ref<SingleRoomsListView> SingleGameRoomsListView;
  /// None in a list without ended games.
  engine::Ref<SingleRoomsListView> EndedGamesListView;
  engine::Ref<engine::Node> NoRoomsHereElement;
  /// More rows are made when one scrolls to the end of them.
  engine::Ref<engine::ScrollView> Scrolling;

  using RoomEvent = engine::Event<void(const RoomEntry& room, RoomListPanelType type)>;
  engine::Event<void()> OnSlectedRoomChanged;
  RoomEvent OnRemoveRoomRequested;
  RoomEvent OnDoubleClickRoomRequested;

  /// Rooms that are shown already keep their places, so that none moves away under the user's finger.
  void UpdateDisplayingList(std::vector<RoomEntry> baseRooms, std::vector<RoomEntry> additionalRooms,
                            std::vector<RoomEntry> endedGames = {});
  /// None, where it is gone.
  const RoomEntry* CurrentlySelectedRoom() const;
  /// Its row is none while it is too far down.
  RoomListElement* CurrentlySelectedRoomListElement() const;
  void SelectRoomWithId(const std::string& room);
  std::vector<RoomListElement*> Rows() const;

protected:
  void OnCreated() override;

private:
  void show();
  std::vector<SingleRoomsListView*> parts() const;
  size_t count() const { return additional.size() + ended.size() + base.size(); }
  void addRow(RoomListElement& row);

  static constexpr size_t RowsAtOnce = 30;

  std::vector<RoomEntry> base;
  std::vector<RoomEntry> additional;
  std::vector<RoomEntry> ended;
  std::string selectedRoom;
  size_t mostRows = RowsAtOnce;
};

}  // namespace game
