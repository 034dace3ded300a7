#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Objects as a binary formatter writes them, in the published format [MS-NRBF].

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
  /// What it may hold; empty for a plain value.
  GraphClass Type = {};
};

/// An object with members, or an array with elements.
struct GraphObject {
  /// For an array, that of its elements.
  GraphClass Class;
  bool IsArray = false;
  std::vector<GraphMember> Members = {};
  std::vector<GraphValue> Elements = {};
};

/// It owns its objects, which stay in their places.
struct ObjectGraph {
  std::deque<GraphObject> Objects = {};
  const GraphObject* Root = nullptr;
};

/// Arrays stand in one place only.
std::string WriteGraph(const GraphObject& root);

/// An engine::BytesError where the bytes don't follow the format, or name a class that isn't known.
ObjectGraph ReadGraph(std::string_view bytes, bool (*isKnown)(const GraphClass& type));

}  // namespace game
