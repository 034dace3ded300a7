#include <glm/geometric.hpp>

#include "CanvasTest.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/Stage.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/PictureMask.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/RectangleMask.h"
#include "engine/interface/SameTextSize.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"

using namespace engine;
using glm::vec2;

namespace {

struct GraphicTest : CanvasTest {
  PictureView& picture(Node& parent, const vec2& place, const vec2& size, float red) {
    Graphic& touched = add(parent, "picture", place, size);
    Node& node = touched.GetNode();
    touched.SwitchOn(false);
    auto& view = node.Add<PictureView>();
    view.SetColor({red, 0, 0, 1});
    return view;
  }
  const Frame& draw() {
    scene.RunFrame(0);
    scene.Service<Stage>().Collect();
    return scene.Service<Stage>().Shown();
  }
  /// The total area of all triangles, and the rectangle around them.
  std::pair<float, Rect> covered() {
    const Frame& frame = draw();
    float sum = 0;
    vec2 low(1e9f);
    vec2 high(-1e9f);
    for (size_t index = 0; index < frame.Indices.size(); index += 3) {
      std::array<vec2, 3> corners;
      for (size_t corner = 0; corner < 3; ++corner) {
        corners[corner] = frame.Vertices[frame.Indices[index + corner]].Position;
        low = glm::min(low, corners[corner]);
        high = glm::max(high, corners[corner]);
      }
      const vec2 first = corners[1] - corners[0];
      const vec2 second = corners[2] - corners[0];
      sum += std::abs(first.x * second.y - first.y * second.x) / 2;
    }
    return {sum, {low, high - low}};
  }
};

}  // namespace

TEST_F(GraphicTest, ACanvasIsDrawnFromBackToFrontWithinItsMasks) {
  PictureView& back = picture(canvas->GetNode(), {100, 100}, {200, 200}, 0.2f);
  auto& group = back.GetNode().Add<ElementGroup>();
  group.SetAlpha(0.5f);
  back.GetNode().Add<RectangleMask>().SetPadding({10, 0, 0, -20});
  PictureView& child = picture(back.GetNode(), {0, 0}, {300, 300}, 0.4f);
  child.GetNode().Add<ElementGroup>().SetAlpha(0.5f);
  picture(canvas->GetNode(), {0, 0}, {10, 10}, 0.8f);

  const Frame& frame = draw();
  ASSERT_EQ(frame.Vertices.size(), 12);
  const auto redOf = [&](int quad) { return std::lround(frame.Vertices[quad * 4].Color.r / 2.55f); };
  EXPECT_EQ(redOf(0), 10);
  EXPECT_EQ(redOf(1), 10);
  EXPECT_EQ(redOf(2), 80);
  // The clip area is in coordinates of the canvas, which begin in its middle.
  EXPECT_EQ(frame.Vertices[4].Clip, glm::vec4(-290, -200, -100, 20));
  EXPECT_GT(frame.Vertices[8].Clip.z, 1000);

  const auto revision = scene.Revision();
  scene.RunFrame(0.1);
  EXPECT_EQ(scene.Revision(), revision);
  EXPECT_FALSE(scene.Service<Stage>().Collect());
}

TEST_F(GraphicTest, WhatNobodySeesMakesNoNewFrames) {
  PictureView& moving = picture(canvas->GetNode(), {0, 0}, {50, 50}, 0.2f);
  auto& group = canvas->GetNode().Add<ElementGroup>();
  Rectangle& place = moving.GetRectangle();
  Move(LocalRotation(moving.GetNode()), glm::angleAxis(3.f, glm::vec3(0, 0, 1)), {.Duration = 50}).Repeat();
  const auto isNew = [&] {
    draw();
    scene.RunFrame(0.1);
    return scene.Service<Stage>().Collect();
  };
  EXPECT_TRUE(isNew());
  place.SetAnchoredPosition({-200, 0});
  EXPECT_FALSE(isNew()) << "beyond the edge";
  place.SetAnchoredPosition({0, 0});
  group.SetAlpha(0);
  EXPECT_FALSE(isNew()) << "too pale";
  group.SetAlpha(1);
  EXPECT_TRUE(isNew());
  moving.GetNode().SetActive(false);
  const auto revision = scene.Revision();
  scene.RunFrame(0.1);
  EXPECT_EQ(scene.Revision(), revision) << "switched off";
}

TEST_F(GraphicTest, APictureMaskHidesWhatIsBesideItsPicture) {
  PictureView& shape = picture(canvas->GetNode(), {0, 0}, {50, 50}, 0.2f);
  auto& mask = shape.GetNode().Add<PictureMask>();
  picture(shape.GetNode(), {0, 0}, {100, 100}, 0.4f);
  const auto masked = [](const Frame& frame) {
    return std::ranges::count_if(frame.Vertices, [](const Frame::Vertex& vertex) { return vertex.Masks != 0; });
  };
  const size_t withPicture = draw().Vertices.size();
  EXPECT_GT(masked(draw()), 0);
  mask.SetShowsPicture(false);
  EXPECT_EQ(draw().Vertices.size(), withPicture - 4);
  shape.SwitchOn(false);
  EXPECT_EQ(masked(draw()), 0) << "no picture, no mask";
  EXPECT_GT(draw().Vertices.size(), 0);
}

TEST_F(GraphicTest, PicturesCoverTheirPart) {
  const Picture& source = scene.Service<Pictures>().Add("test", Image({20, 20}), {5, 5, 5, 5});
  PictureView& view = picture(canvas->GetNode(), {400, 300}, {100, 50}, 1);
  view.SetPicture(&source);
  using enum PictureView::Fill;
  struct Case {
    PictureView::Fit Fit;
    PictureView::Fill Fill;
    float Amount, Part;
    Rect Area;
  };
  const Case cases[] = {
      {PictureView::Fit::Sliced, Whole, 1, 1, {{0, 0}, {100, 50}}},
      {PictureView::Fit::Tiled, Whole, 1, 1, {{0, 0}, {100, 50}}},
      {PictureView::Fit::Stretched, FromLeft, 0.3f, 0.3f, {{0, 0}, {30, 50}}},
      {PictureView::Fit::Stretched, FromTop, 0.2f, 0.2f, {{0, 40}, {100, 10}}},
      {PictureView::Fit::Stretched, Clockwise, 0.25f, 0.25f, {{50, 25}, {50, 25}}},
      {PictureView::Fit::Stretched, CounterClockwise, 0.5f, 0.5f, {{0, 0}, {50, 50}}},
      {PictureView::Fit::Stretched, Clockwise, 0.875f, 0.875f, {{0, 0}, {100, 50}}},
  };
  for (const Case& one : cases) {
    view.SetFit(one.Fit);
    view.SetFill(one.Fill);
    view.SetFillAmount(one.Amount);
    const auto [area, bounds] = covered();
    EXPECT_NEAR(area, one.Part * 5000, 1);
    EXPECT_NEAR(glm::distance(bounds.Min, one.Area.Min), 0, 0.01);
    EXPECT_NEAR(glm::distance(bounds.Size, one.Area.Size), 0, 0.01);
  }
  view.SetFill(Whole);
  view.SetKeepsAspect(true);
  EXPECT_EQ(covered().second, (Rect{{25, 0}, {50, 50}}));
  view.SetNativeSize();
  EXPECT_EQ(view.GetRectangle().Size(), source.Size);
}

TEST_F(GraphicTest, ATextTakesTheHeightThatItsWidthNeeds) {
  Node& column = canvas->GetNode().AddChild("column");
  column.Add<VerticalGroup>();
  Rectangle::Of(column).SetSizeDelta({150, 400});
  auto& label = column.AddChild("text").Add<Label>();
  label.SetText("Omnes viae Romam ducunt");
  scene.RunFrame(0);
  EXPECT_EQ(label.GetRectangle().Width(), 150);
  EXPECT_GT(label.Layout().Lines().size(), 1);
  EXPECT_FLOAT_EQ(label.GetRectangle().Height(), label.Layout().Size().y);

  label.SetText("Omnes");
  scene.RunFrame(0);
  EXPECT_LT(label.GetRectangle().Width(), 100);
  EXPECT_EQ(label.GetRectangle().Size(), label.Layout().Size());

  label.SetPlainText("<b>Nero</b>");
  EXPECT_EQ(label.Layout().Text(), "<b>Nero</b>");
  label.SetText("<b>Nero</b>");
  EXPECT_EQ(label.Layout().Text(), "Nero");
}

TEST_F(GraphicTest, TemplatesStandInTheirPlaceInTheText) {
  scene.GetTemplates().Add("Texts/Mason", [](Node& node) { Rectangle::Of(node).SetSizeDelta({100, 50}); });
  auto& label = canvas->GetNode().AddChild("text").Add<Label>();
  label.PrefabFolder = "Texts/";
  label.GetRectangle().SetSizeDelta({400, 40});
  label.SetText("a <prefab=Mason> b <prefab=Mason>");
  scene.RunFrame(0);
  ASSERT_EQ(label.Prefabs().size(), 2);
  for (size_t index = 0; index < 2; ++index) {
    const Rect box = label.Layout().Boxes()[index].Area;
    const Rectangle& made = Rectangle::Of(*label.Prefabs()[index]);
    EXPECT_FLOAT_EQ(box.Size.x, box.Size.y * 2);
    EXPECT_NEAR(glm::distance(made.ConvertTo(label.GetRectangle(), made.LocalRect().Min), box.Min), 0, 0.01);
    EXPECT_NEAR(glm::distance(made.ConvertTo(label.GetRectangle(), made.LocalRect().Max()), box.Max()), 0, 0.01);
  }
  label.SetText("<prefab=Mason>");
  scene.RunFrame(0);
  scene.RunFrame(0);
  EXPECT_EQ(label.GetNode().ChildCount(), 1);
}

TEST_F(GraphicTest, TextsThatBelongTogetherShrinkTogether) {
  Node& row = add("row", {0, 0}, {800, 100}).GetNode();
  row.Add<SameTextSize>();
  const auto addText = [&](std::string_view text, bool isBold = false) -> Label& {
    auto& label = row.AddChild("text").Add<Label>();
    label.GetRectangle().SetSizeDelta({100, 30});
    label.SetStyle({.SmallestSize = 8, .LargestSize = 24, .Bold = isBold});
    label.SetText(text);
    return label;
  };
  Label& brief = addText("Tribune <prefab=Sign>");
  Label& lengthy = addText("Praefectus Piscatus");
  Label& other = addText("Tribune", true);
  draw();
  const float small = lengthy.Layout().FontSize();
  EXPECT_LT(small, other.Layout().FontSize());
  EXPECT_EQ(brief.Layout().FontSize(), small);
  draw();
  EXPECT_FLOAT_EQ(Rectangle::Of(*brief.Prefabs().front()).LocalPosition().x,
                  brief.Layout().Boxes().front().Area.Center().x)
      << "what stands in the text stays in its place";

  lengthy.GetNode().SetActive(false);
  draw();
  EXPECT_GT(brief.Layout().FontSize(), small);
}
