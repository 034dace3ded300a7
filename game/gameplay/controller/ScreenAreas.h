#pragma once

#include <cstdint>
#include <string>

namespace engine {
class Node;
}

namespace game {

/// Where things stand on the screen of a game. The board is seen behind and between them.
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
  /// Players, points, history, provinces or nothing: one at a time.
  LeftPanel,
  /// One line that tells the player what is wanted.
  HintBar,
  /// The card bank in small, and the buttons of what can be opened.
  TopBar,
  /// Windows take their places here, so that they cover no panel. They also have the room of the tiles where the game
  /// is played without.
  Windows,
  /// The player's forum tiles.
  Tiles,
  /// Name, counters and storehouse of the player.
  PlayerPanel,
  /// The cards look out from the lower edge, and rise above it while the player chooses.
  Hand,
  /// Confirm, back and skip, under the right thumb.
  MainButtons,
};

/// Canvases of tablets are not as wide, nor those for large texts. What has to leave room there shrinks with them.
constexpr float NarrowCanvas = 1330;

/// The canvas on which everything of a game stands but the board.
engine::Node& AddGameScreen(engine::Node& game);

/// An empty rectangle in that place, which keeps it in every shape of the screen. Nothing in it takes hits by itself.
engine::Node& AddScreenArea(engine::Node& screen, ScreenArea area, std::string name);

}  // namespace game
