#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"

namespace game {

/// A button for one of the players' colours.
class PlayerSelectableSymbol : public engine::Component {
public:
  engine::Ref<engine::Button> SymbolButton;
  engine::Ref<engine::PictureView> PlayerSymbolIconImage;
  /// The frame around the selected colour.
  engine::Ref<engine::Node> SelectionBracket;
  PlayerColor SymbolColor = PlayerColor::Invalid;

  void ChangeSelectionStatus(bool selected) { SelectionBracket->SetActive(selected); }
  /// Shows the colour; in team play, that of its team.
  void RefreshSymbolView(bool groupMode);
};

}  // namespace game
