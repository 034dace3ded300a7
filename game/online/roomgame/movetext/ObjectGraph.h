#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Functions that read and write objects in the published binary format [MS-NRBF], in which moves are sent.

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
  /// The class with which the member is declared; empty if the member is a plain value, such as a number.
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

/// Owns all objects that were read together. Pointers to them stay valid as long as the graph exists.
struct ObjectGraph {
  std::deque<GraphObject> Objects = {};
  const GraphObject* Root = nullptr;
};

/// Returns the bytes of an object and all objects to which it refers. An object to which two others refer is written
/// twice.
std::string WriteGraph(const GraphObject& root);

/// Reads objects that refer to each other. Throws an engine::BytesError if the bytes are invalid, or if they contain a
/// class for which `isKnown` returns false.
ObjectGraph ReadGraph(std::string_view bytes, bool (*isKnown)(const GraphClass& type));

}  // namespace game
