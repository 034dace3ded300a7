/*
 * Turns a tree of objects into one flat string of bytes and back. Writer emits the libraries, then
 * the root with its nested objects inline; arrays leave only a reference behind and follow later
 * from a queue. Reader goes through the records once, keeps objects by number, and fills in the
 * references at the end. Both describe a class at its first object and name that object's number
 * afterwards. A Writer or Reader serves a single call, because its numbers and tables are never
 * reset.
 */
#include "game/online/roomgame/movetext/ObjectGraph.h"

#include <algorithm>
#include <deque>
#include <map>

#include "engine/world/Bytes.h"

namespace game {

namespace {

using engine::BytesError;

enum RecordType : uint8_t {
  Header = 0,
  ClassWithId = 1,
  ClassWithMembersAndTypes = 5,
  BinaryArray = 7,
  MemberReference = 9,
  ObjectNull = 10,
  MessageEnd = 11,
  BinaryLibrary = 12,
  ObjectNullMultiple256 = 13,
  ObjectNullMultiple = 14,
};

enum class MemberKind : uint8_t { Primitive = 0, Class = 4 };
enum class PrimitiveKind : uint8_t { Boolean = 1, Byte = 2, Int32 = 8 };

// Indexed by the index() of a GraphValue, so the order must follow the variant: a uint8_t has
// index 2 and gives Byte. The empty entries belong to null and to objects.
constexpr PrimitiveKind Primitives[] = {{}, PrimitiveKind::Boolean, PrimitiveKind::Byte, PrimitiveKind::Int32, {}};

/// The highest number of values in all objects together. The longest turn needs far fewer, even with the unused
/// elements of lists.
constexpr int32_t MostValues = 1 << 16;
// Sixteen levels of nested objects and arrays are allowed and the 17th throws, which bounds the
// recursion of readObject() and readArray().
constexpr int Deepest = 16;
/// Limits for a class: the number of its members, and the length of a name. They save memory, because each object is
/// read with all its members and their names.
constexpr int32_t MostMembers = 16;
constexpr size_t LongestName = 300;

class Writer {
public:
  std::string Write(const GraphObject& root) {
    byte(Header);
    // The first 1 is the number of the root, which holds only because the root is the first object
    // to raise lastId.
    for (const int32_t number : {1, -1, 1, 0}) out.Integer(number);
    // This must come before the root, since type() and describe() look up the numbers of libraries
    // with at(), which throws if one is missing.
    addLibraries(root);
    write(root, ++lastId);
    while (!arrays.empty()) {
      const auto [id, array] = arrays.front();
      arrays.pop_front();
      writeArray(*array, id);
    }
    byte(MessageEnd);
    return std::move(out.Bytes);
  }

private:
  template <typename T>
  void byte(T value) {
    out.Bytes += static_cast<char>(value);
  }
  // Writes the length in groups of seven bits, lowest first, with the top bit set on all bytes but
  // the last. A length of 300 becomes 0xAC (0x2C | 0x80) and 0x02 (300 >> 7).
  void text(std::string_view value) {
    size_t rest = value.size();
    for (; rest > 0x7F; rest >>= 7) byte(rest | 0x80);
    byte(rest);
    out.Bytes += value;
  }
  void type(const GraphClass& named) {
    text(named.Name);
    out.Integer(libraries.at(named.Library));
  }

  void addLibrary(const std::string& name) {
    if (name.empty() || libraries.contains(name)) return;
    // The ids of libraries begin far above those of objects, which count from 1.
    const auto id = static_cast<int32_t>(1'000'000 + libraries.size());
    libraries[name] = id;
    byte(BinaryLibrary);
    out.Integer(id);
    text(name);
  }
  // Follows pointers without noting where it has been, so the objects must not form a cycle. The
  // library of a member's declared class is added even if its value is null, because describe()
  // names it regardless.
  void addLibraries(const GraphObject& object) {
    addLibrary(object.Class.Library);
    const auto addValue = [this](const GraphValue& value) {
      if (const auto* inner = std::get_if<const GraphObject*>(&value)) addLibraries(**inner);
    };
    for (const auto& member : object.Members) {
      addLibrary(member.Type.Library);
      addValue(member.Value);
    }
    for (const auto& element : object.Elements) addValue(element);
  }

  // Objects belong to one class if their class names are equal. Later ones carry only values, so
  // their members must match those of the first in number, order and type.
  void write(const GraphObject& object, int32_t id) {
    const auto known = classes.find(object.Class.Name);
    if (known != classes.end()) {
      byte(ClassWithId);
      out.Integer(id);
      out.Integer(known->second);
    } else {
      classes[object.Class.Name] = id;
      describe(object, id);
    }
    for (const auto& member : object.Members) write(member.Value);
  }

  void describe(const GraphObject& object, int32_t id) {
    byte(ClassWithMembersAndTypes);
    out.Integer(id);
    text(object.Class.Name);
    out.Integer(static_cast<int32_t>(object.Members.size()));
    for (const auto& member : object.Members) text(member.Name);
    // The kinds of all members come first and their details in a second pass; readShape() expects
    // the same order.
    for (const auto& member : object.Members) {
      byte(member.Type.Name.empty() ? MemberKind::Primitive : MemberKind::Class);
    }
    for (const auto& member : object.Members) {
      if (member.Type.Name.empty()) {
        byte(Primitives[member.Value.index()]);
      } else {
        type(member.Type);
      }
    }
    out.Integer(libraries.at(object.Class.Library));
  }

  void write(const GraphValue& value) {
    if (const auto* number = std::get_if<int32_t>(&value)) {
      out.Integer(*number);
    } else if (const auto* flag = std::get_if<bool>(&value)) {
      byte(*flag);
    } else if (const auto* small = std::get_if<uint8_t>(&value)) {
      byte(*small);
    } else if (const auto* object = std::get_if<const GraphObject*>(&value)) {
      if (!(*object)->IsArray) return write(**object, ++lastId);
      // The array takes its number now, so that this reference and the record written later agree.
      byte(MemberReference);
      out.Integer(++lastId);
      arrays.emplace_back(lastId, *object);
    } else {
      byte(ObjectNull);
    }
  }

  void writeArray(const GraphObject& array, int32_t id) {
    byte(BinaryArray);
    out.Integer(id);
    byte(0);  // The array has one dimension, with indices from 0.
    out.Integer(1);
    out.Integer(static_cast<int32_t>(array.Elements.size()));
    byte(MemberKind::Class);
    type(array.Class);
    // Everything from the first null on becomes one run of nulls, so no object may stand behind a
    // null. For eight places with five objects, the length is 8, five records follow, and the run
    // counts 3.
    const auto rest = std::ranges::find(array.Elements, GraphValue());
    for (auto element = array.Elements.begin(); element != rest; ++element) write(*element);
    if (rest == array.Elements.end()) return;
    byte(ObjectNullMultiple);
    out.Integer(static_cast<int32_t>(array.Elements.end() - rest));
  }

  engine::ByteWriter out;
  int32_t lastId = 0;
  std::map<std::string, int32_t> libraries;
  std::map<std::string, int32_t> classes;
  std::deque<std::pair<int32_t, const GraphObject*>> arrays;
};

class Reader {
public:
  Reader(std::string_view bytes, bool (*isKnown)(const GraphClass&)) : in(bytes), isKnown(isKnown) {}

  ObjectGraph Read() {
    if (byte() != Header) throw BytesError("it has no header");
    const int32_t root = in.Integer();
    in.Integer();
    if (in.Integer() != 1 || in.Integer() != 0) throw BytesError("it is of another version");
    for (auto next = byte(); next != MessageEnd; next = byte()) readRecord(next);
    if (!in.AtEnd()) throw BytesError("it is longer than it says");
    // By waiting until all records are read, a reference can name an object that comes later. The
    // places are still valid, since Members and Elements get their full size before any value is
    // read into them.
    for (const auto& [place, id] : references) *place = find(id);
    graph.Root = find(root);
    return std::move(graph);
  }

private:
  // Names and Kinds run in parallel, with one entry for each member in the order of the values.
  struct Shape {
    GraphClass Class;
    std::vector<std::string> Names;
    std::vector<PrimitiveKind> Kinds;  ///< The value PrimitiveKind() stands for an object.
  };

  uint8_t byte() { return static_cast<uint8_t>(in.Take(1).front()); }
  // Reverses Writer::text(): 0xAC, 0x02 gives 0x2C + (2 << 7) = 300, just within LongestName. A
  // fifth byte that announces yet another throws.
  std::string text() {
    size_t size = 0;
    for (int shift = 0;; shift += 7) {
      const auto next = byte();
      size |= static_cast<size_t>(next & 0x7F) << shift;
      if ((next & 0x80) == 0) break;
      if (shift == 28) throw BytesError("a length in it is impossible");
    }
    if (size > LongestName) throw BytesError("a name in it is too long");
    return std::string(in.Take(size));
  }
  // Draws on one budget for the members and array places of the whole graph, before memory is set
  // aside for them. After arrays of 60,000 and 5,000 places, 536 are left, so one of 600 throws.
  void spend(int32_t values) {
    left -= values;
    if (values < 0 || left < 0) throw BytesError("it holds too much");
  }

  GraphClass type() {
    auto name = text();
    return {std::move(name), library(in.Integer())};
  }
  const std::string& library(int32_t id) const {
    const auto found = libraries.find(id);
    if (found == libraries.end()) throw BytesError("it names no library");
    return found->second;
  }
  const GraphObject* find(int32_t id) const {
    const auto found = objects.find(id);
    if (found == objects.end()) throw BytesError("an object is missing");
    return found->second;
  }

  /// Reads the record of an object or a library. Throws for all other records of the format, which moves never contain.
  const GraphObject* readRecord(uint8_t kind) {
    switch (kind) {
      case BinaryLibrary: {
        const int32_t id = in.Integer();
        libraries[id] = text();
        return nullptr;
      }
      case ClassWithId: {
        const int32_t id = in.Integer();
        // The second number is that of the object with which the class was described. Its shape
        // can be passed by reference, as a map does not move its entries when nested objects add
        // more.
        const auto shape = shapes.find(in.Integer());
        if (shape == shapes.end()) throw BytesError("a class is missing");
        return readObject(id, shape->second);
      }
      case ClassWithMembersAndTypes: {
        const int32_t id = in.Integer();
        const auto [shape, isNew] = shapes.emplace(id, readShape());
        if (!isNew) throw BytesError("two classes have one number");
        return readObject(id, shape->second);
      }
      case BinaryArray:
        return readArray(in.Integer());
      default:
        throw BytesError("it holds a record that has no place there");
    }
  }

  Shape readShape() {
    Shape shape{{text(), {}}, {}, {}};
    const int32_t members = in.Count(2);
    if (members > MostMembers) throw BytesError("a class has too many members");
    for (int32_t i = 0; i < members; ++i) shape.Names.push_back(text());
    std::vector<MemberKind> kinds;
    for (int32_t i = 0; i < members; ++i) kinds.push_back(static_cast<MemberKind>(byte()));
    for (const auto kind : kinds) {
      if (kind != MemberKind::Primitive && kind != MemberKind::Class) throw BytesError("a member is of another kind");
      shape.Kinds.push_back(kind == MemberKind::Primitive ? static_cast<PrimitiveKind>(byte()) : PrimitiveKind());
      if (kind == MemberKind::Class) type();
    }
    shape.Class.Library = library(in.Integer());
    check(shape.Class);
    return shape;
  }

  void check(const GraphClass& named) const {
    if (!isKnown(named)) throw BytesError("it names a class that is not known");
  }

  // The returned reference outlasts the reading of nested objects, because appending to a deque
  // leaves its elements in place.
  GraphObject& add(int32_t id, GraphClass named, bool isArray) {
    auto& object = graph.Objects.emplace_back(GraphObject{std::move(named), isArray});
    if (!objects.emplace(id, &object).second) throw BytesError("two objects have one number");
    return object;
  }

  const GraphObject* readObject(int32_t id, const Shape& shape) {
    if (++depth > Deepest) throw BytesError("it is too deep");
    auto& object = add(id, shape.Class, false);
    spend(static_cast<int32_t>(shape.Names.size()));
    // References keep pointers to the members, so the list must not grow later.
    object.Members.resize(shape.Names.size());
    for (size_t i = 0; i < shape.Names.size(); ++i) {
      object.Members[i].Name = shape.Names[i];
      readMember(shape.Kinds[i], object.Members[i].Value);
    }
    --depth;
    return &object;
  }

  void readMember(PrimitiveKind kind, GraphValue& value) {
    switch (kind) {
      case PrimitiveKind::Boolean:
        value = byte() != 0;
        return;
      case PrimitiveKind::Byte:
        value = byte();
        return;
      case PrimitiveKind::Int32:
        value = in.Integer();
        return;
      default:
        break;
    }
    if (kind != PrimitiveKind()) throw BytesError("a member is of another kind");
    // A member is one place, so a run of nulls passes only if its length is 1.
    if (readValue(value) != 1) throw BytesError("a member has no single value");
  }

  /// Reads an object, a reference to one, or a run of nulls. Returns how many elements of an array it stands for.
  int32_t readValue(GraphValue& value) {
    auto kind = byte();
    // A library may be introduced right before the object that needs it. Its record stands for no
    // value, so the next one is read. This also means that readRecord() below returns an object or
    // throws, but never returns null.
    while (kind == BinaryLibrary) {
      readRecord(kind);
      kind = byte();
    }
    switch (kind) {
      case ObjectNull:
        return 1;
      case ObjectNullMultiple256:
        return byte();
      case ObjectNullMultiple:
        return in.Integer();
      case MemberReference:
        references.emplace_back(&value, in.Integer());
        return 1;
      default:
        value = readRecord(kind);
        return 1;
    }
  }

  const GraphObject* readArray(int32_t id) {
    if (byte() != 0 || in.Integer() != 1) throw BytesError("an array has several dimensions");
    const int32_t length = in.Integer();
    spend(length);
    if (static_cast<MemberKind>(byte()) != MemberKind::Class) throw BytesError("an array is of another kind");
    if (++depth > Deepest) throw BytesError("it is too deep");
    auto& array = add(id, type(), true);
    array.Elements.resize(length);
    for (int32_t i = 0; i < length;) {
      const int32_t values = readValue(array.Elements[i]);
      // A count of 0 would repeat the loop without end, and one too large would pass the last
      // place. With length 8 and five objects read, a run of 3 ends the array and a run of 4
      // throws.
      if (values < 1 || values > length - i) throw BytesError("an array holds more than it has places");
      i += values;
    }
    --depth;
    return &array;
  }

  engine::ByteReader in;
  bool (*isKnown)(const GraphClass&);
  int32_t left = MostValues;
  int depth = 0;
  std::map<int32_t, std::string> libraries;
  std::map<int32_t, Shape> shapes;
  ObjectGraph graph;
  std::map<int32_t, const GraphObject*> objects;
  std::vector<std::pair<GraphValue*, int32_t>> references;
};

}  // namespace

std::string WriteGraph(const GraphObject& root) {
  return Writer().Write(root);
}

ObjectGraph ReadGraph(std::string_view bytes, bool (*isKnown)(const GraphClass& type)) {
  return Reader(bytes, isKnown).Read();
}

}  // namespace game
