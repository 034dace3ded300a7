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

/// Controls, columns and rows for the builders of windows. Look.h has the basic parts.
namespace game {
class CustomInteractabilityButton_core;
}

namespace game::look {

/// Adds a node that fills its parent except for the margins: left, bottom, right, top.
engine::Node& AddLayer(engine::Node& parent, std::string name, const glm::vec4& margins = glm::vec4(0));
/// Adds a node that arranges its children below each other, each as wide as itself.
engine::Node& AddColumn(engine::Node& parent, std::string name, float spacing = 0, const engine::Edges& padding = {});
/// Adds a node that arranges its children side by side, vertically centred.
engine::Node& AddRow(engine::Node& parent, std::string name, float spacing = 0, const engine::Edges& padding = {});
/// Adds a column that can be scrolled where it is higher than its place, with a scroll bar beside it. Returns the
/// column. The scroll view is a node above it.
engine::Node& AddScrolledPage(engine::Node& parent, std::string name);
/// Adds a row that can be scrolled where it is longer than its place. Arrows show at which end more elements follow.
/// Returns the row. The scroll view is a node above it.
engine::Node& AddScrolledRow(engine::Node& parent, std::string name, float spacing = 0);

/// Sets the size of a node in a column or a row. A negative width or height is left to the contents of the node.
void SetSize(engine::Node& node, float width, float height);
/// Sets the preferred size of a node in a column or a row, which may get smaller there. A negative width or height is
/// left to the contents.
void SetLargestSize(engine::Node& node, float width, float height);
/// Gives the node a share of the free space of a column or a row.
void Stretch(engine::Node& node, engine::Axis axis);

/// Aligns a text to the left, and makes it smaller where it doesn't fit.
void FitText(engine::Label& label);
/// Aligns a text to the left, and ends it with an ellipsis where it doesn't fit into one line.
void ShortenText(engine::Label& label);
/// Highlights the button that most users need next, or stops highlighting it.
void Emphasise(engine::Button& button, bool emphasised = true);
/// Adds a button of the usual height. A negative width is left to the caption or the column.
CustomInteractabilityButton_core& AddSizedButton(engine::Node& parent, std::string name, std::string_view key,
                                                 float width = -1, std::string_view icon = {});
/// Adds a highlighted button of the usual height.
CustomInteractabilityButton_core& AddMainButton(engine::Node& parent, std::string name, std::string_view key,
                                                float width);
/// Adds a square button with an icon and no text.
CustomInteractabilityButton_core& AddIconButton(engine::Node& parent, std::string name, std::string_view icon);

/// Adds a badge for a number at the upper right corner. Returns its text.
TextWithIcon& AddNumberBadge(engine::Node& parent);

engine::PictureView& AddCheckBox(engine::Node& row);
/// Makes a row a toggle whose value the check box shows. The whole row can be clicked, and glows under the pointer.
engine::Toggle& MakeToggle(engine::Node& row, engine::PictureView& checkBox);
/// Adds a row with a text on the left and a check box on the right, and makes it a toggle.
engine::Toggle& AddToggle(engine::Node& parent, std::string name, std::string_view key);
/// Adds an info button before the check box of a toggle made by AddToggle. The caller shows the explanation.
engine::Button& AddInfoButton(engine::Toggle& toggle);
engine::Slider& AddSlider(engine::Node& parent, std::string name);
/// Adds a text field for one line, or for several ones.
engine::TextField& AddTextField(engine::Node& parent, std::string name, std::string_view placeholderKey,
                                bool multiline = false);
/// Adds a drop-down. With `hasPictures` there is room for a picture before each option.
engine::DropDown& AddDropDown(engine::Node& parent, std::string name, bool hasPictures = false);

}  // namespace game::look
