/*
 * Runs the gallery in a window, or draws a single page in a hidden one, saves it as a PNG and
 * ends. The command line becomes a map of texts with defaults, from which the window, the scene,
 * the display and the gallery are made in turn. Errors thrown on the way end in main as a line on
 * stderr and a failing exit code.
 */
#include <SDL.h>
#include <fmt/format.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/graphics/Display.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Window.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "tools/gallery/pages/Gallery.h"
#include "tools/gallery/pages/Pages.h"

namespace {

constexpr const char* Usage = R"(Shows everything that the interface is made of.

  gallery [--page NAME] [--size 1280x720] [--dots-per-inch 400]
  gallery --picture FILE.png ...    draws the page into a file and needs no screen

Pages:)";

using Options = std::map<std::string, std::string, std::less<>>;

// The defaults are also the list of known options. Words are read in pairs, an option and its
// value, and a repeated option keeps its last value.
Options readOptions(int count, char** words) {
  Options options{{"--page", std::string(gallery::Pages[0].Name)},
                  {"--picture", ""},
                  {"--size", "1280x720"},
                  {"--dots-per-inch", "0"}};
  for (int index = 1; index < count; index += 2) {
    const auto option = options.find(words[index]);
    if (option == options.end()) throw std::runtime_error(fmt::format("There is no option {}.", words[index]));
    if (index + 1 == count) throw std::runtime_error(fmt::format("{} needs a value.", words[index]));
    option->second = words[index + 1];
  }
  return options;
}

glm::ivec2 readSize(const std::string& text) {
  glm::ivec2 size{0};
  // Both numbers have to be read and be at least 1, so "1280" and "0x720" are refused.
  if (std::sscanf(text.c_str(), "%dx%d", &size.x, &size.y) != 2 || size.x < 1 || size.y < 1) {
    throw std::runtime_error(fmt::format("{} is no size such as 1280x720.", text));
  }
  return size;
}

std::string pageNames() {
  std::string names;
  for (const auto& each : gallery::Pages) names += fmt::format("\n  {}", each.Name);
  return names;
}

void run(const Options& options) {
  const std::string& picture = options.at("--picture");
  engine::Window window({.Title = "Tolvarine: gallery",
                         .Size = readSize(options.at("--size")),
                         .Hidden = !picture.empty(),
                         .DotsPerInch = std::strtof(options.at("--dots-per-inch").c_str(), nullptr)});
  // Each of these uses the ones before it. They are destroyed in reverse, so the gallery goes
  // before the scene it refers to.
  engine::Scene scene;
  engine::Display display(scene, window);
  gallery::Gallery gallery(scene);
  const std::string& page = options.at("--page");
  if (!gallery.Show(page))
    throw std::runtime_error(fmt::format("There is no page {}. There are:{}", page, pageNames()));
  if (!picture.empty()) {
    // There is no loop of frames in this case, so the frames that the page needs are run here
    // before the capture.
    gallery.LetMove();
    engine::WritePng(picture, display.Capture());
    return;
  }

  using Clock = std::chrono::steady_clock;
  auto before = Clock::now();
  while (display.TakeEvents([&](const SDL_Event& event) { scene.Service<engine::Input>().Take(event); })) {
    const auto now = Clock::now();
    // The exchange stores the present time and returns the previous one: frames at 10.000 and
    // 10.016 seconds give a step of 0.016.
    scene.RunFrame(std::chrono::duration<double>(now - std::exchange(before, now)).count());
  }
}

}  // namespace

int main(int count, char** words) {
  try {
    // Help is recognised only as the sole word. Next to others it is looked up as an option and
    // refused.
    if (count == 2 && words[1] == std::string_view("--help")) {
      fmt::print("{}{}\n", Usage, pageNames());
    } else {
      run(readOptions(count, words));
    }
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
}
