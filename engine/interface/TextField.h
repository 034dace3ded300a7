#pragma once

#include <optional>

#include "engine/interface/Control.h"
#include "engine/interface/EditedText.h"

namespace engine {

class CaretView;
class Label;

/// A field into which the user can type text.
class TextField : public Control,
                  public PointerClickHandler,
                  public DragHandler,
                  public ScrollHandler,
                  public SubmitHandler,
                  public KeyHandler {
public:
  /// Which letters the field accepts.
  enum class Content { Standard, Integer, Decimal, Alphanumeric, Name, Email, Password, Pin };
  /// How an edit has ended: confirmed, cancelled (the old text is restored), or left by selecting something else.
  enum class End { Submitted, Cancelled, Left };

  /// Sets the label that shows the text. Its parent is the visible area within which long texts scroll.
  void SetLabel(const Ref<Label>& value);
  /// Sets the graphic that is shown while the field is empty.
  void SetPlaceholder(const Ref<Graphic>& value);
  Graphic* Placeholder() const { return placeholder.Get(); }

  const std::string& Text() const { return text; }
  void SetText(std::string_view value) { set(value, true); }
  void SetTextQuietly(std::string_view value) { set(value, false); }
  Content ContentType() const { return content; }
  /// Sets the accepted letters for later input. The present text isn't changed.
  void SetContentType(Content value);
  /// The greatest length, in letters; 0 for no limit.
  void SetLimit(int value) { limit = value; }
  /// Whether the text may have several lines. Then entering the field selects nothing, and cancelling keeps the new
  /// text, so that a single key can't delete a long text.
  void SetMultiline(bool value) { multiline = value; }

  /// Raised after each change, by the user or by code.
  Event<void(const std::string& text)> Changed;
  /// Raised when the user confirms the text. EditEnded follows.
  Event<void(const std::string& text)> Submitted;
  Event<void(const std::string& text, End how)> EditEnded;

  bool IsEditing() const { return editing; }
  void BeginEdit();
  void EndEdit() { end(End::Left); }
  /// Whether the device has shown a screen keyboard for the last edit.
  bool HadScreenKeyboard() const { return keyboardSeen.has_value(); }
  const EditedText& Edited() const { return edited; }
  void Select(size_t from, size_t to);

  void OnPointerDown(Pointer& pointer) override;
  void OnPointerClick(Pointer& pointer) override;
  void OnDragged(Pointer& pointer) override;
  void OnScroll(Pointer& pointer) override;
  void OnSelected() override;
  void OnDeselected() override;
  void OnSubmitted() override;
  bool OnKey(const KeyEvent& key) override;
  void OnText(const TextEvent& event) override;

protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

private:
  void end(End how);
  void cancel();
  void watchScreenKeyboard();
  void set(std::string_view value, bool tell);
  void type(std::string_view letters);
  bool accepts(char32_t letter) const;
  void erase(size_t to);
  void moveByKey(const KeyEvent& key, bool selects, bool byWords);
  void useShortcut(SDL_Keycode symbol);
  void textEdited();
  /// Shows the text, together with what an input method composes, or hidden behind signs for a password.
  void show();
  void showCaret();
  void moveIntoView(const Rect& caret);
  /// The visible area, and the area of the whole text without scrolling.
  struct Room {
    Rect Opening;
    Rect Text;
  };
  std::optional<Room> room() const;
  glm::vec2 textPlace() const;
  void moveTo(const glm::vec2& wanted);
  void placeInput(const Rect& caret);
  bool isHidden() const { return content == Content::Password || content == Content::Pin; }
  size_t shownByte(size_t place) const;
  size_t placeAt(const glm::vec2& local) const;
  std::optional<size_t> placeAt(const Pointer& pointer) const;

  Ref<Label> label;
  Ref<Graphic> placeholder;
  Ref<CaretView> caret;
  Content content = Content::Standard;
  int limit = 0;
  bool multiline = false;

  std::string text;
  std::string textBefore;
  EditedText edited;
  std::string composed;
  size_t composedCaret = 0;
  bool editing = false;
  double blinkStart = 0;
  /// The time at which the screen keyboard was visible last, in seconds; nullopt if it hasn't appeared since the edit
  /// began.
  std::optional<double> keyboardSeen;
  /// How far a long text is scrolled.
  glm::vec2 shift{0};
};

}  // namespace engine
