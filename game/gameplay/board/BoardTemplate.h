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

/// Makes the boards of all maps known. A board is read from its file when it is asked for.
void AddBoardTemplates(engine::Templates& templates);

/// Puts the tags of a board below its root.
void BuildBoard(engine::Node& root, const BoardFile& file);

}  // namespace game
