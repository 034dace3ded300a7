#pragma once

#include <cstdint>
#include <string>

namespace engine {
class Node;
}

namespace game {

/// The areas of the screen of a game. The board is visible behind and between these areas.
///
///     +----------+------------------------+----------------------+
///     |          |        HintBar         |        TopBar        |
///     | LeftPanel+------------------------+----------------+-----+
///     |          |                                         |     |
///     |          |                 Windows                 |Tiles|
///     |          |                                         |     |
///     +----------+-------+-------------------------+-------+-----+
///     |     PlayerPanel  |          Hand           |  MainButtons|
///     +------------------+-------------------------+-------------+
enum class ScreenArea : int32_t {
  /// One of several panels, or none: players, points, history or provinces.
  LeftPanel,
  /// A line of text that tells the player what to do.
  HintBar,
  /// A small view of the card bank, and buttons that open windows.
  TopBar,
  /// All windows, so that they cover no panel.
  Windows,
  /// The right end of Windows, over which the player's forum tiles slide in.
  Tiles,
  /// Name, counters and storehouse of the player.
  PlayerPanel,
  /// The upper parts of the cards. The cards rise above the area while the player has to choose a card.
  Hand,
  /// Confirm, Back and Skip, within reach of the right thumb.
  MainButtons,
};

/// The width of the canvas, in its own units, below which some parts of the screen shrink. Tablets and large texts lead
/// to such a narrow canvas.
constexpr float NarrowCanvas = 1330;
/// The height of the lowered cards of the hand, with the number on a stack, in units of the canvas.
constexpr float LoweredHandHeight = 76;

/// Adds the canvas that contains everything in a game except the board.
engine::Node& AddGameScreen(engine::Node& game);

/// Adds an empty rectangle at the place of the area. It adapts to the shape of the screen, and takes no clicks itself.
engine::Node& AddScreenArea(engine::Node& screen, ScreenArea area, std::string name);

}  // namespace game
