/*
 * Turns typed lines into simulated SDL input, answers about the game and moves of the AI. A
 * detached thread reads the lines, and Hands::Do hands each of them to a command, which mostly
 * pushes events into SDL's queue and waits a little after them. That thread doesn't touch the
 * scene itself: it leaves a question with the one shared SceneQueries and sleeps until the end of
 * a frame, when the question is run. So ShowHands has to be called before a line asks about the
 * scene, and frames have to go on, or the thread waits forever. TellMoves stands apart from this
 * and just watches the frames.
 */
#include "tools/hands/Hands.h"

#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <functional>
#include <future>
#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <iostream>
#include <mutex>
#include <random>
#include <sstream>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>
#include <utility>

#include "engine/graphics/Screen.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/ai/AIHelper.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/services/IMultiplayerHelper.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "tools/hands/Places.h"

namespace {

using namespace game;

/// SDL's id of the first window that a program opens.
constexpr Uint32 WindowId = 1;
// Seconds between simulated events. At 60 frames per second this is more than three frames, so
// that a press and its release don't fall into the same one.
constexpr double Moment = 0.06;
// Into how many moves a drag, a swipe or a pinch is divided. A drag waits a whole Moment after
// each, 0.72 s in all; the fingers wait a third of it, 0.24 s in all.
constexpr int Steps = 12;

void wait(double seconds) {
  std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

/// Lets another thread query the scene that the program shows.
class SceneQueries {
public:
  // The subscription is kept in `frames` and holds a reference to the scene, which therefore has
  // to live as long as frames are shown.
  void Open(engine::Scene& scene) {
    frames = scene.During(engine::Phase::EndOfFrame).Subscribe([this, &scene] {
      const std::lock_guard guard(lock);
      // The question is taken out before it runs, so that it's answered once and not in every
      // frame. The lock is held meanwhile: a question that calls Ask itself would wait for its own
      // frame.
      if (question) std::exchange(question, {})(scene);
    });
  }

  /// Calls `about` with the scene at the end of a frame, and returns the result.
  template <typename Question>
  auto Ask(const Question& about) {
    // The task also catches what the question throws, and `get` throws it again in the thread that
    // asked. So an unknown node becomes an error of the typed line and doesn't disturb the frame.
    std::packaged_task<std::invoke_result_t<Question, engine::Scene&>(engine::Scene&)> task(about);
    auto answer = task.get_future();
    {
      // The lock has to be released before the wait below, or the end of the frame could never
      // take the question.
      const std::lock_guard guard(lock);
      // A packaged_task can't be copied, which std::function demands, so only a reference to it is
      // stored. There is room for one question: a second thread that asks before the frame ends
      // would replace the first one's.
      question = [&task](engine::Scene& scene) { task(scene); };
    }
    return answer.get();
  }

private:
  std::mutex lock;
  std::function<void(engine::Scene& scene)> question;
  engine::Subscription frames;
};

// ShowHands and the thread of the typed lines share this one object, which is made at the first
// call.
SceneQueries& sceneQueries() {
  static SceneQueries queries;
  return queries;
}

/// Converts a place that is measured from the lower left corner to one that is measured from the upper left corner, as
/// in events.
glm::vec2 fromAbove(engine::Scene& scene, const glm::vec2& place) {
  // On a screen 720 pixels high, 80 from below becomes 640 from above. The same sum also leads
  // back.
  return {place.x, scene.Service<engine::Screen>().Size().y - place.y};
}

/// A text about the state of the game: the round, the number of actions, the expected action and the points.
std::string tellGame() {
  GameModel* const game = GameModel::Instance();
  if (!game) return "There is no game.";
  const bool hasEnded = game->GetSystem<GameDataSystem>().IsGameEnded();
  std::string text = fmt::format("{}round {}, {} actions, expected: {}; points", hasEnded ? "The game has ended: " : "",
                                 game->GetSystem<TimelineSystem>().GetRoundNumber(),
                                 game->GetSystem<TimelineSystem>().GetDoneCount(), game->GetExpectedDebugString());
  auto scoring = game->GetSystem<ScoringSystem>().GetScoring();
  // Ordered by the player's ID, so that a number keeps its position in the text however the
  // ranking changes.
  std::ranges::sort(scoring, {}, &PlayerScoringData::PlayerID);
  for (const auto& player : scoring) text += fmt::format(" {}", player.GetToalScore());
  return text;
}

// Without a game this is false, so that `play` and `think` also go on in the menus.
bool hasEnded() {
  const GameModel* const game = GameModel::Instance();
  return game && game->GetSystem<GameDataSystem>().IsGameEnded();
}

/// Makes the move that an AI player would make, if a person at this device has to play a card. Returns false if he has
/// to press something instead.
bool moveCleverly(engine::Scene& scene) {
  // True means that nothing has to be pressed now, be it that a move was made or that there is
  // nothing to do yet. `think` then merely waits and asks again.
  auto* controller = scene.Find<GameplayController>();
  GameModel* const game = controller ? controller->gameModel() : nullptr;
  if (!game || SceneLoader_core::Instance().IsSceneLoading()) return true;
  auto& ai = *scene.Find<AIHelper>();
  // Somebody else is acting, a replay runs, or the AI is still calculating: a move from here would
  // come in between.
  if (controller->AIOrNotLocalPlayerProceedingItsTurn() || controller->ProceedingReplay() || ai.AiThreadRunning()) {
    return true;
  }
  const auto player = HelperOf(*controller).CanAnyLocalHumanPlayerMakeAnyMovesNow();
  if (!player) return true;
  // Only these expected actions are left to the AI. For anything else the answer is false, and
  // `think` presses a random control instead.
  const bool isAnsweredByAI = game->Expects<SelectStartingPlaceForColonistsE, SelectCardFromHandE, StartTurnAsAPartnerE,
                                            MoveTokenOnFishMarketE>(*player);
  if (!isAnsweredByAI) return false;
  // Takes back all answers that the player could still undo. The room doesn't know them yet, and would refuse a move
  // that follows from them.
  const bool isOnline = game->GameNetworkMode() == GameNetworkMode::Online;
  // The loop needs no body: the condition itself takes back one answer at a time, until there is
  // none left.
  while (isOnline && controller->UndoMoveInGameModel(*player)) {
  }
  const std::atomic<bool> isCancelled = false;
  // This runs inside a question, so the frame lasts until the calculation is done. The flag is
  // never set, hence nothing cancels it.
  MoveInfo move = ai::AIMoveCalculation(*game, *player).Run(isCancelled).Move;
  if (move.Actions.empty()) return false;
  // The map is taken from the finished move and has to be in it before the move is sent or played
  // below.
  move.Map = game->GetSystem<CustomIDSystem>().GetMap(move);
  if (isOnline) {
    // The move of a person is sent to the room by his own device; the moves of AI players are sent by the master
    // client.
    auto& online = scene.Find<ViewControllersManager>()->MultiplayerHelper();
    // The move is played here only after it could be sent. Otherwise the game stays as it is, and
    // `think` tries again after a Moment.
    if (online.SendPlayerTurnInfo(move)) online.OnOtherPlayerMadeActions(move);
  } else {
    ai.OnAIPlayerTurnCalculationReady(*player, move);
  }
  return true;
}

// Carries out typed lines, one after another, on the thread of obeyLines. Between lines it keeps
// just the virtual gamepad and the random numbers.
class Hands {
public:
  // Reads the first word and leaves the others in the stream, from which the command takes its
  // places and numbers in the order in which they're typed. Whatever is wrong with a line is
  // thrown, and obeyLines prints it.
  void Do(const std::string& line) {
    struct Command {
      std::string_view Name;
      void (*Do)(Hands& hands, std::istream& words);
    };
    // A new command needs an entry here and a line in HandsUsage. The lambdas capture nothing, so
    // they fit into plain function pointers, and they may call private methods because they stand
    // inside the class.
    static constexpr Command Commands[] = {
        {"click", [](Hands& hands, std::istream& words) { hands.click(place(words), SDL_BUTTON_LEFT); }},
        {"right", [](Hands& hands, std::istream& words) { hands.click(place(words), SDL_BUTTON_RIGHT); }},
        {"move", [](Hands& hands, std::istream& words) { hands.move(place(words)); }},
        {"wheel", [](Hands& hands, std::istream& words) { hands.wheel(words); }},
        {"press", [](Hands& hands, std::istream& words) { hands.press(place(words), SDL_BUTTON_LEFT, true); }},
        {"release", [](Hands& hands, std::istream& words) { hands.press(place(words), SDL_BUTTON_LEFT, false); }},
        {"drag", [](Hands& hands, std::istream& words) { hands.drag(words); }},
        {"tap", [](Hands& hands, std::istream& words) { hands.touch(place(words), Moment); }},
        {"hold", [](Hands& hands, std::istream& words) { hands.hold(words); }},
        {"swipe", [](Hands& hands, std::istream& words) { hands.swipe(words); }},
        {"pinch", [](Hands& hands, std::istream& words) { hands.pinch(words); }},
        {"key", [](Hands& hands, std::istream& words) { hands.key(rest(words)); }},
        {"text", [](Hands& hands, std::istream& words) { hands.text(rest(words)); }},
        {"pad", [](Hands& hands, std::istream& words) { hands.button(words); }},
        {"unplug", [](Hands& hands, std::istream&) { hands.unplug(); }},
        {"stick", [](Hands& hands, std::istream& words) { hands.stick(words); }},
        {"play", [](Hands& hands, std::istream& words) { hands.play(number(words)); }},
        {"think", [](Hands& hands, std::istream& words) { hands.think(number(words)); }},
        {"game", [](Hands&, std::istream&) { tell(sceneQueries().Ask([](engine::Scene&) { return tellGame(); })); }},
        {"wait", [](Hands&, std::istream& words) { wait(number(words)); }},
        {"say", [](Hands&, std::istream& words) { tell(rest(words)); }},
    };
    std::istringstream words(line);
    std::string what;
    words >> what;
    if (what.empty()) return;
    const auto* command = std::ranges::find(Commands, what, &Command::Name);
    if (command == std::end(Commands)) {
      throw std::invalid_argument(fmt::format("Nobody knows how to {}.\n\n{}", what, HandsUsage));
    }
    command->Do(*this, words);
  }

private:
  // Reads one word and returns pixels from the upper left corner. "640,360" is taken as it is; any
  // other word is searched in the scene, which takes until the end of a frame.
  static glm::vec2 place(std::istream& words) {
    std::string target;
    if (!(words >> target)) throw std::invalid_argument("A place such as 640,360 is missing.");
    glm::vec2 pixel{0};
    if (std::sscanf(target.c_str(), "%f,%f", &pixel.x, &pixel.y) == 2) return pixel;
    return sceneQueries().Ask([&target](engine::Scene& scene) { return fromAbove(scene, PlaceOf(target, scene)); });
  }

  // std::endl also flushes, so that a program that reads through a pipe gets the answer at once.
  static void tell(const std::string& text) { std::cout << text << std::endl; }

  static float number(std::istream& words) {
    float value = 0;
    if (!(words >> value)) throw std::invalid_argument("A number is missing.");
    return value;
  }

  // Takes everything to the end of the line without the spaces before it, so a text may consist of
  // several words.
  static std::string rest(std::istream& words) {
    std::string text;
    std::getline(words >> std::ws, text);
    return text;
  }

  // SDL copies the event into its queue, which other threads may fill too. The pause keeps the
  // next event from following too closely.
  static void send(SDL_Event event) {
    SDL_PushEvent(&event);
    wait(Moment);
  }

  // Mouse events of SDL hold whole pixels, so fractions are cut off: 12.7 becomes 12.
  void move(const glm::vec2& to) {
    SDL_Event event{.type = SDL_MOUSEMOTION};
    event.motion.windowID = WindowId;
    event.motion.x = static_cast<int>(to.x);
    event.motion.y = static_cast<int>(to.y);
    send(event);
  }

  // Moves the pointer there first, as a real mouse would, so that the control under it is known
  // before the button changes. With both pauses this takes 0.12 s, and a click twice as long.
  void press(const glm::vec2& at, Uint8 mouseButton, bool down) {
    move(at);
    SDL_Event event{.type = static_cast<Uint32>(down ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP)};
    event.button.windowID = WindowId;
    event.button.button = mouseButton;
    event.button.x = static_cast<int>(at.x);
    event.button.y = static_cast<int>(at.y);
    send(event);
  }

  void click(const glm::vec2& at, Uint8 mouseButton) {
    press(at, mouseButton, true);
    press(at, mouseButton, false);
  }

  /// Presses random controls until the time is over or the game has ended.
  void play(double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    // The time is only looked at between two presses, so the last click may end a little later.
    while (std::chrono::steady_clock::now() < end && !sceneQueries().Ask([](engine::Scene&) { return hasEnded(); }))
      press();
  }

  void press() {
    const auto place = sceneQueries().Ask([this](engine::Scene& scene) {
      const auto wish = [this](const engine::Control& control) { return WishToGetOn(control, chance); };
      // If nothing can be pressed, the lower left corner is clicked.
      return fromAbove(scene, SomethingToPress(scene, chance, wish).value_or(glm::vec2(0)));
    });
    // Clicks only after the question is answered. Inside it, the pauses would hold up the very
    // frames that have to handle the click.
    click(place, SDL_BUTTON_LEFT);
  }

  void think(double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (std::chrono::steady_clock::now() < end && !sceneQueries().Ask([](engine::Scene&) { return hasEnded(); })) {
      // The AI moves where it can. False means that a person has to press something, so a random
      // control gets a click, until the AI can go on.
      if (!sceneQueries().Ask(moveCleverly)) press();
      wait(Moment);
    }
  }

  void wheel(std::istream& words) {
    const auto at = place(words);
    move(at);
    SDL_Event event{.type = SDL_MOUSEWHEEL};
    event.wheel.windowID = WindowId;
    event.wheel.mouseX = static_cast<int>(at.x);
    event.wheel.mouseY = static_cast<int>(at.y);
    event.wheel.preciseY = number(words);
    send(event);
  }

  void drag(std::istream& words) {
    // Both places are read before the button goes down. If the second one is missing or unknown,
    // the error leaves no button pressed.
    const auto from = place(words);
    const auto to = place(words);
    press(from, SDL_BUTTON_LEFT, true);
    // From x = 100 to x = 220 each step moves by 10. The last one is 12 / 12, so the pointer
    // stands exactly at the end before the release.
    for (int step = 1; step <= Steps; ++step) move(glm::mix(from, to, static_cast<float>(step) / Steps));
    press(to, SDL_BUTTON_LEFT, false);
  }

  // Pushes the event without a pause, so that two fingers can act together; whoever calls this
  // waits.
  void finger(Uint32 type, SDL_FingerID id, const glm::vec2& at) {
    // These stay 1 if the size can't be found, so that the divisions below don't divide by zero.
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(WindowId), &width, &height);
    SDL_Event event{.type = type};
    event.tfinger.windowID = WindowId;
    event.tfinger.fingerId = id;
    // SDL gives touches as shares of the window: 640 in a window 1280 wide is 0.5.
    event.tfinger.x = at.x / static_cast<float>(width);
    event.tfinger.y = at.y / static_cast<float>(height);
    SDL_PushEvent(&event);
  }

  void hold(std::istream& words) {
    const auto at = place(words);
    touch(at, number(words));
  }

  // A tap and a hold differ only in the time between down and up: one Moment, or the typed
  // seconds.
  void touch(const glm::vec2& at, double seconds) {
    finger(SDL_FINGERDOWN, 0, at);
    wait(seconds);
    finger(SDL_FINGERUP, 0, at);
    wait(Moment);
  }

  void swipe(std::istream& words) {
    const auto from = place(words);
    const auto to = place(words);
    finger(SDL_FINGERDOWN, 0, from);
    for (int step = 1; step <= Steps; ++step) {
      wait(Moment / 3);
      finger(SDL_FINGERMOTION, 0, glm::mix(from, to, static_cast<float>(step) / Steps));
    }
    finger(SDL_FINGERUP, 0, to);
    wait(Moment);
  }

  // The fingers lie beside each other, half the distance to each side of the middle. From 100 to
  // 300 they start 50 pixels away from it, are 100 away after step 6 and 150 at the end.
  void pinch(std::istream& words) {
    const auto middle = place(words);
    const float before = number(words);
    const float after = number(words);
    const auto both = [&](Uint32 type, float distance) {
      const glm::vec2 half{distance / 2, 0};
      finger(type, 0, middle - half);
      finger(type, 1, middle + half);
      wait(Moment / 3);
    };
    both(SDL_FINGERDOWN, before);
    for (int step = 1; step <= Steps; ++step) {
      both(SDL_FINGERMOTION, glm::mix(before, after, static_cast<float>(step) / Steps));
    }
    both(SDL_FINGERUP, after);
  }

  // The prefixes are tried once each, Shift before Ctrl. "Shift+Ctrl+A" works, but "Ctrl+Shift+A"
  // leaves "Shift+A", which is no key. What remains must be a name that SDL knows, such as Return.
  void key(std::string name) {
    Uint16 modifiers = KMOD_NONE;
    for (const auto& [held, modifier] : {std::pair("Shift+", KMOD_LSHIFT), std::pair("Ctrl+", KMOD_LCTRL)}) {
      if (!name.starts_with(held)) continue;
      modifiers |= modifier;
      name.erase(0, std::string_view(held).size());
    }
    const auto code = SDL_GetScancodeFromName(name.c_str());
    if (code == SDL_SCANCODE_UNKNOWN) throw std::invalid_argument(fmt::format("There is no key {}.", name));
    for (const Uint32 type : {SDL_KEYDOWN, SDL_KEYUP}) {
      SDL_Event event{.type = type};
      event.key.windowID = WindowId;
      event.key.keysym.scancode = code;
      event.key.keysym.sym = SDL_GetKeyFromScancode(code);
      // Held keys are told only by this field; Shift and Ctrl get no events of their own.
      event.key.keysym.mod = modifiers;
      send(event);
    }
  }

  /// Types a text. It's sent in pieces, since an event has room for few letters.
  void text(const std::string& letters) {
    for (size_t sent = 0; sent < letters.size();) {
      SDL_Event event{.type = SDL_TEXTINPUT};
      event.text.windowID = WindowId;
      // Copies as many whole UTF-8 letters as fit and returns their bytes. The field has 32 bytes
      // with the closing zero, so 40 plain letters go as 31 and 9.
      sent += SDL_utf8strlcpy(event.text.text, letters.c_str() + sent, sizeof event.text.text);
      send(event);
    }
  }

  /// The id of the virtual gamepad, which is connected at the first use.
  SDL_JoystickID gamepad() {
    // Events name the gamepad by this instance id, not by the device index that attaching returns.
    if (pad) return SDL_JoystickInstanceID(pad);
    const int device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                                 SDL_CONTROLLER_BUTTON_MAX, 0);
    pad = device < 0 ? nullptr : SDL_JoystickOpen(device);
    if (!pad) throw std::runtime_error(fmt::format("There is no gamepad: {}", SDL_GetError()));
    // Gives the program time to notice the new gamepad before its first event arrives.
    wait(1);
    return SDL_JoystickInstanceID(pad);
  }

  void unplug() {
    SDL_JoystickClose(pad);
    // Makes the next use of a button or stick attach a new gamepad.
    pad = nullptr;
    for (int device = 0; device < SDL_NumJoysticks(); ++device) {
      if (SDL_JoystickIsVirtual(device)) SDL_JoystickDetachVirtual(device);
    }
  }

  void button(std::istream& words) {
    std::string name;
    words >> name;
    // Stays 0 if no time is typed. The button is then held for the Moment in `send` alone; with
    // 0.7 it's held for 0.76 s.
    double seconds = 0;
    words >> seconds;
    const auto which = SDL_GameControllerGetButtonFromString(name.c_str());
    // Checked before gamepad() is called, so a wrong name doesn't connect one.
    if (which == SDL_CONTROLLER_BUTTON_INVALID) throw std::invalid_argument(fmt::format("No button {}.", name));
    for (const Uint32 type : {SDL_CONTROLLERBUTTONDOWN, SDL_CONTROLLERBUTTONUP}) {
      SDL_Event event{.type = type};
      event.cbutton.which = gamepad();
      event.cbutton.button = static_cast<Uint8>(which);
      send(event);
      if (type == SDL_CONTROLLERBUTTONDOWN) wait(seconds);
    }
  }

  void stick(std::istream& words) {
    std::string name;
    words >> name;
    const auto axis = SDL_GameControllerGetAxisFromString(name.c_str());
    if (axis == SDL_CONTROLLER_AXIS_INVALID) throw std::invalid_argument(fmt::format("No stick {}.", name));
    const float value = number(words);
    const float seconds = number(words);
    // Pushes the stick to the value and lets it go back to the middle. A typed value of 0 is held
    // only for a Moment, whatever the seconds say.
    for (const float position : {value, 0.0f}) {
      SDL_Event event{.type = SDL_CONTROLLERAXISMOTION};
      event.caxis.which = gamepad();
      event.caxis.axis = static_cast<Uint8>(axis);
      // The value has to lie between -1 and 1 to fit into 16 bits: -1 becomes -32767, and 0.5
      // becomes 16383.
      event.caxis.value = static_cast<Sint16>(position * SDL_JOYSTICK_AXIS_MAX);
      SDL_PushEvent(&event);
      wait(position == 0 ? Moment : seconds);
    }
  }

  // Null before the first use and after `unplug`.
  SDL_Joystick* pad = nullptr;
  // Used only inside questions, while the thread of the typed lines waits for the answer, so two
  // threads never draw from it at once.
  std::mt19937 chance{std::random_device()()};
};

// An error ends only its own line. "quit" and the end of the input both lead to the event that
// closes the program.
void obeyLines() {
  Hands hands;
  for (std::string line; std::getline(std::cin, line) && line != "quit";) {
    try {
      hands.Do(line);
    } catch (const std::exception& error) {
      std::cout << error.what() << std::endl;
    }
  }
  SDL_Event event{.type = SDL_QUIT};
  SDL_PushEvent(&event);
}

/// The time of day, by which the output of several programs can be compared.
double secondsOfToday() {
  // The remainder of whole days since the epoch, thus in UTC: half past midnight is 1800. It
  // starts again at 0 each midnight.
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration<double>(now % std::chrono::days(1)).count();
}

}  // namespace

// Has to come before ObeyTypedLines, since a question is answered only by a scene that was opened.
void ShowHands(engine::Scene& scene) {
  sceneQueries().Open(scene);
}

void TellMoves(engine::Scene& scene) {
  // Static, so that the subscription outlasts this call. A second call wouldn't subscribe again.
  static auto frames =
      scene.During(engine::Phase::EndOfFrame).Subscribe([known = 0, last = secondsOfToday(), slowest = 0.0]() mutable {
        const double now = secondsOfToday();
        // The time since the last frame ended. At midnight the difference is negative, and max
        // drops it.
        slowest = std::max(slowest, now - std::exchange(last, now));
        const GameModel* const game = GameModel::Instance();
        const int32_t done = game ? game->GetSystem<TimelineSystem>().GetDoneCount() : 0;
        // Prints when the count changes in either direction, so also when an action is taken back.
        if (std::exchange(known, done) == done) return;
        // After frames of 16, 40 and 17 ms this tells 40, and the search for the slowest starts
        // again at 0.
        fmt::print("action {} at {:.3f} s, slowest frame {:.0f} ms\n", done, now, std::exchange(slowest, 0) * 1000);
        std::fflush(stdout);
      });
}

// The thread is detached because it may be stuck in reading a line, and joining it would then
// never end.
void ObeyTypedLines() {
  std::thread(obeyLines).detach();
}

// _Exit runs no destructors of static objects, which the reading thread may still use. It needn't
// write buffered output either, hence the flush before it.
void EndWhileObeying() {
  std::fflush(stdout);
  std::_Exit(EXIT_SUCCESS);
}
