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

/// The enabled components of an element that the walks through the interface ask for. Each enters itself.
struct ElementRoles {
  engine::Canvas* Canvas = nullptr;
  engine::ElementGroup* Group = nullptr;
  engine::Graphic* Graphic = nullptr;
  engine::RectangleMask* Mask = nullptr;
  engine::PictureMask* PictureMask = nullptr;
  engine::LayoutGroup* Arranger = nullptr;
};

/// What an element asks for along one axis. A part of it leaves open what is negative.
struct Need {
  float Min = -1;
  float Preferred = -1;
  /// Share in what is left when everybody has the preferred size.
  float Flexible = -1;

  friend bool operator==(const Need&, const Need&) = default;
};

/// The place of an element: its corners keep their offsets from the anchors, which are fractions of the parent's
/// rectangle. The local origin is the pivot, a fraction of the rectangle itself.
class Rectangle final : public Transform {
public:
  /// That of the node. One with a plain place becomes a rectangle there, or in the middle of its parent if it was never
  /// placed.
  static Rectangle& Of(Node& node);
  /// None for a node with a plain place.
  static Rectangle* Find(const Node& node);

  explicit Rectangle(Node& node);

  const glm::vec2& AnchorMin() const { return anchorMin; }
  const glm::vec2& AnchorMax() const { return anchorMax; }
  const glm::vec2& Pivot() const { return pivot; }
  /// From the anchors' reference point to the pivot.
  const glm::vec2& AnchoredPosition() const { return anchoredPosition; }
  /// By how much the rectangle is larger than the space between its anchors.
  const glm::vec2& SizeDelta() const { return sizeDelta; }
  /// From the lower anchors to the lower-left corner.
  glm::vec2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
  /// From the upper anchors to the upper-right corner.
  glm::vec2 OffsetMax() const { return anchoredPosition + sizeDelta * (1.f - pivot); }

  /// Position and size delta stay, so the rectangle follows the anchors.
  void SetAnchors(const glm::vec2& min, const glm::vec2& max);
  void SetPivot(const glm::vec2& value);
  void SetAnchoredPosition(const glm::vec2& value);
  void SetSizeDelta(const glm::vec2& value);
  void SetOffsetMin(const glm::vec2& value);
  void SetOffsetMax(const glm::vec2& value);
  void SetLocalPosition(const glm::vec3& position) override;

  /// Fills the parent, but for the margins: left, bottom, right, top.
  void Stretch(const glm::vec4& margins = glm::vec4(0));

  const glm::vec2& Size() const { return size; }
  float Width() const { return size.x; }
  float Height() const { return size.y; }
  /// The size that it shall have, whatever the anchors give.
  void SetSize(Axis axis, float value);
  void SetWidth(float value) { SetSize(Horizontal, value); }
  void SetHeight(float value) { SetSize(Vertical, value); }
  /// Hangs it on the parent's upper-left corner: so far from the left or the top, and so long.
  void Place(Axis axis, float distance, float length);

  /// About the pivot.
  Rect LocalRect() const { return {-pivot * size, size}; }
  /// Lower-left, upper-left, upper-right, lower-right.
  std::array<glm::vec3, 4> WorldCorners() const;
  /// The same point, seen from another rectangle.
  glm::vec2 ConvertTo(const Transform& other, const glm::vec2& local) const;

  void CopyPlace(const Transform& original) override;
  void ParentChanged() override;

  ElementRoles Roles;

  /// What its enabled components ask for now, nothing left open.
  Need MeasureNeed(Axis axis);

private:
  friend class Layout;
  friend class LayoutGroup;
  friend class LayoutPart;

  /// A motion of that property ends, unless it is the layout that sets it.
  void endMotion(std::string_view property);
  void resize(const glm::vec2& value);
  void setOffsets(const glm::vec2& newDelta, const glm::vec2& newPosition);
  void change();
  bool ignoresLayout() const;
  Rectangle* parentRectangle() const;
  Rect parentRect() const;
  /// Where the pivot stands when the anchored position is zero.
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
  /// As the layout measured them last.
  std::array<Need, 2> needs{};
  bool awaitsLayout = false;
  bool awaitsNotice = false;
};

}  // namespace engine
