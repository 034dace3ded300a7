#pragma once

#include <string_view>

namespace game {

/// Help on a gamepad: pictures of one or two buttons, and the key of the text that says what they do.
struct GamepadMeaning {
  std::string_view Pictures[2];
  std::string_view Key;
};

constexpr GamepadMeaning GamepadMeanings[] = {
    {{"XboxOne_LStickHorizontal"}, "LKey_Gamepad_Choose"},
    {{"XboxOne_Dpad"}, "LKey_Gamepad_Cross"},
    {{"XboxOne_A"}, "LKey_Confirm or Choose"},
    {{"XboxOne_B"}, "LKey_Cancel or Revert"},
    {{"XboxOne_X"}, "LKey_Gamepad_Finish"},
    {{"XboxOne_Y"}, "LKey_Gamepad_Tiles"},
    {{"XboxOne_Dpad_Left"}, "LKey_Gamepad_LeftPanel"},
    {{"XboxOne_Dpad_Up"}, "LKey_Gamepad_UpperPanel"},
    {{"XboxOne_Dpad_Down"}, "LKey_Gamepad_Hand"},
    {{"XboxOne_LB", "XboxOne_RB"}, "LKey_Gamepad_Pages"},
    {{"XboxOne_LT", "XboxOne_RT"}, "LKey_Gamepad_Zoom"},
    {{"XboxOne_RStickHorizontal"}, "LKey_Gamepad_MoveMap"},
    {{"XboxOne_Press_Right_Stick"}, "LKey_Gamepad_Map"},
    {{"XboxOne_Press_Left_Stick"}, "LKey_Gamepad_PlayedCards"},
    {{"XboxOne_Windows"}, "LKey_Gamepad_Help"},
    {{"XboxOne_Menu"}, "LKey_Pause Menu"},
    {{"XboxOne_Dpad_Right"}, "LKey_Menu_PageChat"},
};

}  // namespace game
