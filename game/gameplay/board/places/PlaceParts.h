#pragma once

#include <cstdint>
#include <vector>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"

// What the signs of cities and provinces are made of. None of it takes hits.

namespace game {

class GameplayHelper;

engine::PictureView& AddPart(engine::Node& parent, std::string name, std::string_view picture, const glm::vec2& size,
                             const glm::vec2& at);
/// In the order of their pieces and houses at a place: round the table, and whoever plays at this device last, before
/// the others.
std::vector<int32_t> OwnersInRow(const GameplayHelper& helper);
/// Dark letters that are read on any ground.
void Engrave(engine::Label& label);
/// Grows for a moment, so that it is noticed.
void Pulse(engine::Node& part);
engine::Label& AddName(engine::Node& parent, std::string_view name, float size, const glm::vec2& at);

}  // namespace game
