#pragma once

#include "engine/interface/PictureView.h"
#include "game/foundation/SavedGameData.h"
#include "game/shell/newgame/ActiveModulesView.h"
#include "game/shell/newgame/ChoiceCard.h"

namespace game {

/// Shows what is saved on a slot, or that it is free.
class SavedGameSlot : public engine::Component {
public:
  engine::Ref<ChoiceCard> Card;
  engine::Ref<engine::Button> DeleteButton;
  engine::Ref<engine::Node> EmptyPart;
  engine::Ref<engine::Node> GamePart;

  engine::Ref<engine::PictureView> MapImage;
  engine::Ref<engine::Label> GameSlotName;
  engine::Ref<engine::Label> SaveDate;
  engine::Ref<TextWithIcon_Core> Players;
  engine::Ref<engine::Node> GameFinishedLabel;
  engine::Ref<game::ActiveModulesView> ActiveModulesView;

  void Setup(const SavedGameData& record);
  const game::SavedGameData& SavedGameData() const { return data; }
  bool IsEmpty() const { return data.IsEmpty(); }

private:
  game::SavedGameData data;
};

}  // namespace game
