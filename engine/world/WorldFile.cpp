/*
 * Turns a world into bytes and back. The writer makes the body first, because only then is the
 * table of used types complete, and puts the header before it. The reader follows the order of the
 * file, adds components through World so that signatures and pools agree, and refuses
 * contradictory data with a BytesError, which LoadWorld turns into a WorldFileError. Types are
 * matched by name, so their Ids need not be the same when loading. Systems and the world's name
 * are not saved.
 */
#include "engine/world/WorldFile.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/world/Bytes.h"

// A saved world: mark, version; the component types that it uses, each with its name and the kinds of its fields; the
// version of every entity index; the living entities in order of creation; the free indices in the order of their use;
// and per type the entities that have it, by index, with their values.

namespace engine {
namespace {

constexpr std::string_view Mark = "TOLW";
// Read accepts only this exact number, so it has to change whenever the layout does.
constexpr int32_t FormatVersion = 1;

// Describes a type by a digit for its shape and a letter for each field: shape 0 with fields of
// kinds 0 and 2 gives "0ac". The numeric values of both enums are thereby part of the format.
std::string fieldKinds(const ComponentInfo& info) {
  std::string kinds(1, static_cast<char>('0' + static_cast<int>(info.Shape)));
  for (const Field field : info.Fields) kinds += static_cast<char>('a' + static_cast<int>(field.Kind));
  return kinds;
}

}  // namespace

class WorldWriter {
public:
  explicit WorldWriter(const World& world) : world(world) {}

  std::string Write() {
    // Entities come first, since the reader checks and places every later index by their number.
    writeEntities();
    for (const ComponentType type : ComponentTypes::All()) {
      if (world.pools[type.Id] && !world.pools[type.Id]->Entities().empty()) writePool(type);
    }
    // Writing the pools may have added types that are only named in a field and have no components
    // here, so the table is written after them.
    const std::string body = std::move(out.Bytes);

    out.Bytes = Mark;
    out.Integer(FormatVersion);
    out.Integer(static_cast<int32_t>(types.size()));
    for (const ComponentType type : types) {
      out.Text(ComponentTypes::Info(type).Name);
      out.Text(fieldKinds(ComponentTypes::Info(type)));
    }
    return std::move(out.Bytes) + body;
  }

private:
  /// The number of a type in the file's own table; "no type" is 0.
  int32_t number(ComponentType type) {
    if (!type) return 0;
    const auto found = std::ranges::find(types, type);
    // Computed before push_back, which may invalidate the iterators. With two types in the table,
    // a new one has position 2 and gets number 3.
    const auto at = found - types.begin();
    if (found == types.end()) types.push_back(type);
    return static_cast<int32_t>(at) + 1;
  }

  void writeEntities() {
    out.Integer(static_cast<int32_t>(world.entities.size()));
    for (const auto& slot : world.entities) out.Integer(slot.Version);
    // The serials themselves are not saved; this order lets the reader count them anew from 1. The
    // number of free indices follows from the other two: 5 slots with 3 living leave 2.
    const auto living = world.Entities();
    out.Integer(static_cast<int32_t>(living.size()));
    for (const Entity entity : living) out.Integer(entity.Index);
    for (const int32_t index : world.freeIndices) out.Integer(index);
  }

  void writePool(ComponentType type) {
    Pool& pool = *world.pools[type.Id];
    const auto& info = ComponentTypes::Info(type);
    // A sorted copy, so that the pool's order, which depends on past removals, does not show in
    // the file.
    auto indices = pool.Entities();
    std::ranges::sort(indices);
    out.Integer(number(type));
    out.Integer(static_cast<int32_t>(indices.size()));
    for (const int32_t index : indices) {
      out.Integer(index);
      if (info.Shape != ComponentShape::Buffer) {
        record(info, pool.Value(index));
        continue;
      }
      const auto& buffer = *pool.Buffer(index);
      out.Integer(static_cast<int32_t>(buffer.size() / info.Size));
      for (size_t at = 0; at < buffer.size(); at += info.Size) record(info, buffer.data() + at);
    }
  }

  void record(const ComponentInfo& info, const std::byte* value) {
    for (const Field field : info.Fields) {
      // A type's Id is replaced by its number in the file's table, which also enters types that
      // have no pool of their own.
      if (field.Kind == FieldKind::Type) {
        ComponentType named;
        std::memcpy(&named, value + field.Offset, sizeof(named));
        out.Integer(number(named));
      } else {
        out.Value(field, value);
      }
    }
  }

  const World& world;
  ByteWriter out;
  std::vector<ComponentType> types;
};

class WorldReader {
public:
  WorldReader(std::string_view bytes, std::string name, LoadedHandles handles)
      : in(bytes), world(std::make_unique<World>(std::move(name))), handles(handles) {}

  std::unique_ptr<World> Read() {
    if (in.Take(Mark.size()) != Mark) refuse("it is no saved world");
    if (in.Integer() != FormatVersion) refuse("it was saved by another version of the game");
    readTypes();
    readEntities();
    while (!in.AtEnd()) readPool();
    return std::move(world);
  }

private:
  [[noreturn]] static void refuse(const std::string& reason) { throw BytesError(reason); }

  // Reverses WorldWriter::number: 0 is no type, and number 1 is the first in the table.
  ComponentType type() {
    const int32_t number = in.Integer();
    if (number < 0 || number > static_cast<int32_t>(types.size())) refuse("it names an unknown component type");
    return number == 0 ? ComponentType{} : types[number - 1];
  }

  void readTypes() {
    const int32_t length = in.Count(2 * sizeof(int32_t));
    for (int32_t i = 0; i < length; ++i) {
      const auto name = in.Text();
      const ComponentType found = ComponentTypes::Find(name);
      if (!found) refuse("it holds a component type that this version does not know");
      // Values are read by the fields registered now, so a type whose fields had other kinds when
      // saved would be misread.
      if (in.Text() != fieldKinds(ComponentTypes::Info(found))) {
        refuse(fmt::format("its components {} have other fields", name));
      }
      types.push_back(found);
    }
  }

  int32_t index() {
    const int32_t saved = in.Integer();
    const auto size = static_cast<int32_t>(world->entities.size());
    if (saved < 0 || saved >= size) refuse("it names an entity that it does not hold");
    return placeOf(saved);
  }
  // Unless handles are kept, indices are mirrored: of 5 slots, 0 goes to 4 and 1 to 3. Each place
  // is still used once, and every index read must pass through here, or references would point to
  // other entities.
  int32_t placeOf(int32_t saved) const {
    return handles == LoadedHandles::Kept ? saved : static_cast<int32_t>(world->entities.size()) - 1 - saved;
  }

  void readEntities() {
    world->entities.resize(in.Count(sizeof(int32_t)));
    for (size_t i = 0; i < world->entities.size(); ++i) {
      const int32_t version = in.Integer();
      // Create and Destroy leave no slot with a version below 1, and 0 would make its handle null.
      if (version < 1) refuse("an entity in it has an impossible version");
      world->entities[placeOf(static_cast<int32_t>(i))].Version = version;
    }

    const int32_t living = in.Count(sizeof(int32_t));
    for (int32_t i = 0; i < living; ++i) {
      auto& slot = world->entities[index()];
      // A count of living entities above the number of slots must repeat an index or leave the
      // range, so it is refused as well.
      if (slot.Serial != 0) refuse("an entity stands in it twice");
      slot.Serial = ++world->lastSerial;
    }
    // Free slots all have serial 0, so repeats among them need marks of their own. Afterwards
    // every slot is either living or free, exactly once.
    std::vector<bool> isFree(world->entities.size());
    for (size_t i = living; i < world->entities.size(); ++i) {
      const int32_t free = index();
      if (world->entities[free].Serial != 0 || isFree[free]) refuse("an entity stands in it twice");
      isFree[free] = true;
      world->freeIndices.push_back(free);
    }
  }

  void readPool() {
    const ComponentType poolType = type();
    if (!poolType) refuse("it holds components without a type");
    const auto& info = ComponentTypes::Info(poolType);
    const int32_t length = in.Count(sizeof(int32_t));
    Pool& pool = world->pool(poolType);
    for (int32_t i = 0; i < length; ++i) {
      const int32_t place = index();
      // Add sets the signature and makes the pool entry together. It returns false for a free
      // slot, whose serial is 0, and for a component that is already there.
      if (!world->Add(world->handle(place), poolType)) refuse("an entity in it has a component twice or is dead");
      if (info.Shape != ComponentShape::Buffer) {
        record(info, pool.Value(place));
        continue;
      }
      const int32_t elements = in.Count(1);
      auto& buffer = *pool.Buffer(place);
      for (int32_t element = 0; element < elements; ++element) {
        // Growing may move the bytes, so the element's address is computed anew each time.
        buffer.resize(buffer.size() + info.Size);
        record(info, buffer.data() + buffer.size() - info.Size);
      }
    }
  }

  void record(const ComponentInfo& info, std::byte* value) {
    for (const Field field : info.Fields) {
      if (field.Kind == FieldKind::Type) {
        const ComponentType named = type();
        std::memcpy(value + field.Offset, &named, sizeof(named));
      } else {
        in.Value(field, value);
      }
      if (field.Kind == FieldKind::Entity) renumber(value + field.Offset);
    }
  }

  // Moves a reference to where placeOf put its slot: of 5 slots, (1:2) becomes (3:2). Versions
  // moved with their slots, so a handle to a destroyed entity still matches nothing. Null and
  // out-of-range handles stay as they are.
  void renumber(std::byte* place) const {
    Entity entity;
    std::memcpy(&entity, place, sizeof(entity));
    if (!entity || entity.Index < 0 || entity.Index >= static_cast<int32_t>(world->entities.size())) return;
    entity.Index = placeOf(entity.Index);
    std::memcpy(place, &entity, sizeof(entity));
  }

  ByteReader in;
  std::unique_ptr<World> world;
  LoadedHandles handles;
  std::vector<ComponentType> types;
};

std::string SaveWorld(const World& world) {
  return WorldWriter(world).Write();
}

// The reader owns the world until Read returns it, so a failed load leaves no half-filled world
// behind.
std::unique_ptr<World> LoadWorld(std::string_view bytes, std::string name, LoadedHandles handles) {
  try {
    return WorldReader(bytes, std::move(name), handles).Read();
  } catch (const BytesError& error) {
    throw WorldFileError(fmt::format("the saved world cannot be read: {}", error.what()));
  }
}

}  // namespace engine
