#pragma once

#include <vector>

#include "engine/interface/ScrollView.h"

namespace game {

class PageIndicator;

/// A row of elements with the current one in the middle. The user drags the row, or steps through it with the arrow
/// keys or the mouse wheel.
class HorizontalPicker : public engine::Element, public engine::DragHandler {
public:
  /// The scroll view whose content holds the elements.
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

  /// Index of the current element. 0 if there are no elements.
  int CurrentElementID() const { return current; }
  /// The node of the current element. Null if there are no elements.
  engine::Node* CurrentElement() const;
  int ElementsCount() const { return static_cast<int>(elements.size()); }
  engine::Event<void(int newCurrentElement)> OnCurrentElementChanged;

  void AddElement(engine::Node& element);
  void RemoveElement(int index, bool destroyAfterRemove);
  void RemoveElement(const engine::Node& element, bool destroyAfterRemove);
  /// Empties the list of elements. Their nodes are neither moved nor destroyed.
  void ClearElements();
  void RearrangePositions();
  /// Sorts the elements by the order of their nodes, and then places them.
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
  /// The horizontal position of the row at which an element is in the middle.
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
