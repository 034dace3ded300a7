#pragma once

#include <string>
#include <string_view>

namespace engine {

/// A text while it is edited. Places are counted in letters.
class EditedText {
public:
  void Set(std::string_view text);
  std::string Text() const { return part(0, letters.size()); }
  size_t Length() const { return letters.size(); }
  char32_t At(size_t place) const { return letters[place]; }

  size_t Caret() const { return caret; }
  /// The selection lies between the two.
  size_t Anchor() const { return anchor; }
  size_t SelectionBegin() const { return caret < anchor ? caret : anchor; }
  size_t SelectionEnd() const { return caret < anchor ? anchor : caret; }
  bool HasSelection() const { return caret != anchor; }
  std::string Selection() const { return part(SelectionBegin(), SelectionEnd()); }

  void MoveTo(size_t place, bool selects);
  void SelectAll();
  void SelectWordAt(size_t place);
  size_t WordBefore(size_t place) const;
  size_t WordAfter(size_t place) const;

  /// In place of the selection.
  void Insert(char32_t letter);
  void EraseSelection();
  /// What lies between the caret and that place.
  void EraseTo(size_t place);

  /// Bytes before that place.
  size_t ByteOf(size_t place) const { return part(0, place).size(); }
  size_t PlaceOf(size_t byte) const;

private:
  std::string part(size_t begin, size_t end) const;

  std::u32string letters;
  size_t caret = 0;
  size_t anchor = 0;
};

}  // namespace engine
