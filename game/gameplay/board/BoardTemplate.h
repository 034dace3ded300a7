#pragma once

#include <cstdint>
#include <string>

namespace engine {
class Node;
class Templates;
}  // namespace engine

namespace game {

enum class MapName : int32_t;
struct BoardFile;

/// The path under which the template of a map's board is registered.
std::string BoardPath(MapName map);

/// Registers the board templates of all maps. A board's file is only read when the board is built.
void AddBoardTemplates(engine::Templates& templates);

/// Adds a tag for each place in the board's file to the root of the board.
void BuildBoard(engine::Node& root, const BoardFile& file);

}  // namespace game
