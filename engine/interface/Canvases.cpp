#include "engine/interface/Canvases.h"

#include <algorithm>

#include "engine/graphics/Screen.h"
#include "engine/graphics/Stage.h"
#include "engine/interface/CanvasPainter.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/PictureMask.h"
#include "engine/interface/PointOnPlane.h"
#include "engine/interface/RectangleMask.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

int depthOf(const Node* node) {
  int depth = 0;
  while ((node = node->Parent())) ++depth;
  return depth;
}

/// Whether a node is drawn before another one: parents come before their children, and children in their order.
bool comesBefore(const Node* left, const Node* right) {
  const int leftDepth = depthOf(left);
  const int rightDepth = depthOf(right);
  for (int depth = leftDepth; depth > rightDepth; --depth) left = left->Parent();
  for (int depth = rightDepth; depth > leftDepth; --depth) right = right->Parent();
  if (left == right) return leftDepth < rightDepth;
  while (left->Parent() != right->Parent()) {
    left = left->Parent();
    right = right->Parent();
  }
  return left->Index() < right->Index();
}

bool isDrawnBefore(const Canvas* left, const Canvas* right) {
  const bool isLeftOverlay = left->GetMode() == Canvas::Mode::Overlay;
  const bool isRightOverlay = right->GetMode() == Canvas::Mode::Overlay;
  if (isLeftOverlay != isRightOverlay) return isRightOverlay;
  if (left->SortOrder() != right->SortOrder()) return left->SortOrder() < right->SortOrder();
  return comesBefore(&left->GetNode(), &right->GetNode());
}

bool isInside(const CanvasContent& content, int mask, const glm::mat4& worldToClip, const glm::vec2& clip) {
  for (; mask >= 0; mask = content.Masks[mask].Outer) {
    const MaskScope& scope = content.Masks[mask];
    const Rectangle& rectangle = scope.Area ? scope.Area->GetRectangle() : scope.Picture->GetRectangle();
    const auto local = PointOnPlane(worldToClip * rectangle.ToWorld(), clip);
    const Rect area = scope.Area ? scope.Area->Area() : rectangle.LocalRect();
    if (!local || !area.Contains(*local)) return false;
  }
  return true;
}

/// Calls the function for each graphic that takes hits at this point, from front to back, until it returns true.
template <typename Visit>
bool visitHits(const CanvasContent& content, const glm::vec2& pixel, const Visit& visit) {
  Canvas& canvas = *content.Canvas;
  if (!canvas.TakesHits) return false;
  const glm::mat4 worldToClip = canvas.WorldToClip();
  const glm::vec2 clip = pixel / canvas.GetScene().Service<Screen>().Size() * 2.f - 1.f;
  for (auto shown = content.Graphics.rbegin(); shown != content.Graphics.rend(); ++shown) {
    const Graphic& graphic = *shown->What;
    if (!shown->BlocksHits || !graphic.TakesHits()) continue;
    const Rectangle& rectangle = graphic.GetRectangle();
    const auto local = PointOnPlane(worldToClip * rectangle.ToWorld(), clip);
    if (!local || !rectangle.LocalRect().Contains(*local) || !graphic.IsHitAt(*local)) continue;
    if (!isInside(content, shown->Mask, worldToClip, clip)) continue;
    Hit hit{graphic.GetNode(), *local, {}};
    if (canvas.GetMode() == Canvas::Mode::World) hit.InWorld = rectangle.PointToWorld({*local, 0});
    if (visit(hit)) return true;
  }
  return false;
}

}  // namespace

Canvases::Canvases(Scene& scene) : scene(scene) {
  drawing = scene.Service<Stage>().Collecting.Subscribe([this](DrawList& list) { draw(list); });
}

void Canvases::draw(DrawList& list) {
  for (const CanvasContent& content : Contents()) CanvasPainter(content, list).Paint();
}

const std::vector<CanvasContent>& Canvases::Contents() {
  if (seenRevision != scene.Revision()) gather();
  return contents;
}

Hit Canvases::HitAt(const glm::vec2& pixel) {
  Hit top;
  const auto& all = Contents();
  for (auto content = all.rbegin(); content != all.rend(); ++content) {
    if (visitHits(*content, pixel, [&](const Hit& hit) { return top = hit, true; })) break;
  }
  return top;
}

std::vector<Hit> Canvases::HitsAt(const glm::vec2& pixel) {
  std::vector<Hit> hits;
  const auto& all = Contents();
  for (auto content = all.rbegin(); content != all.rend(); ++content) {
    visitHits(*content, pixel, [&](const Hit& hit) { return hits.push_back(hit), false; });
  }
  return hits;
}

std::vector<Hit> Canvases::HitsAt(const Canvas& canvas, const glm::vec2& pixel) {
  std::vector<Hit> hits;
  for (const CanvasContent& content : Contents()) {
    if (content.Canvas != &canvas) continue;
    visitHits(content, pixel, [&](const Hit& hit) { return hits.push_back(hit), false; });
  }
  return hits;
}

void Canvases::gather() {
  std::ranges::sort(canvases, isDrawnBefore);
  const auto standsApart = [](const Canvas* canvas) { return canvas->StandsApart(); };
  contents.resize(std::ranges::count_if(canvases, standsApart));
  auto content = contents.begin();
  for (Canvas* canvas : canvases) {
    if (!standsApart(canvas)) continue;
    content->Canvas = canvas;
    content->Graphics.clear();
    content->Masks.clear();

    Settings settings;
    for (const Node* node = canvas->GetNode().Parent(); node; node = node->Parent()) {
      const Rectangle* rectangle = Rectangle::Find(*node);
      const ElementGroup* group = rectangle ? rectangle->Roles.Group : nullptr;
      if (!group) continue;
      settings.Alpha *= group->Alpha();
      settings.BlocksHits = settings.BlocksHits && group->BlocksHits();
    }
    gather(*content, canvas->GetNode(), settings);
    ++content;
  }
  seenRevision = scene.Revision();
}

void Canvases::gather(CanvasContent& content, const Node& node, Settings settings) {
  if (const Rectangle* rectangle = Rectangle::Find(node)) {
    const ElementRoles& roles = rectangle->Roles;
    if (roles.Canvas && roles.Canvas != content.Canvas && roles.Canvas->StandsApart()) return;
    if (roles.Group) {
      settings.Alpha *= roles.Group->Alpha();
      settings.BlocksHits = settings.BlocksHits && roles.Group->BlocksHits();
    }
    if (roles.Graphic) {
      content.Graphics.push_back({roles.Graphic, settings.Alpha, settings.BlocksHits, settings.Mask});
    }
    const auto addMask = [&](const RectangleMask* area, const PictureMask* picture) {
      if (!area && !picture) return;
      content.Masks.push_back({area, picture, settings.Mask});
      settings.Mask = static_cast<int>(content.Masks.size()) - 1;
    };
    addMask(roles.Mask, nullptr);
    // A picture mask without a picture masks nothing.
    if (roles.Graphic) addMask(nullptr, roles.PictureMask);
  }
  for (int index = 0; index < node.ChildCount(); ++index) {
    if (node.Child(index).IsActive()) gather(content, node.Child(index), settings);
  }
}

}  // namespace engine
