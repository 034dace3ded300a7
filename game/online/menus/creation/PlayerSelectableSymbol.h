#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"

namespace game {

/// A colour that one can choose.
class PlayerSelectableSymbol : public engine::Component {
public:
  engine::Ref<engine::Button> SymbolButton;
  engine::Ref<engine::PictureView> PlayerSymbolIconImage;
  /// Seen on the chosen one.
  engine::Ref<engine::Node> SelectionBracket;
  PlayerColor SymbolColor = PlayerColor::Invalid;

  void ChangeSelectionStatus(bool selected) { SelectionBracket->SetActive(selected); }
  /// In a team, colours are those of the team.
  void RefreshSymbolView(bool groupMode);
};

}  // namespace game
