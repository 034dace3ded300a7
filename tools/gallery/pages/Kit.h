#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string_view>

#include "engine/interface/Axis.h"

namespace engine {
class Button;
class Label;
class LineGroup;
class Node;
class PictureView;
class ScrollBar;
}  // namespace engine

/// What the pages of the gallery are built from.
namespace gallery {

constexpr glm::vec4 Ink{0.227f, 0.137f, 0.094f, 1};
constexpr glm::vec4 FadedInk{0.478f, 0.361f, 0.267f, 1};
constexpr glm::vec4 Terracotta{0.612f, 0.243f, 0.141f, 1};
constexpr glm::vec4 Sea{0.149f, 0.369f, 0.439f, 1};
constexpr glm::vec4 Olive{0.420f, 0.478f, 0.227f, 1};
constexpr glm::vec4 Gold{0.831f, 0.627f, 0.275f, 1};
constexpr glm::vec4 Bronze{0.608f, 0.420f, 0.157f, 1};
constexpr glm::vec4 Light{0.980f, 0.941f, 0.851f, 1};

constexpr float TextSize = 24;
constexpr float NoteSize = 20;
constexpr float ControlHeight = 56;

/// A column of sheets. As many of them stand side by side as the screen has room for.
engine::Node& AddColumn(engine::Node& page);
/// A sheet of parchment with a title. What is put on it stands below each other.
engine::Node& AddSheet(engine::Node& column, std::string_view title);

/// Asks a group for exactly that size. 0 leaves an axis to the contents.
void FixSize(engine::Node& node, const glm::vec2& size);
/// Takes an equal share of the room in its row.
void ShareRoom(engine::Node& node);
/// An empty element of that size.
engine::Node& AddBox(engine::Node& parent, std::string_view name, const glm::vec2& size);
/// Children beside each other, with their middles at one height.
engine::LineGroup& AddRow(engine::Node& parent, float spacing = 16);
engine::LineGroup& AddColumnOf(engine::Node& parent, float spacing = 8);

engine::Label& AddText(engine::Node& parent, std::string_view text, float size = TextSize);
/// Says in small letters what stands above or below it.
engine::Label& AddNote(engine::Node& parent, std::string_view text);
/// Pointers go through it.
engine::PictureView& AddPicture(engine::Node& parent, std::string_view picture, const glm::vec2& size);
/// An area of one colour with a word in its middle.
engine::Node& AddTile(engine::Node& parent, std::string_view word, const glm::vec4& color, const glm::vec2& size);
engine::Button& AddButton(engine::Node& parent, std::string_view caption, std::string_view icon = {});
/// At the right edge of its parent.
engine::ScrollBar& AddScrollBar(engine::Node& parent);

}  // namespace gallery
