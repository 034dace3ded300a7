#pragma once

#include "game/windows/controls/fields/CustomInputField_core.h"

/// What the forms of online play are built from.
namespace game {

/// The vertical gap between the parts of a form.
constexpr float FormGap = 14;

/// Adds the container for two halves of a form (see AddHalf). On a narrow screen they stand one below the other.
engine::Node& AddHalves(engine::Node& page);
/// Adds a half: a column with this minimum width.
engine::Node& AddHalf(engine::Node& halves, std::string name, float width);
CustomInputField_core& AddField(engine::Node& column, std::string name, std::string_view key,
                                engine::TextField::Content content = engine::TextField::Content::Standard);

}  // namespace game
