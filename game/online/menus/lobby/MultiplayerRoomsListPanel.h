#pragma once

#include <array>

#include "engine/interface/ScrollView.h"
#include "game/online/menus/lobby/RoomListElement.h"

namespace game {

/// A section of a list of rooms, with a headline that shows their number.
class SingleRoomsListView : public engine::Component {
public:
  enum class RoomListLabelType : int32_t {
    Invalid,
    Invitations,
    SavedGamesYourTurn,
    SavedGamesOpponensTurn,  // Misspelt: SavedGamesOpponentsTurn.
    OpenGames
  };
  static std::string GetRoomListLabelTitleLocalized(RoomListLabelType type);

  engine::Ref<engine::Label> Title;
  engine::Ref<engine::Label> AmountOfRoomsText;
  engine::Ref<engine::Node> RoomsListElementsContainer;
  RoomListLabelType LabelType = RoomListLabelType::Invalid;
  MultiplayerRoomSlotType SlotType = MultiplayerRoomSlotType::NoType;
  /// Whether the selected room has a button that gives up the user's seat, or rejects the invitation.
  bool AreRoomsRemovable = false;

  const std::vector<engine::Ref<RoomListElement>>& RoomListElements() const { return roomListElements; }
  /// Shows the first `most` rooms in this order. Existing rows are reused; `onAdded` is called for each new one.
  void Show(const std::vector<RoomEntry>& rooms, size_t most, const std::function<void(RoomListElement&)>& onAdded);

private:
  std::vector<engine::Ref<RoomListElement>> roomListElements;
};

/// A list of rooms in two sections, of which one room can be selected. It stays selected when its place in the list
/// changes.
class MultiplayerRoomsListPanel : public engine::Component {
public:
  enum class RoomListPanelType : int32_t { Invalid, SavedGamesPanel, OpenGamesAndInvitationsPanel };

  RoomListPanelType Type = RoomListPanelType::Invalid;
  engine::Ref<SingleRoomsListView> AdditionaRoomslListView;  // Misspelt: AdditionalRoomsListView.
  engine::Ref<SingleRoomsListView> SingleGameRoomsListView;
  engine::Ref<engine::Node> NoRoomsHereElement;
  /// The scroll view with the rows. When the user scrolls to its end, more rows are added.
  engine::Ref<engine::ScrollView> Scrolling;

  using RoomEvent = engine::Event<void(const RoomEntry& room, RoomListPanelType type)>;
  engine::Event<void()> OnSlectedRoomChanged;  // Misspelt: OnSelectedRoomChanged.
  RoomEvent OnRemoveRoomRequested;
  RoomEvent OnDoubleClickRoomRequested;

  /// Shows the rooms of both sections in this order.
  void UpdateDisplayingList(std::vector<RoomEntry> baseRooms, std::vector<RoomEntry> additionalRooms);
  /// The selected room; null if there is none, or if it is no longer in the list.
  const RoomEntry* CurrentlySelectedRoom() const;
  /// The row of the selected room; null if there is none, or if the room is so far down that it has no row yet.
  RoomListElement* CurrentlySelectedRoomListElement() const;
  void SelectRoomWithId(const std::string& room);
  std::vector<RoomListElement*> Rows() const;

protected:
  void OnCreated() override;
  /// Deselects the room that was selected when the panel was last visible.
  void OnEnabled() override { SelectRoomWithId({}); }

private:
  void show();
  size_t count() const { return additional.size() + base.size(); }
  void select(const std::string& room);
  void addRow(RoomListElement& row);

  static constexpr size_t RowsAtOnce = 30;

  std::vector<RoomEntry> base;
  std::vector<RoomEntry> additional;
  std::string selectedRoom;
  size_t mostRows = RowsAtOnce;
};

}  // namespace game
