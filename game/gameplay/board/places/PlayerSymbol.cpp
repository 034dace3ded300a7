/*
 * Puts a player's icon on a piece as two stacked pictures, a fill in the caller's colour and a
 * stroke on top of it, in colourblind mode.
 */
#include "game/gameplay/board/places/PlayerSymbol.h"

#include "game/catalogue/SpritesManager.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/board/places/PlaceParts.h"

namespace game {

engine::Node* AddPlayerSymbol(engine::Node& piece, PlayerColor player, const glm::vec4& fill, float size,
                              const glm::vec2& at) {
  // Callers must expect null even in colourblind mode, because Invalid gets no symbol.
  if (!GlobalPrefs_core::Instance().ColorblindModeOn.Get() || player == PlayerColor::Invalid) return nullptr;
  auto& symbol = AddPart(piece, "Symbol", "White", glm::vec2(size), at);
  symbol.SetPicture(SpritesManager::GetPlayerIconFill(player));
  symbol.SetColor(fill);
  AddPart(symbol.GetNode(), "Stroke", "White", glm::vec2(size), {0, 0})
      .SetPicture(SpritesManager::GetPlayerIconStroke(player));
  return &symbol.GetNode();
}

}  // namespace game
