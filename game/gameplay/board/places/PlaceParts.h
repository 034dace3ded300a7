#pragma once

#include <cstdint>
#include <vector>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/windows/look/Look.h"

// Functions that build the parts of cities and of province signs. AddPart adds a picture that ignores the pointer.

namespace game {

class GameplayHelper;

/// The colours of the glow around places and colonists that the player can choose, and around those that he has chosen.
constexpr glm::vec4 AvailableColor = ColorExtender::FromBytes(255, 255, 255);
constexpr glm::vec4 SelectedColor = ColorExtender::FromBytes(84, 191, 37);
/// The alpha of everything that is greyed out.
constexpr float ShadedAlpha = 0.45f;

engine::PictureView& AddPart(engine::Node& parent, std::string name, std::string_view picture, const glm::vec2& size,
                             const glm::vec2& at);
/// The ids of all players in the order in which their pieces and houses stand at a place: in reverse order of turns, so
/// that the local player's are the last and stand in front.
std::vector<int32_t> OwnersInRow(const GameplayHelper& helper);
/// Gives a label bold dark letters with a light outline, which can be read on any background.
void Engrave(engine::Label& label);
/// Enlarges a node for a moment, to draw attention to it. Then it has the size `size` again.
void Pulse(engine::Node& part, float size);
/// Shows a new piece or house larger than it is, and then lets it settle. `delay` is in seconds.
void Settle(engine::Node& part, double delay);
engine::Label& AddName(engine::Node& parent, std::string_view name, float size, const glm::vec2& at);

}  // namespace game
