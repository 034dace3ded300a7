#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>

#include "engine/world/World.h"
#include "engine/world/WorldFile.h"

namespace {

using namespace engine;
using testing::ElementsAre;

enum class Colour : int32_t { None, Red, Green };

struct Amount {
  int32_t Value;
};
struct Mixed {
  Text64 Name;
  Colour Paint;
  bool Ready;
  uint8_t Small;
  Amount Nested;
  Entity Friend;
  ComponentType Kind;
};
struct Marked {};
struct Item {
  Entity Thing;
  int32_t Count;
};
struct Unregistered {
  int32_t Value;
};

const bool registered = [] {
  ComponentTypes::Component<Amount>("Tests.Amount");
  ComponentTypes::Component<Mixed>("Tests.Mixed");
  ComponentTypes::Component<Marked>("Tests.Marked");
  ComponentTypes::BufferElement<Item>("Tests.Item");
  return true;
}();

TEST(Entities, StaleAndNullHandlesAnswerWithNo) {
  World world("test");
  const Entity first = world.Create<Amount>();
  world.Destroy(first);
  const Entity second = world.Create<Amount>();
  ASSERT_EQ(first.Index, second.Index) << "the index is used again";

  for (const Entity dead : {first, Entity{}, Entity{-1, 1}, Entity{99, 1}}) {
    EXPECT_FALSE(world.Exists(dead));
    EXPECT_FALSE(world.Has<Amount>(dead));
    EXPECT_FALSE(world.Add<Marked>(dead));
    EXPECT_FALSE(world.Remove<Amount>(dead));
    EXPECT_THROW(world.Get<Amount>(dead), WorldError);
    world.Destroy(dead);
  }
  EXPECT_TRUE(world.Has<Amount>(second));
}

TEST(Components, AddingLeavesAPresentOneAloneAndRemovingZeroesTheNext) {
  World world("test");
  const Entity entity = world.Create();
  EXPECT_TRUE(world.Put(entity, Amount{5}));
  EXPECT_FALSE(world.Add<Amount>(entity));
  EXPECT_EQ(world.Get<Amount>(entity).Value, 5);

  EXPECT_TRUE(world.Remove(entity, ComponentTypes::Find("Tests.Amount")));
  EXPECT_FALSE(world.Remove<Amount>(entity));
  EXPECT_TRUE(world.Add<Amount>(entity));
  EXPECT_EQ(world.Get<Amount>(entity).Value, 0);

  EXPECT_FALSE(world.Add(entity, ComponentType{}));
  EXPECT_THROW(world.Add<Unregistered>(entity), WorldError);
}

TEST(Buffers, StayUsableAcrossStructuralChanges) {
  World world("test");
  const Entity owner = world.Create();
  const auto items = world.AddBuffer<Item>(owner);
  for (int32_t i = 0; i < 5; ++i) items.Add({{}, i});
  for (int i = 0; i < 100; ++i) world.AddBuffer<Item>(world.Create());
  world.Destroy(world.Last(With<Item>()));

  items.Insert(0, items[4]);
  items.RemoveAt(1);
  items.RemoveFront(1);
  std::vector<int32_t> counts;
  for (const Item& item : items) counts.push_back(item.Count);
  EXPECT_THAT(counts, ElementsAre(1, 2, 3, 4));
  EXPECT_THROW(items[4], WorldError);
  EXPECT_THROW(items.RemoveFront(5), WorldError);

  items.Clear();
  EXPECT_TRUE(world.Has<Item>(owner)) << "an empty buffer differs from none";
  world.Remove<Item>(owner);
  EXPECT_THROW(items.Add({}), WorldError);
}

TEST(Queries, AnswerInOrderOfCreationWhateverChangedSince) {
  World world("test");
  const Entity dead = world.Create();
  const Entity a = world.Create<Amount>();
  const Entity b = world.Create<Amount, Marked>();
  const Entity c = world.Create<Item>();
  world.Destroy(dead);
  const Entity d = world.Create<Amount>();  // Takes the dead entity's index, and is the newest all the same.
  world.Remove<Amount>(a);
  world.Add<Amount>(a);

  EXPECT_THAT(world.Entities(With<Amount>()), ElementsAre(a, b, d));
  EXPECT_THAT(world.Entities(With<Amount>().Without<Marked>()), ElementsAre(a, d));
  EXPECT_THAT(world.Entities(Filter().Any<Marked, Item>()), ElementsAre(b, c));
  EXPECT_THAT(world.Entities(), ElementsAre(a, b, c, d));
  EXPECT_EQ(world.First(With<Amount>()), a);
  EXPECT_EQ(world.Last(With<Amount>()), d);
  EXPECT_EQ(world.Last(With<Amount, Item>()), Entity{});
}

struct Second;
struct First : System {
  void OnCreate() override;
  Second* Other = nullptr;
};
struct Second : System {
  void OnCreate() override { Other = &GetWorld().GetSystem<First>(); }
  First* Other = nullptr;
};
void First::OnCreate() {
  Other = &GetWorld().GetSystem<Second>();
}

TEST(Systems, RequestEachOtherInCircles) {
  World world("test");
  EXPECT_EQ(world.FindSystem<Second>(), nullptr);
  First& first = world.GetSystem<First>();
  EXPECT_EQ(first.Other->Other, &first);
}

/// A world with every kind of field, a stale handle, free indices and a buffer.
std::unique_ptr<World> sample() {
  auto world = std::make_unique<World>("sample");
  std::vector<Entity> all;
  for (int32_t i = 0; i < 20; ++i) all.push_back(world->Create());
  for (int32_t i = 0; i < 20; i += 3) world->Put(all[i], Amount{i});
  world->Put(all[4], Mixed{"Roma", Colour::Green, true, 200, {7}, all[9], ComponentTypes::Of<Item>()});
  const auto items = world->AddBuffer<Item>(all[7]);
  items.Add({all[4], 1});
  items.Add({all[5], 2});
  world->AddBuffer<Item>(all[8]);
  world->Add<Marked>(all[10]);
  for (const int i : {5, 3, 11}) world->Destroy(all[i]);
  world->Put(world->Create(), Amount{-1});
  return world;
}

TEST(SavedWorlds, KeepEverythingAndSaveToTheSameBytes) {
  const auto world = sample();
  const std::string bytes = SaveWorld(*world);
  const auto loaded = LoadWorld(bytes, "loaded");
  EXPECT_EQ(SaveWorld(*loaded), bytes);
  EXPECT_EQ(SaveWorld(*world->Copy("copy")), bytes);
  EXPECT_EQ(loaded->Entities(), world->Entities());

  const Entity mixed = loaded->First(With<Mixed>());
  EXPECT_EQ(loaded->GetRecord(mixed, ComponentTypes::Of<Mixed>()),
            world->GetRecord(mixed, ComponentTypes::Of<Mixed>()));
  EXPECT_EQ(loaded->Create(), world->Create()) << "free indices are used again in the same order";
}

TEST(SavedWorlds, CanRenumberTheirHandles) {
  const auto world = sample();
  const auto loaded = LoadWorld(SaveWorld(*world), "loaded", LoadedHandles::Renumbered);
  const Entity mixed = loaded->First(With<Mixed>());
  EXPECT_NE(mixed, world->First(With<Mixed>()));
  EXPECT_EQ(loaded->Get<Amount>(loaded->Get<Mixed>(mixed).Friend).Value, 9);
  const auto items = loaded->GetBuffer<Item>(loaded->First(With<Item>()));
  EXPECT_EQ(items[0].Thing, mixed);
  EXPECT_FALSE(loaded->Exists(items[1].Thing)) << "a stale handle stays stale";
}

TEST(SavedWorlds, RefuseDamagedBytes) {
  const std::string bytes = SaveWorld(*sample());
  size_t refusals = 0;
  for (size_t length = 0; length < bytes.size(); ++length) {
    try {
      LoadWorld(std::string_view(bytes).substr(0, length), "cut");
    } catch (const WorldFileError&) {
      ++refusals;
    }
  }
  // Bytes that end between two types of components are a world without the later ones.
  EXPECT_GT(refusals, bytes.size() * 9 / 10);

  std::mt19937 random(1);
  for (int round = 0; round < 20'000; ++round) {
    std::string damaged = bytes;
    for (uint32_t change = random() % 4 + 1; change > 0; --change) {
      const size_t at = random() % damaged.size();
      if (random() % 2) {
        damaged[at] = static_cast<char>(random());
      } else {
        damaged.replace(at, 4, std::string(4, random() % 2 ? '\x7F' : '\xFF'));
      }
    }
    try {
      SaveWorld(*LoadWorld(damaged, "damaged"));
    } catch (const WorldFileError&) {
    }
  }
}

TEST(Texts, AreCutBeforeACharacterThatDoesNotFit) {
  const std::string name = std::string(60, 'a') + "ł";
  EXPECT_EQ(Text64(name).View(), std::string(60, 'a'));
  EXPECT_EQ(Text64(std::string(61, 'b')).View().size(), 61u);
}

}  // namespace
