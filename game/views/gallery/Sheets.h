#pragma once

#include <glm/vec2.hpp>
#include <string_view>

#include "game/windows/look/Controls.h"

/// Pages that show what windows are made of: sheets with examples, and what they are examples of.
namespace game::gallery {

constexpr glm::vec4 Olive{0.420f, 0.478f, 0.227f, 1};
constexpr glm::vec4 Gold{0.831f, 0.627f, 0.275f, 1};
constexpr glm::vec4 Bronze{0.608f, 0.420f, 0.157f, 1};

/// What the sheets stand on, side by side as far as the screen has room for them.
engine::Node& AddPage(engine::Node& view);
engine::Node& AddColumn(engine::Node& page);
/// What is put on it stands below each other.
engine::Node& AddSheet(engine::Node& column, std::string_view title);

/// An element that asks for that size. 0 leaves an axis to the contents.
engine::Node& AddPlace(engine::Node& parent, std::string_view name, const glm::vec2& size);
/// These words, in every language.
engine::Label& AddWords(engine::Node& parent, std::string_view words, float size = look::TextSize);
/// Says in small letters what stands above or below it.
engine::Label& AddNote(engine::Node& parent, std::string_view words);
/// Pointers go through it.
engine::PictureView& AddPictureOf(engine::Node& parent, std::string_view picture, const glm::vec2& size);
/// An area of one colour with a word in its middle.
engine::Node& AddTile(engine::Node& parent, std::string_view word, const glm::vec4& color, const glm::vec2& size);

// The pages.
void BuildControls(engine::Node& view);
/// Opens a list and writes in a field.
void UseControls(engine::Node& view);
void BuildLayouts(engine::Node& view);
void BuildTexts(engine::Node& view);
void BuildPictures(engine::Node& view);
void BuildMotions(engine::Node& view);
void BuildTiltedBoard(engine::Node& view);
void BuildFlatBoard(engine::Node& view);

}  // namespace game::gallery
