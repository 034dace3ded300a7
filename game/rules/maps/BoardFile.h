#pragma once

#include <array>
#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/rules/model/CityType.h"
#include "game/rules/model/ColonistType.h"

// The contents of a board's file in assets/boards. Positions are in board units; y points upwards.

namespace game {

enum class MapName : int32_t;

/// How a line is drawn.
enum class PathType : int32_t { Invalid, Land, Sea, River, Ballerica };  // Misspelt: Balearica.

/// Closed polygons. A polygon within another polygon is a hole.
using BoardOutlines = std::vector<std::vector<glm::vec2>>;

struct BoardCity {
  std::string Name;
  glm::vec2 At{};
  CityType Type{};
  ColonistType Holder{};
  bool Harbor = false;
  bool RomanCastle = false;
};

struct BoardLine {
  std::string Start;  ///< a city
  std::string End;    ///< a city or a trading post
  ColonistType Kind{};
  bool OnlyVirtualHolders = false;
  bool AllowMultipleColonists = false;
  bool AllowPassOverIfColonistPresent = false;
  int Distance = 1;
  PathType Draw{};
  std::vector<glm::vec2> Points;  ///< cubic curves, one after the other: an anchor, two controls, an anchor...
  glm::vec2 Stand{};              ///< where its colonists stand
};

struct BoardProvince {
  std::string Name;
  glm::vec2 At{};
  glm::vec2 Header{};
  BoardOutlines Area;
  std::array<uint32_t, 2> Colors{};  ///< 0xRRGGBB: the province's colour, and a darker shade of it
  TradingPostType Post{};
  int BonusFoodOrder = -1;
  bool FreeChoiceGood = false;
  std::vector<BoardCity> Cities;
  std::vector<BoardLine> Lines;
};

struct BoardSeaStart {
  std::string Name;
  glm::vec2 At{};
  std::vector<int> Lines;  ///< adjacent lines, as indices in BoardFile::Lines()
};

struct BoardTradingPost {
  std::string Name;
  TradingPostType Type{};
  glm::vec2 At{};
};

struct BoardStart {
  std::string At;  ///< a city or a sea starting place
  ColonistType Type{};
};

/// A whole board. The order of each list must never change, since saved games rely on it.
struct BoardFile {
  MapName Map{};
  glm::vec2 Size{};
  glm::vec2 Offset{};                   ///< the middle of the board
  int Halves = 1;                       ///< the number of pictures that make up the background
  std::optional<glm::vec2> BonusCoins;  ///< where the banner of the map's bonus coins stands
  BoardOutlines Coast;                  ///< the outlines of the land
  std::vector<BoardProvince> Provinces;
  std::vector<BoardSeaStart> SeaStarts;
  std::vector<BoardTradingPost> Posts;
  std::vector<BoardStart> Starts;

  std::vector<const BoardCity*> Cities() const;
  std::vector<const BoardLine*> Lines() const;
};

/// Parses a board. If the text is wrong, it throws an error that names `source` and the place in it.
BoardFile ParseBoard(std::string_view text, std::string_view source);

/// Reads the board of a map from assets/boards. Throws like ParseBoard.
BoardFile ReadBoard(MapName map);

}  // namespace game
