#pragma once

#include <string>
#include <string_view>

#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Toggle.h"
#include "game/windows/look/Look.h"

namespace engine {
class DropDown;
}

/// The rest of what forms are built from, and the columns and rows that give everything its place.
namespace game {
class CustomInteractabilityButton_core;
}

namespace game::look {

/// Fills its parent, but for the margins: left, bottom, right, top.
engine::Node& AddLayer(engine::Node& parent, std::string name, const glm::vec4& margins = glm::vec4(0));
/// Puts its children below each other, each as wide as itself.
engine::Node& AddColumn(engine::Node& parent, std::string name, float spacing = 0, const engine::Edges& padding = {});
/// Puts its children beside each other, at half its height.
engine::Node& AddRow(engine::Node& parent, std::string name, float spacing = 0, const engine::Edges& padding = {});
/// A column that scrolls up and down where it is higher than its place. Answers the column; the view stands above it.
/// Its bar stands beside it.
engine::Node& AddScrolledPage(engine::Node& parent, std::string name);
/// A row that scrolls to the sides where it is longer than its place. Arrows show then where it goes on. Answers the
/// row; the view stands above it.
engine::Node& AddScrolledRow(engine::Node& parent, std::string name, float spacing = 0);

/// What the node asks of the column or the row. A negative size is left to what it holds.
void SetSize(engine::Node& node, float width, float height);
/// The same, but it also does with less.
void SetLargestSize(engine::Node& node, float width, float height);
/// It takes a share of the room that the others leave.
void Stretch(engine::Node& node, engine::Axis axis);

/// Shrinks the text where it does not fit.
void FitText(engine::Label& label);
/// Ends it with dots where it does not fit into one line.
void ShortenText(engine::Label& label);
/// The button for what most users want to do next, or no longer.
void Emphasise(engine::Button& button, bool emphasised = true);
/// A button of the usual height. A negative width is left to its text or its column.
CustomInteractabilityButton_core& AddSizedButton(engine::Node& parent, std::string name, std::string_view key,
                                                 float width = -1, std::string_view icon = {});
/// Such a button, emphasised.
CustomInteractabilityButton_core& AddMainButton(engine::Node& parent, std::string name, std::string_view key,
                                                float width);
/// A square one without a text.
CustomInteractabilityButton_core& AddIconButton(engine::Node& parent, std::string name, std::string_view icon);

/// A small disc over the upper right corner, which tells how many there are.
TextWithIcon& AddNumberBadge(engine::Node& parent);

engine::PictureView& AddCheckBox(engine::Node& row);
/// The whole row can be pressed, and glows under the pointer.
engine::Toggle& MakeToggle(engine::Node& row, engine::PictureView& checkBox);
/// With its text on the left.
engine::Toggle& AddToggle(engine::Node& parent, std::string name, std::string_view key);
/// Before the box of such a toggle, for what explains it.
engine::Button& AddInfoButton(engine::Toggle& toggle);
engine::Slider& AddSlider(engine::Node& parent, std::string name);
/// For one line, or for as many as it has room for.
engine::TextField& AddTextField(engine::Node& parent, std::string name, std::string_view placeholderKey,
                                bool multiline = false);
/// Its options may have pictures before their texts.
engine::DropDown& AddDropDown(engine::Node& parent, std::string name, bool hasPictures = false);

}  // namespace game::look
