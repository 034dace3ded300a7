/*
 * Places the letters of a name one by one on a line or an arc, and draws them with a pale halo.
 * `set` measures the letters and computes where each stands and how it is turned. Both Places and
 * Draw use it, so the places that are kept clear agree with the letters that are drawn.
 */
#include "tools/pictures/Lettering.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <memory>

namespace {

// The width of the halo's stroke as a part of the letter height. Half of it lies outside the
// letter: 1 unit at a height of 10.
constexpr double Halo = 0.2;
constexpr double Slant = 0.22;

struct Letter {
  std::string Text;
  // In the result of `set`, this lies on the baseline, at half the letter's advance.
  glm::dvec2 Middle{};
  double Angle = 0;
  double Width = 0;
};

void chooseFont(cairo_t* pen, double height) {
  cairo_select_font_face(pen, "Quattrocento", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
  cairo_set_font_size(pen, height);
}

/// Along an arc whose middle rises above its ends, letter by letter.
std::vector<Letter> set(cairo_t* pen, const Lettering& name) {
  chooseFont(pen, name.Height);
  std::vector<Letter> letters;
  // Starts one spacing early, so that spacing only counts between letters: advances of 6 and 8
  // with a spacing of 2 give the middles 3 and 12 and the length 16.
  double length = -name.Spacing;
  // Takes each byte as a letter. Cairo expects UTF-8, so the text must be ASCII.
  for (const char character : name.Text) {
    cairo_text_extents_t extents;
    const std::string text(1, character);
    cairo_text_extents(pen, text.c_str(), &extents);
    letters.push_back({text, {length + name.Spacing + extents.x_advance / 2, 0}, 0, extents.x_advance});
    length += name.Spacing + extents.x_advance;
  }
  const double turn = glm::radians(name.Turn);
  // A length of 100 with a bend of 5 gives 0.004, a radius of 250.
  const double curve = 8 * name.Bend / (length * length);  // of the circle through ends and middle
  for (Letter& letter : letters) {
    const double along = letter.Middle.x - length / 2;
    const double angle = along * curve;
    glm::dvec2 off(along, 0);
    // A straight line keeps its offset, as a curve of 0 would divide by zero. Since y points down,
    // a positive curve lowers the ends.
    if (std::abs(curve) > 1e-9) off = glm::dvec2(std::sin(angle), 1 - std::cos(angle)) / curve;
    // Moves the baseline down so that the letters' bodies surround the middle of the name, and
    // centers the arc between its top and its ends.
    off.y += name.Height * 0.35 - name.Bend / 2;
    letter.Angle = turn + angle;
    letter.Middle = name.Middle + glm::dvec2(off.x * std::cos(turn) - off.y * std::sin(turn),
                                             off.x * std::sin(turn) + off.y * std::cos(turn));
  }
  return letters;
}

}  // namespace

std::vector<glm::dvec2> Lettering::Places() const {
  // This surface only serves to measure text, so one pixel is enough.
  const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
      cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1), cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(surface.get()), cairo_destroy);
  std::vector<glm::dvec2> places;
  for (const Letter& letter : set(pen.get(), *this)) {
    // Goes back up from the baseline by the same 0.35 that `set` added, at right angles to the
    // turned letter.
    places.push_back(letter.Middle + Height * 0.35 * glm::dvec2(std::sin(letter.Angle), -std::cos(letter.Angle)));
  }
  return places;
}

void Lettering::Draw(cairo_t* pen) const {
  cairo_save(pen);
  const std::vector<Letter> letters = set(pen, *this);
  cairo_set_line_join(pen, CAIRO_LINE_JOIN_ROUND);
  // All halos lie below all letters.
  for (const bool isHalo : {true, false}) {
    for (const Letter& letter : letters) {
      cairo_save(pen);
      cairo_translate(pen, letter.Middle.x, letter.Middle.y);
      cairo_rotate(pen, letter.Angle);
      if (Slanted) {
        // Since y points down, the negative factor leans the tops to the right: 10 units up, a
        // point moves by 2.2.
        const cairo_matrix_t slant{1, 0, -Slant, 1, 0, 0};
        cairo_transform(pen, &slant);
      }
      cairo_move_to(pen, -letter.Width / 2, 0);
      cairo_text_path(pen, letter.Text.c_str());
      if (isHalo) {
        cairo_set_source_rgba(pen, 0.98, 0.94, 0.84, Slanted ? 0.1 : 0.32);
        cairo_set_line_width(pen, Height * Halo);
        cairo_stroke(pen);
      } else {
        cairo_set_source_rgba(pen, Color.r, Color.g, Color.b, Strength);
        cairo_fill(pen);
      }
      cairo_restore(pen);
    }
  }
  cairo_restore(pen);
}
