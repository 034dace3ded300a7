#pragma once

/// The help text with all lines that can be typed.
inline constexpr const char* HandsUsage =
    R"(Places are pixels from the upper left corner, or what is seen of a node: click MainButtons/Confirm

  click 640,360     right 640,360     move 640,360     wheel 640,360 -3
  drag 640,360 200,360                press 640,360    release 640,360
  tap 640,360       hold 640,360 1.5  swipe 640,360 200,360     pinch 640,360 100 300 (pixels between two fingers)
  key Return        key Shift+Left    text Julia
  pad a             (b x y start back dpup dpdown dpleft dpright leftshoulder rightshoulder leftstick rightstick)
  pad x 0.7         held for so many seconds;       unplug     takes the gamepad away until it is used again
  stick leftx -1 0.5                  (also lefty rightx righty lefttrigger righttrigger; for so many seconds)
  play 60           presses whatever can be pressed for so many seconds, or until the game has ended
  think 60          makes the moves of an AI player, as long as that
  game              tells how far the game is, and everybody's points
  wait 1.5          say what comes back when all before it is done
  quit
)";

namespace engine {
class Scene;
}

/// Sets the scene in which typed lines search for nodes.
void ShowHands(engine::Scene& scene);
/// Prints the time at which each action of the game is shown, so that two programs can be compared.
void TellMoves(engine::Scene& scene);
/// Starts to read typed lines, which control the program's window by a simulated mouse, fingers, keys and a gamepad.
void ObeyTypedLines();
/// Ends the program, although a thread may still wait for the next line.
[[noreturn]] void EndWhileObeying();
