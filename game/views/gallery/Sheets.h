#pragma once

#include <glm/vec2.hpp>
#include <string_view>

#include "game/windows/look/Controls.h"

/// The parts of the gallery's pages. A page has columns of sheets; a sheet shows examples of one thing.
namespace game::gallery {

constexpr glm::vec4 Olive{0.420f, 0.478f, 0.227f, 1};
constexpr glm::vec4 Gold{0.831f, 0.627f, 0.275f, 1};
constexpr glm::vec4 Bronze{0.608f, 0.420f, 0.157f, 1};

/// Adds the page, on which columns of sheets stand side by side as far as there is room.
engine::Node& AddPage(engine::Node& view);
engine::Node& AddColumn(engine::Node& page);
/// Adds a sheet with a title. Its children are stacked below each other.
engine::Node& AddSheet(engine::Node& column, std::string_view title);

/// Adds an element with this preferred size. A width or height of 0 is left to the contents.
engine::Node& AddPlace(engine::Node& parent, std::string_view name, const glm::vec2& size);
/// Adds a text that isn't translated.
engine::Label& AddWords(engine::Node& parent, std::string_view words, float size = look::TextSize);
/// Adds a caption in small letters for the example above or below it.
engine::Label& AddNote(engine::Node& parent, std::string_view words);
/// Adds a picture that ignores the pointer.
engine::PictureView& AddPictureOf(engine::Node& parent, std::string_view picture, const glm::vec2& size);
/// Adds an area of one colour with a word in its middle.
engine::Node& AddTile(engine::Node& parent, std::string_view word, const glm::vec4& color, const glm::vec2& size);

// The builders of the gallery's pages.
void BuildControls(engine::Node& view);
/// Opens a drop-down and writes into a text field, to show both in use.
void UseControls(engine::Node& view);
void BuildLayouts(engine::Node& view);
void BuildTexts(engine::Node& view);
void BuildPictures(engine::Node& view);
void BuildMotions(engine::Node& view);
void BuildTiltedBoard(engine::Node& view);
void BuildFlatBoard(engine::Node& view);

}  // namespace game::gallery
