#pragma once

#include "game/windows/controls/fields/CustomInputField_core.h"

/// What the forms of online play are built from.
namespace game {

/// For two halves, which stand below each other on a narrow screen.
engine::Node& AddHalves(engine::Node& page);
/// A column that is at least so wide.
engine::Node& AddHalf(engine::Node& halves, std::string name, float width);
CustomInputField_core& AddField(engine::Node& column, std::string name, std::string_view key,
                                engine::TextField::Content content = engine::TextField::Content::Standard);

}  // namespace game
