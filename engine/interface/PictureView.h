#pragma once

#include <span>
#include <string_view>

#include "engine/interface/Graphic.h"

namespace engine {

struct Picture;

/// Shows a picture, or an area of one colour.
class PictureView : public Graphic {
public:
  enum class Fit {
    Stretched,
    /// Nine-sliced: the picture's borders keep their size. A picture without borders is stretched.
    Sliced,
    /// Repeated at its native size, beginning at the lower-left corner.
    Tiled,
  };
  /// From which side the visible part of the picture grows with FillAmount.
  enum class Fill { Whole, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise };

  /// The shown picture; null for an area of one colour.
  const Picture* GetPicture() const { return picture; }
  void SetPicture(const Picture* value);
  void SetPicture(std::string_view name);
  /// Gives the element the size of its picture.
  void SetNativeSize();

  void SetFit(Fit value) { change(fit, value); }
  /// Whether a stretched picture keeps its proportions. The picture is then centred.
  void SetKeepsAspect(bool value) { change(keepsAspect, value); }
  /// For sliced pictures: a factor for the size of the borders, and whether the middle is drawn.
  void SetBorderScale(float value) { change(borderScale, value); }
  void SetFillsCenter(bool value) { change(fillsCenter, value); }

  void SetFill(Fill value) { change(fill, value); }
  /// The visible part of the picture, from 0 to 1.
  float FillAmount() const { return fillAmount; }
  void SetFillAmount(float value);

  Need Measure(Axis axis) override;
  void Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

protected:
  void OnCopied(const Component& original) override;

private:
  template <typename T>
  void change(T& setting, const T& value) {
    if (setting == value) return;
    setting = value;
    markChanged();
  }
  const Picture& shown() const;
  Rect area() const;
  void drawTiled(DrawList& list, const glm::mat4& place, const glm::vec4& color) const;
  void drawStrip(DrawList& list, const glm::mat4& place, const glm::vec4& color) const;
  void drawTurn(DrawList& list, const glm::mat4& place, const glm::vec4& color) const;
  void drawPart(DrawList& list, const glm::mat4& place, const Rect& whole, const Rect& part,
                const glm::vec4& color) const;
  /// Draws a triangle fan. The points are fractions of the area, from 0 to 1.
  void drawFan(DrawList& list, const glm::mat4& place, const Rect& whole, std::span<const glm::vec2> points,
               const glm::vec4& color) const;

  const Picture* picture = nullptr;
  Fit fit = Fit::Sliced;
  Fill fill = Fill::Whole;
  float fillAmount = 1;
  float borderScale = 1;
  bool fillsCenter = true;
  bool keepsAspect = false;
};

}  // namespace engine
