#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/graphics/Rect.h"
#include "engine/interface/Axis.h"
#include "engine/scene/Transform.h"

namespace engine {

class Canvas;
class ElementGroup;
class Graphic;
class Layout;
class LayoutGroup;
class LayoutPart;
class PictureMask;
class RectangleMask;

/// The enabled components of an element that layout, drawing and hits look for. Each registers itself here.
struct ElementRoles {
  engine::Canvas* Canvas = nullptr;
  engine::ElementGroup* Group = nullptr;
  engine::Graphic* Graphic = nullptr;
  engine::RectangleMask* Mask = nullptr;
  engine::PictureMask* PictureMask = nullptr;
  engine::LayoutGroup* Arranger = nullptr;
};

/// The space that an element needs along one axis. A component leaves a value negative if it doesn't determine it.
struct Need {
  float Min = -1;
  float Preferred = -1;
  /// Weight with which the element shares the space that is left when all have their preferred size.
  float Flexible = -1;

  friend bool operator==(const Need&, const Need&) = default;
};

/// The place and size of an element. Its corners keep fixed offsets from the anchors, which are fractions of the
/// parent's rectangle. The origin of its coordinates is the pivot, a fraction of the rectangle itself.
class Rectangle final : public Transform {
public:
  /// The rectangle of a node. A node with a plain Transform gets a rectangle at the same place, or in the middle of its
  /// parent if it was never placed.
  static Rectangle& Of(Node& node);
  /// The rectangle of a node; null if the node has a plain Transform.
  static Rectangle* Find(const Node& node);

  explicit Rectangle(Node& node);

  const glm::vec2& AnchorMin() const { return anchorMin; }
  const glm::vec2& AnchorMax() const { return anchorMax; }
  const glm::vec2& Pivot() const { return pivot; }
  /// The position of the pivot, measured from the corresponding point of the rectangle between the anchors.
  const glm::vec2& AnchoredPosition() const { return anchoredPosition; }
  /// How much larger the rectangle is than the space between its anchors.
  const glm::vec2& SizeDelta() const { return sizeDelta; }
  /// The distance from the lower anchors to the lower-left corner.
  glm::vec2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
  /// The distance from the upper anchors to the upper-right corner.
  glm::vec2 OffsetMax() const { return anchoredPosition + sizeDelta * (1.f - pivot); }

  /// Sets the anchors. AnchoredPosition and SizeDelta stay the same, so the rectangle moves with the anchors.
  void SetAnchors(const glm::vec2& min, const glm::vec2& max);
  void SetPivot(const glm::vec2& value);
  void SetAnchoredPosition(const glm::vec2& value);
  void SetSizeDelta(const glm::vec2& value);
  void SetOffsetMin(const glm::vec2& value);
  void SetOffsetMax(const glm::vec2& value);
  void SetLocalPosition(const glm::vec3& position) override;

  /// Fills the parent except for the margins: left, bottom, right, top.
  void Stretch(const glm::vec4& margins = glm::vec4(0));

  const glm::vec2& Size() const { return size; }
  float Width() const { return size.x; }
  float Height() const { return size.y; }
  /// Sets the size along an axis, whatever the anchors are.
  void SetSize(Axis axis, float value);
  void SetWidth(float value) { SetSize(Horizontal, value); }
  void SetHeight(float value) { SetSize(Vertical, value); }
  /// Sets the distance from the parent's left or top edge and the length along an axis, and anchors the rectangle at
  /// that edge.
  void Place(Axis axis, float distance, float length);

  /// The rectangle in its own coordinates, whose origin is the pivot.
  Rect LocalRect() const { return {-pivot * size, size}; }
  /// The corners in the world: lower-left, upper-left, upper-right, lower-right.
  std::array<glm::vec3, 4> WorldCorners() const;
  /// Converts a point of this rectangle into the coordinates of another transform.
  glm::vec2 ConvertTo(const Transform& other, const glm::vec2& local) const;

  void CopyPlace(const Transform& original) override;
  void ParentChanged() override;

  ElementRoles Roles;

private:
  friend class Layout;
  friend class LayoutGroup;
  friend class LayoutPart;

  /// Ends a running motion of this property, unless the layout is setting it.
  void endMotion(std::string_view property);
  void resize(const glm::vec2& value);
  void setOffsets(const glm::vec2& newDelta, const glm::vec2& newPosition);
  void change();
  bool ignoresLayout() const;
  Rectangle* parentRectangle() const;
  Rect parentRect() const;
  /// The place of the pivot for an AnchoredPosition of zero.
  glm::vec2 reference(const Rect& parent) const;
  void refresh(const Rect& parent);
  void refreshChildren();

  glm::vec2 anchorMin{0.5f};
  glm::vec2 anchorMax{0.5f};
  glm::vec2 pivot{0.5f};
  glm::vec2 anchoredPosition{0};
  glm::vec2 sizeDelta{100};
  glm::vec2 size{0};

  Layout& layout;
  /// Enabled components that take part in the layout.
  std::vector<LayoutPart*> parts;
  /// The needs that the layout has measured last.
  std::array<Need, 2> needs{};
  bool awaitsLayout = false;
  bool awaitsNotice = false;
};

}  // namespace engine
