#include <gmock/gmock.h>

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Fonts.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/TextLayout.h"
#include "engine/graphics/Window.h"

namespace engine {
namespace {

constexpr glm::vec4 Red{1, 0, 0, 1};
constexpr glm::vec4 Blue{0, 0, 1, 1};
const glm::mat4 Here(1);

class DrawListTests : public testing::Test {
protected:
  DrawListTests() : list(pictures) {
    list.Begin({100, 100});
    list.BeginLayer(DrawList::Space::Screen, 0, pixels);
  }

  void paint(const Rect& area, const glm::vec4& color) { list.AddPart(nullptr, {}, Here, area, color); }

  /// The colours at some points, one letter each: red, blue, black, or something between.
  std::string colorsAt(std::initializer_list<glm::ivec2> points) {
    Window window({.Size = {100, 100}, .Hidden = true});
    const Image image = Renderer().Capture(list.Finish());
    std::string colors;
    for (const glm::ivec2& point : points) {
      const glm::u8vec4 color = image.At(point.x, 99 - point.y);
      colors += color == glm::u8vec4(255, 0, 0, 255)   ? 'r'
                : color == glm::u8vec4(0, 0, 255, 255) ? 'b'
                : color == glm::u8vec4(0, 0, 0, 255)   ? '.'
                                                       : '?';
    }
    return colors;
  }

  const glm::mat4 pixels = glm::ortho(0.f, 100.f, 0.f, 100.f);
  Pictures pictures;
  DrawList list;
};

TEST_F(DrawListTests, ClipsWithinClipsAndFollowsTheOrderOfLayers) {
  list.PushClip({{10, 10}, {50, 50}});
  list.PushClip({{30, 0}, {100, 100}});
  paint({{0, 0}, {100, 100}}, Red);
  list.PopClip();
  paint({{0, 0}, {20, 20}}, Red);
  list.PopClip();
  list.BeginLayer(DrawList::Space::Screen, -1, pixels);
  paint({{0, 0}, {100, 12}}, Blue);
  EXPECT_EQ(colorsAt({{9, 30}, {29, 30}, {30, 59}, {59, 30}, {60, 30}, {15, 15}, {35, 11}, {35, 5}}), "..rr.rrb");
}

TEST_F(DrawListTests, ShowsWhatAllMasksLeave) {
  list.BeginMask();
  list.AddPicture(pictures.Find("circle"), Here, {{0, 0}, {60, 60}});
  list.EndMask();
  paint({{0, 0}, {100, 100}}, Red);
  const glm::mat4 turned = glm::rotate(glm::translate(Here, {30, 30, 0}), glm::radians(45.f), {0, 0, 1});
  list.BeginMask();
  list.AddPart(nullptr, {}, turned, {{-10, -10}, {20, 20}});
  list.EndMask();
  paint({{0, 0}, {100, 100}}, Blue);
  list.PopMask();
  list.PopMask();
  paint({{90, 90}, {10, 10}}, Blue);
  EXPECT_EQ(colorsAt({{2, 2}, {30, 30}, {30, 42}, {38, 38}, {30, 55}, {70, 30}, {95, 95}}), ".bbrr.b");
}

TEST_F(DrawListTests, KeepsManyOverlappingMasksApart) {
  for (int i = 0; i < 9; ++i) {
    list.BeginMask();
    paint({{i * 10, 0}, {30, 50}}, Red);
    list.EndMask();
    paint({{0, 0}, {100, 100}}, i % 2 == 0 ? Red : Blue);
    list.PopMask();
  }
  EXPECT_EQ(colorsAt({{5, 5}, {15, 5}, {25, 5}, {35, 5}, {45, 5}, {55, 5}, {65, 5}, {75, 5}, {85, 5}, {5, 60}}),
            "rbrbrbrbr.");
}

TEST_F(DrawListTests, TakesFewCallsForAScreenOfWindows) {
  Fonts fonts;
  const TextLayout text(fonts, "2 <icon=ic_coin_small>", {}, {{0, 0}, {100, 30}});
  for (int window = 0; window < 30; ++window) {
    list.BeginLayer(DrawList::Space::Screen, window, pixels);
    list.PushClip({{window, 0}, {100, 100}});
    list.AddSliced(pictures.Find("panel"), Here, {{0, 0}, {100, 100}});
    list.BeginMask();
    list.AddPicture(pictures.Find("circle"), Here, {{window * 3, 0}, {3, 3}});
    list.EndMask();
    for (int row = 0; row < 20; ++row) list.AddText(text, Here);
    list.PopMask();
    list.PopClip();
  }
  EXPECT_LT(list.Finish().Calls.size(), 20);
}

TEST_F(DrawListTests, DrawsAtOnceWhatLiesApartAndInOrderWhatOverlaps) {
  list.TexturesPerCall = 1;
  for (int sign = 0; sign < 10; ++sign) {
    paint({{sign * 10, 0}, {8, 8}}, Red);
    list.AddPicture(pictures.Find("circle"), Here, {{sign * 10 + 2, 2}, {4, 4}});
  }
  paint({{0, 4}, {100, 10}}, Blue);
  EXPECT_EQ(list.Finish().Calls.size(), 3);
  EXPECT_EQ(colorsAt({{1, 1}, {91, 1}, {4, 5}, {94, 5}, {9, 1}}), "rrbb.");
}

TEST_F(DrawListTests, DrawsTheGroundOnFewerPixelsThanWhatIsAboveIt) {
  list.GroundOrder = 0;
  list.GroundPixel = 2;
  for (const int order : {0, 1}) {
    list.BeginLayer(DrawList::Space::World, order, pixels);
    if (order == 0) paint({{0, 0}, {50, 100}}, Red);
    paint({{11 + 20 * order, 11}, {1, 1}}, Blue);
  }
  list.BeginMask();
  paint({{41, 0}, {1, 100}}, Red);
  list.EndMask();
  paint({{0, 0}, {100, 100}}, Blue);
  EXPECT_EQ(colorsAt({{5, 5}, {11, 11}, {30, 11}, {31, 11}, {40, 50}, {41, 50}, {42, 50}, {60, 5}}), "r?rbrbr.");
}

}  // namespace
}  // namespace engine
