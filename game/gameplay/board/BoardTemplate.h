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

/// The path of a map's template.
std::string BoardPath(MapName map);

/// Registers the board templates of all maps. A board's file is only read when the board is built.
void AddBoardTemplates(engine::Templates& templates);

/// Adds the tags of a board's places to the root of its template.
void BuildBoard(engine::Node& root, const BoardFile& file);

}  // namespace game
