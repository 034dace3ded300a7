#pragma once

#include "engine/interface/Label.h"
#include "game/shell/newgame/PlayerSlot.h"

namespace game {

/// The place of a team in a new game, whether it is taken or free.
class GroupSlot : public engine::Component {
public:
  engine::Ref<engine::Label> HeaderText;
  /// Shows the name of the team with this number. Teams are numbered from 1.
  void SetName(size_t teamNumber);
};

/// Two seats that play together.
class PlayersGroupSlot : public GroupSlot {
public:
  engine::Ref<PlayerSlot> PlayerSlot1;
  engine::Ref<PlayerSlot> PlayerSlot2;
  engine::Ref<engine::Button> DeleteButton;
};

/// A free place, with a button that adds a team.
class EmptyGroupSlot : public GroupSlot {
public:
  engine::Ref<engine::Button> AddButton;
};

}  // namespace game
