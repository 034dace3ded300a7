#include "engine/interface/Canvas.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/graphics/Screen.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/interface/Canvases.h"
#include "engine/interface/Focus.h"
#include "engine/interface/PointOnPlane.h"
#include "engine/interface/Pointers.h"

namespace engine {

void Canvas::SetWorld(const Ref<View>& newView) {
  mode = Mode::World;
  view = newView;
  scale = 1;
  if (const auto place = std::exchange(before, {})) {
    GetRectangle().SetLocalScale(place->Scale);
    GetRectangle().SetLocalPosition(place->Position);
    GetRectangle().SetSizeDelta(place->Size);
  }
  GetScene().MarkChanged();
}

void Canvas::SetSortOrder(int value) {
  sortOrder = value;
  hasOrder = true;
  GetScene().MarkChanged();
}

Canvas& Canvas::Root() const {
  auto* root = const_cast<Canvas*>(this);
  for (const Node* node = GetNode().Parent(); node; node = node->Parent()) {
    const Rectangle* rectangle = Rectangle::Find(*node);
    if (rectangle && rectangle->Roles.Canvas) root = rectangle->Roles.Canvas;
  }
  return *root;
}

void Canvas::FitScreen() {
  if (!IsEnabled() || &Root() != this || mode != Mode::Overlay) return;
  const glm::vec2 screen = GetScene().Service<Screen>().Size();
  const auto* scaler = GetNode().Find<CanvasScaler>();
  scale = scaler && scaler->IsEnabled() ? scaler->ScaleFor(screen) : 1;
  Rectangle& rectangle = GetRectangle();
  if (!before) before = {rectangle.LocalPosition(), rectangle.LocalScale(), rectangle.SizeDelta()};
  rectangle.SetPivot({0.5f, 0.5f});
  rectangle.SetLocalScale(glm::vec3(scale));
  rectangle.SetPosition({screen * 0.5f, 0});
  rectangle.SetSizeDelta(screen / scale);
}

glm::mat4 Canvas::WorldToClip() const {
  const Canvas& root = Root();
  if (root.mode == Mode::World) return root.view ? root.view->ToClip() : glm::mat4(0);
  const glm::vec2 screen = GetScene().Service<Screen>().Size();
  // The depth leaves room for elements that are turned out of the plane.
  return glm::ortho(0.f, screen.x, 0.f, screen.y, -10'000.f, 10'000.f);
}

glm::vec2 Canvas::ToScreen(const glm::vec3& world) const {
  const glm::vec4 clip = WorldToClip() * glm::vec4(world, 1);
  return (glm::vec2(clip) / clip.w + 1.f) * 0.5f * GetScene().Service<Screen>().Size();
}

std::optional<glm::vec2> Canvas::FromScreen(const Transform& plane, const glm::vec2& pixel) const {
  const glm::vec2 clip = pixel / GetScene().Service<Screen>().Size() * 2.f - 1.f;
  return PointOnPlane(WorldToClip() * plane.ToWorld(), clip);
}

void Canvas::OnCreated() {
  // Creates the services that pass the user's input to the canvas, where they don't exist yet.
  GetScene().Service<Focus>();
  GetScene().Service<Pointers>();
  Listen(GetScene().Service<Screen>().Resized, &Canvas::FitScreen);
}

void Canvas::OnEnabled() {
  RoleElement::OnEnabled();
  GetScene().Service<Canvases>().Add(*this);
  FitScreen();
}

void Canvas::OnDisabled() {
  GetScene().Service<Canvases>().Remove(*this);
  RoleElement::OnDisabled();
}

}  // namespace engine
