#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Reads and writes objects in the published binary format [MS-NRBF], which moves use.

namespace game {

/// A class and the library that it comes from.
struct GraphClass {
  std::string Name;
  std::string Library;

  friend bool operator==(const GraphClass&, const GraphClass&) = default;
};

struct GraphObject;
using GraphValue = std::variant<std::monostate, bool, uint8_t, int32_t, const GraphObject*>;

struct GraphMember {
  std::string Name;
  GraphValue Value;
  /// The declared class of the member; empty for a plain value.
  GraphClass Type = {};
};

/// An object with members, or an array with elements.
struct GraphObject {
  /// The object's class; for an array, the class of its elements.
  GraphClass Class;
  bool IsArray = false;
  std::vector<GraphMember> Members = {};
  std::vector<GraphValue> Elements = {};
};

/// Owns all objects of a graph. Pointers to them stay valid.
struct ObjectGraph {
  std::deque<GraphObject> Objects = {};
  const GraphObject* Root = nullptr;
};

/// Writes an object with all that it refers to. An object that is referred to twice is written twice.
std::string WriteGraph(const GraphObject& root);

/// Reads a graph. Throws an engine::BytesError if the bytes are invalid, or contain a class for which `isKnown` returns
/// false.
ObjectGraph ReadGraph(std::string_view bytes, bool (*isKnown)(const GraphClass& type));

}  // namespace game
