// Shows any view of the game alone: in a window, or as a picture.
#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <map>
#include <optional>
#include <sstream>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/graphics/Image.h"
#include "engine/graphics/Window.h"
#include "engine/input/Input.h"
#include "game/foundation/EnumNames.h"
#include "game/views/ViewStage.h"
#include "tools/hands/Hands.h"
#include "tools/hands/Places.h"

namespace {

using namespace game;

// The whole text is a format string in which {0} becomes the program's file name, so a literal
// brace added here must be doubled.
constexpr const char* Usage = R"(Shows any view of the game alone, in any of its states.

  {0} NAME
      in a window. Page Up and Page Down lead to the others that have the name, too.
  {0} NAME --picture FILE.png
      draws it into a file and needs no screen
  {0} NAME --picture FOLDER
      draws all that have the name, each into a file of its own
  {0} NAME --hands
      its window is used by typed lines, as in the program hands

NAME is a part of one of the names below. More can be said of each:

  --language German --size 1280x720 --dots-per-inch 400
  --scale 1.2        as in the settings: 1.2 is the end with the smallest texts, 0.5 that with the largest

And of pictures:

  --click "Roma; MainButtons/Confirm; 640,360"
                     clicks on these one after the other, and draws what follows into FILE-1.png ...
                     Behind "Roma 0.3" it is drawn after that time, while things move.
  --frames 31        what follows the last click, or the beginning, in so many pictures: 30 for each second of the game,
                     however long they take
)";

std::string usageOf(const char* program) {
  return fmt::format(Usage, std::filesystem::path(program).filename().string());
}

struct Options {
  std::string Name;
  bool Hands = false;
  // Also the list of options that take a value: readOptions accepts no others, so a new one needs
  // an entry with its default here. The transparent std::less<> lets a string_view be looked up
  // without making a string.
  std::map<std::string, std::string, std::less<>> Values{
      {"--language", "English"}, {"--size", "1280x720"}, {"--dots-per-inch", "0"}, {"--scale", "1"},
      {"--picture", ""},         {"--click", ""},        {"--frames", "0"}};

  // The name must be a key of Values, as the result of find is used without a check.
  const std::string& operator[](std::string_view name) const { return Values.find(name)->second; }
};

Options readOptions(int count, char** words) {
  Options options;
  for (int index = 1; index < count; ++index) {
    const std::string_view word = words[index];
    const auto option = options.Values.find(word);
    // An option at the very end has no value to take, so it falls through to the branch that
    // throws. Otherwise the next word is taken as it is, even if it begins with dashes.
    if (option != options.Values.end() && index + 1 < count) {
      option->second = words[++index];
    } else if (word == "--hands") {
      options.Hands = true;
    } else if (word.starts_with("--")) {
      throw std::invalid_argument(fmt::format("There is no option {} of that form.\n\n{}", word, usageOf(words[0])));
    } else {
      // If there are several plain words, the last one counts. A name with spaces must therefore
      // be quoted.
      options.Name = word;
    }
  }
  return options;
}

glm::ivec2 readSize(const std::string& text) {
  glm::ivec2 size{0};
  // Both numbers must be read and be at least 1: "1280" yields only one and "0x720" has no width,
  // so both are refused.
  if (std::sscanf(text.c_str(), "%dx%d", &size.x, &size.y) != 2 || size.x < 1 || size.y < 1) {
    throw std::invalid_argument(fmt::format("{} is no size such as 1280x720.", text));
  }
  return size;
}

std::string nameOf(const Sample& sample) {
  return sample.Name.empty() ? sample.View : sample.View + ": " + sample.Name;
}

bool contains(std::string_view text, std::string_view part) {
  // The characters are taken as unsigned because std::tolower is undefined for negative values,
  // which the bytes of UTF-8 text can have as plain char.
  const auto isSame = [](unsigned char left, unsigned char right) { return std::tolower(left) == std::tolower(right); };
  return std::ranges::search(text, part, isSame).begin() != text.end();
}

// An empty name is found in every sample that has any name, so leaving NAME out selects them all.
std::vector<Sample> find(std::string_view name) {
  auto samples = AllSamples();
  std::erase_if(samples, [&](const Sample& sample) { return !contains(nameOf(sample), name); });
  return samples;
}

std::vector<std::string> split(const std::string& text) {
  std::vector<std::string> parts;
  std::istringstream list(text);
  for (std::string part; std::getline(list, part, ';');) {
    // A part made only of spaces becomes empty here, since find_first_not_of gives npos and erase
    // then removes everything. The next line drops it.
    part.erase(0, part.find_first_not_of(' '));
    if (!part.empty()) parts.push_back(part);
  }
  return parts;
}

/// Reads a click such as "Roma 0.3": the target, and the seconds from the click to the picture.
std::pair<std::string, std::optional<double>> readClick(const std::string& text) {
  const auto space = text.find_last_of(' ');
  char* end = nullptr;
  const double seconds = space == text.npos ? 0 : std::strtod(text.c_str() + space, &end);
  // The last word is a time only if strtod reads it to its end. "Roma 0.3" gives "Roma" and 0.3,
  // while for "New game" the number fails and the whole text stays the target. Without a space,
  // end stays null.
  return end && *end == 0 ? std::pair(text.substr(0, space), std::optional(seconds)) : std::pair(text, std::nullopt);
}

void click(const std::string& target, engine::Scene& scene) {
  using Kind = engine::PointerEvent::Kind;
  const glm::vec2 pixel = PlaceOf(target, scene);
  // Each event gets a frame of its own, so the scene can react to the move before the press and to
  // the press before the release. A click thus takes 0.15 seconds of the scene's time.
  for (const auto what : {Kind::Move, Kind::Down, Kind::Up}) {
    scene.Service<engine::Input>().Play(engine::PointerEvent{.What = what, .Position = pixel});
    scene.RunFrame(0.05);
  }
}

class Program {
public:
  explicit Program(const Options& options)
      : samples(find(options.Name)),
        language(FromName<Language>(options["--language"]).value_or(Language::NoLanguage)),
        scale(std::strtof(options["--scale"].c_str(), nullptr)),
        picture(options["--picture"]),
        clicks(split(options["--click"])),
        frames(std::atoi(options["--frames"].c_str())),
        window({.Title = "Tolvarine: views",
                .Size = readSize(options["--size"]),
                .Hidden = !picture.empty(),
                .DotsPerInch = std::strtof(options["--dots-per-inch"].c_str(), nullptr)}) {
    if (samples.empty()) throw std::invalid_argument(fmt::format("No view is named {}.", options.Name));
    if (language == Language::NoLanguage) throw std::invalid_argument("There is no such language.");
  }

  void Run() {
    if (picture.empty()) return showAll();
    // Only a folder that exists already is drawn into. Any other path is taken as a file, which
    // gets the first sample found.
    if (!is_directory(picture)) return draw(samples.front(), picture);
    for (const Sample& sample : samples) {
      std::string name = nameOf(sample);
      // A slash in a sample's name would otherwise be read as a folder in the path.
      std::ranges::replace(name, '/', '-');
      draw(sample, picture / (name + ".png"));
    }
  }

private:
  void draw(const Sample& sample, const std::filesystem::path& file) {
    ViewStage stage(sample, language, &window, scale);
    // Without clicks the film starts at the beginning and replaces the single picture. With
    // clicks, only what follows the last one is filmed, and the earlier steps still give one
    // picture each.
    if (frames > 0 && clicks.empty()) return film(stage, file);
    write(stage, file);
    for (size_t step = 0; step < clicks.size(); ++step) {
      const auto [target, seconds] = readClick(clicks[step]);
      click(target, stage.Scene());
      if (frames > 0 && step + 1 == clicks.size()) return film(stage, file);
      for (double time = 0; time < seconds.value_or(0); time += 0.02) stage.Scene().RunFrame(0.02);
      auto next = file;
      // A click with a time is drawn unsettled, to catch things as they move. The new name is set
      // on a copy because the stem of file is needed for every step: FILE-1.png, FILE-2.png.
      write(stage, next.replace_filename(fmt::format("{}-{}.png", file.stem().string(), step + 1)), !seconds);
    }
  }

  void film(ViewStage& stage, std::filesystem::path file) const {
    // Kept before the loop, since replace_filename changes file, and the stem of "roma-0001.png"
    // would make the next name grow.
    const std::string name = file.stem().string();
    for (int frame = 1; frame <= frames; ++frame) {
      stage.Scene().RunFrame(1.0 / 30);
      write(stage, file.replace_filename(fmt::format("{}-{:04}.png", name, frame)), false);
    }
  }

  static void write(ViewStage& stage, const std::filesystem::path& file, bool settled = true) {
    engine::WritePng(file, stage.Picture(settled));
    fmt::print("{}\n", file.string());
  }

  void showAll() {
    for (int shown = 0; shown >= 0;) {
      fmt::print("{}\n", nameOf(samples[shown]));
      const int step = show(samples[shown]);
      const int count = static_cast<int>(samples.size());
      // Adding count keeps the sum from going below zero, so the list wraps both ways: with ten
      // samples, one back from 0 is (0 + 10 - 1) % 10 = 9. A step of 0 makes shown negative, which
      // ends the loop.
      shown = step == 0 ? -1 : (shown + count + step) % count;
    }
  }

  /// Shows a sample until the user leaves it. Returns how many samples to go forward in the list, or 0 to end.
  int show(const Sample& sample) {
    ViewStage stage(sample, language, &window, scale);
    ShowHands(stage.Scene());
    auto& input = stage.Scene().Service<engine::Input>();
    input.FindGamepads();
    using Clock = std::chrono::steady_clock;
    auto before = Clock::now();
    while (stage.Display()->TakeEvents([&](const SDL_Event& event) { input.Take(event); })) {
      const auto now = Clock::now();
      // The exchange stores the new time while handing out the old one, so each frame advances the
      // scene by the real time since the last.
      stage.Scene().RunFrame(std::chrono::duration<double>(now - std::exchange(before, now)).count());
      if (input.Keys().WentDown(SDL_SCANCODE_PAGEDOWN)) return 1;
      if (input.Keys().WentDown(SDL_SCANCODE_PAGEUP)) return -1;
    }
    return 0;
  }

  const std::vector<Sample> samples;
  const Language language;
  const float scale;
  const std::filesystem::path picture;
  const std::vector<std::string> clicks;
  const int frames;
  // Must stay below picture: members are initialized in the order of their declaration, and the
  // window reads picture to decide whether it is hidden.
  engine::Window window;
};

}  // namespace

int main(int count, char** words) {
  try {
    if (count == 1 || words[1] == std::string_view("--help")) {
      fmt::print("{}\n", usageOf(words[0]));
      for (const Sample& sample : AllSamples()) fmt::print("  {}\n", nameOf(sample));
    } else {
      const auto options = readOptions(count, words);
      // Built before typed lines are obeyed, so a wrong name, size or language ends the program
      // with its message first.
      Program program(options);
      if (options.Hands) ObeyTypedLines();
      program.Run();
      if (options.Hands) EndWhileObeying();
    }
    return EXIT_SUCCESS;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
}
