#pragma once

#include <vector>

#include "engine/interface/ScrollView.h"

namespace game {

class PageIndicator;

/// A row of elements of which one, the current one, stands in the middle. It is drawn with the pointer, and moved on
/// with the arrow keys and the wheel.
class HorizontalPicker : public engine::Element, public engine::DragHandler {
public:
  /// What moves the row. Its content holds the elements.
  engine::Ref<engine::ScrollView> ScrollRect;
  engine::Ref<game::PageIndicator> PageIndicator;
  float Spacing = 0;
  bool AllowMouseWheelScrolling = true;
  float SnappingSpeedFactor = 5;
  float OutOfBorderSnappingSpeedFactor = 10;
  float MinInertiaSpeedToDrag = 800;
  float MinInertiaSpeedToChangeElement = 700;
  float MinScaleOfElements = 0.85f;
  float MaxScaleDistanceFactor = 0.07f;

  /// 0 also where there are no elements.
  int CurrentElementID() const { return current; }
  /// None where there are no elements.
  engine::Node* CurrentElement() const;
  int ElementsCount() const { return static_cast<int>(elements.size()); }
  engine::Event<void(int newCurrentElement)> OnCurrentElementChanged;

  void AddElement(engine::Node& element);
  void RemoveElement(int index, bool destroyAfterRemove);
  void RemoveElement(const engine::Node& element, bool destroyAfterRemove);
  /// The elements stay where they are.
  void ClearElements();
  void RearrangePositions();
  /// In the order in which they stand below their parent.
  void RearrangePositionsOnSiblingBasis();
  void SwitchPickerToElement(int index, bool animated);
  void SwitchPickerToElement(const engine::Node& element, bool animated);

  void OnDragged(engine::Pointer& pointer) override;
  void OnDragEnded(engine::Pointer& pointer) override;

protected:
  void OnUpdate() override;

private:
  enum class State { Snapped, Snapping, Dragging, InertiaDragging };

  int indexOf(const engine::Node& element) const;
  engine::Rectangle& row() const;
  /// Where the row stands when that element is in the middle.
  float targetOf(int index) const;
  float distanceOf(int index) const;
  void place(int index);
  void makeCurrent(int index);
  void makeNearestCurrent();
  void readKeysAndWheel();
  void snap();
  void glide();
  void scaleElements();

  std::vector<engine::Ref<engine::Node>> elements;
  int current = 0;
  State state = State::Snapped;
};

}  // namespace game
