/*
 * Holds the written music as data: each piece function names its chords and tunes as string
 * literals, adds accompaniment figures, and returns a Piece whose sections combine them. Perform
 * parses these strings into timed tones, so a miscount in them shows up as a runtime_error there,
 * not while compiling. Three counts must agree: a tune has one bar for each chord of its section,
 * the beats of a bar add up to BeatsInBar, and each word of a figure has BeatsInBar characters.
 * The string views stay valid after a function returns because literals live as long as the
 * program.
 */
#include "tools/sounds/music/Score.h"

namespace sounds {
namespace {

using enum Player;

// The comments name the keys that listeners hear. Some pieces are written in another key, from which Piece::Key moves
// them.

/// The theme of the game, in D dorian.
Piece harbour() {
  // Every row of chords in the pieces has four or eight bars. Perform counts its four-bar phrases
  // from the start of the piece, not of the section, so a row of six would shift the swell and the
  // breath of all later phrases.
  constexpr auto Verse = "Dm C/E Dm Am F C G Dm";
  constexpr auto Chorus = "F C/E Dm Am/C Bb F Gm A";
  // The bar line at the end of the first literal is needed, since adjacent literals join without a
  // gap. Without it, "a4:3a4:2" would be one word, read as three beats, and its bar would have 2 +
  // 1 + 3 + 1 + 3 = 10 beats instead of 6, which playTune rejects.
  constexpr auto Theme =
      "d5:2 e5:1 f5:3 | e5:2 d5:1 c5:3 | d5:2 a4:1 d5:2 e5:1 | c5:2 b4:1 a4:3 |"
      "a4:2 c5:1 f5:3 | g5:2 f5:1 e5:3 | d5:2 c5:1 b4:2 c5:1 | d5:6";
  constexpr auto Below = "a4:6 | g4:6 | f4:6 | e4:6 | f4:6 | e4:6 | g4:6 | f4:6";
  constexpr auto Open =
      "a5:3 g5:1 f5:2 | g5:3 e5:3 | f5:3 e5:1 d5:2 | e5:6 |"
      "d5:2 f5:1 bb5:3 | a5:2 f5:1 c5:3 | bb4:2 d5:1 g5:3 | e5:2 c#5:1 a4:3";
  // The pattern starts anew with each section, so its four bars are heard twice in a section of
  // eight. A plucked note rings until the end of its bar: the one on beat 0 for six beats, the one
  // on beat 4 for two.
  const Figure guitar{Guitar, "012321 021312 013231 01232-"};
  const Figure harp{Harp, "0-2-3- 01-3-- 0-2-3- 0-1-2-"};
  // The third value replaces the default loudness of 0.55. The three keys begin together, since
  // playVoice passes the delay of a roll on to plucked instruments only.
  const Figure strings{Strings, "*-----", 0.35};
  // A bowed key that returns in the next bar is not begun again: playVoice lengthens the earlier
  // tone, which it finds by player and key. Sections with a cello tune leave this figure out;
  // together, the figure could lengthen notes of the tune.
  const Figure cello{Cello, "0-----", 0.4};
  // Sixty bars of 6 * 0.33 = 1.98 seconds. The four paces of a phrase add up to 4, so only the
  // ending changes the sum: the last phrase counts 1 + 1.04 + 1.1 + 1.25 = 4.39 bars. The final
  // bar ends at 2.5 + 60.39 * 1.98, about 122 seconds.
  return {.Name = "Harbour",
          .Key = 0,
          .Beat = 0.33,
          .BeatsInBar = 6,
          .Sections = {{"Dm C Dm C", {}, {guitar}},
                       {Verse, {{Recorder, Theme}}, {guitar}},
                       {Verse, {{Flute, Theme}, {Clarinet, Below, 0, 0.6}}, {guitar, cello}},
                       {Chorus, {{Oboe, Open}}, {guitar, strings, cello}},
                       {"Dm C Dm Am", {}, {guitar, harp}},
                       {Verse, {{Cello, Theme, -1, 1.2}}, {harp, guitar}},
                       {Chorus, {{Flute, Open}}, {guitar, strings, cello}},
                       {Verse, {{Recorder, Theme}, {Clarinet, Below, 0, 0.6}}, {guitar, strings, cello}},
                       {"Dm C Dm Dm", {}, {{Guitar, "012321 021312 0-1-2- 0*----"}}}},
          .Loudness = -14.5};
}

/// A song in A minor.
Piece evening() {
  constexpr auto Verse = "Am G/B F/A C F Am Bm7b5 E";
  // Like Verse for six bars, but E7 Am closes where Bm7b5 E stays open. It belongs to Answering,
  // and Verse to Asking. Swapping them would pass the checks of playTune, which only count, but
  // put the closing a4 over an E chord.
  constexpr auto LastVerse = "Am G/B F/A C F Am E7 Am";
  constexpr auto Chorus = "F G/B Em Am Dm G C E";
  constexpr auto Asking =
      "e5:4 d5:1 c5:1 | d5:4 b4:2 | c5:4 b4:1 a4:1 | g4:6 |"
      "a4:2 b4:1 c5:1 f5:2 | e5:4 c5:2 | d5:2 c5:2 b4:2 | b4:4 g#4:2";
  // Only the last bar differs from Asking, so a change to the first seven belongs in both.
  constexpr auto Answering =
      "e5:4 d5:1 c5:1 | d5:4 b4:2 | c5:4 b4:1 a4:1 | g4:6 |"
      "a4:2 b4:1 c5:1 f5:2 | e5:4 c5:2 | d5:2 c5:2 b4:2 | a4:6";
  constexpr auto Longing =
      "a5:4 g5:1 f5:1 | g5:4 d5:2 | e5:4 d5:1 b4:1 | c5:6 |"
      "f5:4 e5:1 d5:1 | e5:2 d5:2 b4:2 | c5:2 e5:2 g5:2 | g#5:4 e5:2";
  const Figure harp{Harp, "012323 021323 012321 013212"};
  const Figure guitar{Guitar, "0-2-3- 0-1-3- 0-2-3- 0-3-2-"};
  const Figure strings{Strings, "*-----", 0.35};
  const Figure cello{Cello, "0-----", 0.4};
  // In {Cello, Asking, -1, 1.2} the -1 is the octave and 1.2 the loudness: e5, note 76, sounds as
  // e4, note 64. A loudness needs an octave before it, even if that is 0.
  return {.Name = "Evening",
          .Key = 0,
          .Beat = 0.37,
          .BeatsInBar = 6,
          .Sections = {{"Am G F E", {}, {harp}},
                       {Verse, {{Cello, Asking, -1, 1.2}}, {harp}},
                       {LastVerse, {{Flute, Answering}}, {harp, cello}},
                       {Chorus, {{Oboe, Longing}}, {guitar, strings, cello}},
                       {Verse, {{Clarinet, Asking}}, {guitar, harp}},
                       {Chorus, {{Flute, Longing}}, {harp, strings, cello}},
                       {LastVerse, {{Cello, Answering, -1, 1.2}}, {harp, strings}},
                       {"Am F Dm A", {}, {{Harp, "012323 021323 0-1-2- 0*----"}}}},
          .Loudness = -17.7};
}

/// A piece in G major, with few notes of the scale.
Piece morning() {
  constexpr auto Verse = "G Em7 C D G/B C Am7/C D";
  constexpr auto LastVerse = "G Em7 C D G/B C D7 G";
  constexpr auto Chorus = "F C/E G/B G F C/E Dsus4 D";
  constexpr auto Waking =
      "d5:4 b4:2 | g4:2 a4:2 b4:2 | e5:4 d5:2 | a4:6 | b4:2 d5:2 g5:2 | e5:4 g5:2 | a5:2 g5:2 e5:2 | d5:6";
  constexpr auto Rising =
      "d5:4 b4:2 | g4:2 a4:2 b4:2 | e5:4 d5:2 | a4:6 | b4:2 d5:2 g5:2 | e5:4 c5:2 | c5:2 b4:2 a4:2 | g4:6";
  // f5 goes with the F chords and f#5 with the closing D. In the seventh bar g5 is the fourth of
  // Dsus4, which then falls to f#5.
  constexpr auto Sun =
      "a5:4 f5:2 | g5:4 e5:2 | d5:3 e5:1 d5:2 | b4:6 | c5:2 f5:2 a5:2 | g5:4 e5:2 | g5:3 a5:1 g5:2 | f#5:4 -:2";
  const Figure harp{Harp, "0-1-2- 0-2-3- 012-3- 0-2---"};
  const Figure guitar{Guitar, "0-123- 0-213- 0-123- 0-2-1-"};
  const Figure strings{Strings, "*-----", 0.3};
  // Where the harp takes over Waking, its notes are held for 1.4 times their beats because it is
  // plucked: d5:4 lasts 5.6 beats and rings into b4, while the flute lets go after 3.92.
  return {.Name = "Morning",
          .Key = 0,
          .Beat = 0.41,
          .BeatsInBar = 6,
          .Sections = {{"G C G C", {}, {harp}},
                       {Verse, {{Flute, Waking}}, {harp}},
                       {LastVerse, {{Flute, Rising}}, {guitar}},
                       {Chorus, {{Clarinet, Sun, -1}}, {harp, strings}},
                       {Verse, {{Harp, Waking, 0, 1.2}}, {guitar}},
                       {LastVerse, {{Recorder, Rising}}, {guitar, strings}},
                       {"C G/B Am7 G", {}, {{Harp, "0-1-2- 0-2-3- 0-1-2- 0*----"}}}},
          .Loudness = -16.7,
          .Silence = 75};
}

/// A dance in F major, with a calm middle part.
Piece vineyard() {
  constexpr auto Verse = "F Bb F C F Gm C F";
  constexpr auto Turn = "Dm G Dm G Bb F/A Gm C7";
  constexpr auto Rest = "Dm Am/C Bb F Gm F/A C C7";
  constexpr auto Dance =
      "c5:2 f5:1 a5:2 g5:1 | f5:2 d5:1 bb4:3 | c5:2 a4:1 c5:2 d5:1 | e5:3 c5:3 |"
      "c5:2 f5:1 a5:2 g5:1 | bb5:2 a5:1 g5:3 | e5:2 f5:1 g5:2 e5:1 | f5:6";
  constexpr auto Round =
      "f5:2 e5:1 d5:3 | d5:2 e5:1 d5:2 b4:1 | a4:2 d5:1 f5:2 a5:1 | g5:6 |"
      "f5:2 g5:1 f5:2 d5:1 | c5:2 f5:1 a5:3 | bb5:2 a5:1 g5:3 | e5:3 c5:3";
  constexpr auto Shade =
      "d5:3 f5:3 | e5:2 d5:1 c5:3 | d5:2 c5:1 bb4:3 | a4:6 |"
      "bb4:3 d5:3 | c5:2 bb4:1 a4:3 | g4:2 a4:1 bb4:2 g4:1 | c5:6";
  const Figure guitar{Guitar, "0-21-3 0-31-2"};
  const Figure picked{Guitar, "012321 013212"};
  // The accent makes the first note louder than the second, 0.9 * 1.25 = 1.125 against 0.9. It
  // also rings on beneath the second, as both last until the end of the bar.
  const Figure bass{Plucked, "0--0--", 0.9};
  const Figure strings{Strings, "*-----", 0.3};
  return {.Name = "Vineyard",
          .Key = 0,
          .Beat = 0.28,
          .BeatsInBar = 6,
          .Sections = {{"F Bb F C", {}, {guitar}},
                       {Verse, {{Recorder, Dance}}, {guitar}},
                       {Turn, {{Recorder, Round}}, {guitar, bass}},
                       {Verse, {{Dulcimer, Dance}}, {guitar, bass}},
                       {Rest, {{Clarinet, Shade}}, {picked}},
                       {Rest, {{Cello, Shade, -1}, {Flute, Shade, 0, 0.7}}, {picked, strings}},
                       {Turn, {{Flute, Round}}, {guitar, bass}},
                       {Verse, {{Recorder, Dance}}, {guitar, bass}},
                       {"Bb F/A C F", {}, {{Guitar, "0-21-3 0-31-2 0-1-2- 0*----"}}}},
          .Loudness = -18.2,
          .Silence = 85};
}

/// A piece in G minor. The accompaniment imitates long waves.
Piece voyage() {
  // Written in A minor, and lowered by Key: a4, note 69, sounds as g4, note 67. Key moves tunes
  // and chords alike, so both must be written in the same key.
  constexpr auto Verse = "Am G/B Am Em Am F G/B Am";
  constexpr auto LastVerse = "Am G/B Am Em Am F G Am";
  constexpr auto Chorus = "C G/B Am Em/G F C Dm E";
  constexpr auto Leaving =
      "a4:3 e5:3 | d5:2 e5:1 d5:2 b4:1 | c5:2 b4:1 a4:3 | b4:6 |"
      "a4:3 e5:3 | f5:2 g5:1 a5:3 | g5:2 f5:1 e5:2 d5:1 | e5:6";
  constexpr auto Arriving =
      "a4:3 e5:3 | d5:2 e5:1 d5:2 b4:1 | c5:2 b4:1 a4:3 | b4:6 |"
      "a4:3 e5:3 | f5:2 g5:1 a5:3 | g5:2 d5:1 b4:3 | a4:6";
  constexpr auto Wind =
      "g5:3 e5:3 | d5:2 e5:1 g5:3 | e5:2 d5:1 c5:3 | b4:6 |"
      "a4:2 c5:1 f5:3 | e5:2 f5:1 g5:3 | f5:2 e5:1 d5:3 | b4:3 g#4:3";
  const Figure waves{Harp, "012321 023132"};
  const Figure oars{Plucked, "0--2--", 0.9};
  const Figure cello{Cello, "0-----", 0.4};
  const Figure drum{Drum, "0--0--", 0.8};
  const Figure strings{Strings, "*-----", 0.35};
  // The last value of a section scales its tunes and figures. Figures without a tune are also
  // raised by 1.6, so waves has 0.55 * 0.8 * 1.6 = 0.704 in the opening but 0.55 * 0.9 = 0.495
  // under the first oboe tune, before accents and swell.
  return {.Name = "Voyage",
          .Key = -2,
          .Beat = 0.31,
          .BeatsInBar = 6,
          .Sections = {{"Am G Am G", {}, {waves, drum}, 0.8},
                       {Verse, {{Oboe, Leaving}}, {waves, drum}, 0.9},
                       {LastVerse, {{Oboe, Arriving}}, {waves, cello, drum}},
                       {Chorus, {{Flute, Wind}}, {waves, oars, strings}},
                       {"Am G Am G", {}, {waves, drum}, 0.9},
                       {Verse, {{Cello, Leaving, -1, 1.2}}, {waves, drum}, 0.85},
                       {Chorus, {{Oboe, Wind}}, {waves, oars, strings}, 1.05},
                       {LastVerse, {{Flute, Arriving}, {Cello, Arriving, -1, 0.7}}, {waves, strings, drum}, 1.05},
                       {"Am G Am Am", {}, {{Harp, "012321 023132 0-1-2- 0*----"}}, 0.9}},
          .Loudness = -18.7,
          .Silence = 70};
}

/// A piece in F sharp phrygian.
Piece mountains() {
  constexpr auto Verse = "Em Em F/A Em Am/C G Dm7 Em";
  constexpr auto Chorus = "Am F/A G Em/G Am F Dm E";
  constexpr auto Lookout =
      "b4:4 c5:1 b4:1 | g4:3 a4:1 b4:2 | c5:4 a4:2 | b4:6 |"
      "e5:4 d5:1 c5:1 | d5:3 b4:3 | c5:2 a4:1 f4:3 | e4:6";
  // The rest fills the bar up to six beats without making a tone. It also changes the phrasing:
  // g#5 does not end with the bar, so it is held for 0.98 of its beats, not for the 0.85 of a note
  // that closes a phrase.
  constexpr auto Eagle =
      "e5:3 a5:3 | f5:3 e5:1 c5:2 | d5:3 g5:3 | e5:6 | c5:2 d5:1 e5:3 | f5:4 e5:1 c5:1 | d5:2 f5:1 a5:3 | g#5:4 -:2";
  const Figure harp{Harp, "0-2-3- 0--2-- 0-1-3- 0--3--"};
  const Figure cello{Cello, "0-----", 0.4};
  const Figure strings{Strings, "*-----", 0.35};
  // The last figure has one word for each of its four chords, so that "0*----" meets the final
  // one: the bass alone, then the other three a beat later, ringing for 5 + 6 = 11 beats.
  return {.Name = "Mountains",
          .Key = 2,
          .Beat = 0.46,
          .BeatsInBar = 6,
          .Sections = {{"Em F Em Em", {}, {harp, cello}},
                       {Verse, {{Panpipe, Lookout}}, {harp}},
                       {Chorus, {{Panpipe, Eagle}}, {harp, cello}},
                       {Verse, {{Cello, Lookout, -1, 1.2}}, {harp, strings}},
                       {Chorus, {{Flute, Eagle}}, {harp, strings, cello}},
                       {"Em F Em Em", {}, {{Harp, "0-2-3- 0-1-3- 0-1-2- 0*----"}}}},
          .Loudness = -16.8,
          .Silence = 80};
}

/// A piece in E mixolydian.
Piece market() {
  constexpr auto Verse = "D C G D D G C D";
  constexpr auto Turn = "Bm G Am Em G D C A";
  constexpr auto Crier =
      "d5:2 f#5:1 g5:1 a5:2 f#5:2 | g5:2 e5:1 d5:1 c5:2 e5:2 | d5:2 b4:1 c5:1 d5:2 b4:2 | a4:6 -:2 |"
      "d5:2 f#5:1 g5:1 a5:4 | b5:2 a5:1 g5:1 d5:4 | e5:2 g5:1 e5:1 c5:2 e5:2 | d5:6 -:2";
  constexpr auto Haggling =
      "f#5:3 e5:1 d5:2 b4:2 | d5:3 e5:1 d5:2 b4:2 | c5:3 d5:1 e5:2 a4:2 | b4:2 e5:2 g5:4 |"
      "g5:3 f#5:1 e5:2 d5:2 | f#5:2 d5:2 a4:4 | c5:2 e5:2 g5:2 e5:2 | e5:4 c#5:2 a4:2";
  constexpr auto Gossip =
      "a4:3 d5:1 f#5:4 | e5:3 d5:1 c5:4 | b4:3 d5:1 g5:4 | f#5:6 -:2 |"
      "a5:3 g5:1 f#5:2 d5:2 | b4:2 d5:2 g5:2 b5:2 | g5:3 e5:1 c5:2 e5:2 | d5:6 -:2";
  // Each star plucks voices 1, 2 and 3 after 0.035, 0.07 and 0.105 seconds. With a beat of 0.235
  // seconds, the roll is over before the next beat.
  const Figure guitar{Guitar, "0-*-1-*- 0-*-2-*-"};
  const Figure bass{Plucked, "0---0-0-", 0.9};
  // Falls on the beats of the guitar's stars, 2 and 6. With nothing on beat 0, it never gets the
  // accent.
  const Figure bells{Tambourine, "--0---0-", 0.55};
  return {.Name = "Market",
          .Key = 2,
          .Beat = 0.235,
          .BeatsInBar = 8,
          .Sections = {{"D C D C", {}, {guitar}},
                       {Verse, {{Recorder, Crier}}, {guitar}},
                       {Verse, {{Dulcimer, Crier}}, {guitar, bass, bells}},
                       {Turn, {{Clarinet, Haggling}}, {guitar, bass}},
                       {Verse, {{Recorder, Gossip}}, {guitar, bass, bells}},
                       {Turn, {{Oboe, Haggling}}, {guitar, bass}},
                       {Verse, {{Recorder, Crier}, {Dulcimer, Crier, 0, 0.6}}, {guitar, bass, bells}},
                       {"G C D D", {}, {{Guitar, "0-*-1-*- 0-*-2-*- 0-1-2-3- 0*------"}}}},
          .Loudness = -19,
          .Silence = 90};
}

/// A hymn in C sharp minor.
Piece temple() {
  constexpr auto Verse = "Dm F/C Gm/Bb Dm Bb F Gm/Bb A";
  constexpr auto LastVerse = "Dm F/C Gm/Bb Dm Bb F A7 Dm";
  constexpr auto Chorus = "F C/E Dm Am Bb F/A Gm A";
  constexpr auto Hymn =
      "d5:4 c5:2 d5:2 | f5:4 c5:4 | d5:4 c5:2 bb4:2 | a4:8 | bb4:2 c5:2 d5:4 | c5:4 a4:4 | bb4:2 a4:2 g4:4 | a4:8";
  constexpr auto Amen =
      "d5:4 c5:2 d5:2 | f5:4 c5:4 | d5:4 c5:2 bb4:2 | a4:8 | bb4:2 c5:2 d5:4 | c5:4 a4:4 | a4:4 c#5:2 e5:2 | d5:8";
  constexpr auto Columns =
      "f5:4 g5:2 a5:2 | g5:4 e5:4 | f5:4 e5:2 d5:2 | e5:6 -:2 | d5:4 f5:4 | c5:4 a4:4 | bb4:4 d5:4 | c#5:6 -:2";
  const Figure harp{Harp, "0-1-2-3- 0-2-3---"};
  const Figure strings{Strings, "*-------", 0.4};
  const Figure cello{Cello, "0-------", 0.4};
  // In the last section the single bar of strings repeats beside the four of the harp. Only the
  // harp rings on for eight beats after the final bar, as playVoice adds these to plucked notes
  // alone.
  return {.Name = "Temple",
          .Key = -1,
          .Beat = 0.35,
          .BeatsInBar = 8,
          .Sections = {{"Dm Gm/Bb Dm A", {}, {strings, cello}, 0.95},
                       {Verse, {{Clarinet, Hymn}}, {harp}, 0.8},
                       {LastVerse, {{Cello, Amen, -1, 1.2}}, {harp, strings}},
                       {Chorus, {{Oboe, Columns}}, {harp, cello}, 1.1},
                       {LastVerse, {{Flute, Amen}}, {harp, strings, cello}, 1.15},
                       {"Gm Dm A Dm", {}, {{Harp, "0-1-2-3- 0-2-3--- 0-1-2--- 0*------"}, strings}, 0.85}},
          .Loudness = -17.8,
          .Silence = 75};
}

/// A piece in C minor with seventh chords. The accompaniment imitates drops of rain.
Piece rain() {
  constexpr auto Verse = "Am7 Fmaj7 C G/B Fmaj7 Em7 Dm7 E";
  constexpr auto LastVerse = "Am7 Fmaj7 C G/B Fmaj7 Em7 E7 Am";
  constexpr auto Chorus = "Fmaj7 C/E Dm7 Am Fmaj7 G Bbmaj7 E7";
  constexpr auto Window =
      "e5:6 g5:2 | e5:6 c5:2 | d5:2 e5:2 g5:4 | d5:8 | a4:2 c5:2 e5:4 | d5:4 b4:4 | c5:2 d5:2 f5:2 c5:2 | b4:8";
  constexpr auto Clearing =
      "e5:6 g5:2 | e5:6 c5:2 | d5:2 e5:2 g5:4 | d5:8 | a4:2 c5:2 e5:4 | d5:4 b4:4 | b4:4 d5:2 b4:2 | a4:8";
  constexpr auto Clouds =
      "a5:4 e5:4 | g5:4 e5:4 | f5:4 c5:4 | e5:8 | a5:2 g5:2 e5:4 | d5:4 g5:4 | f5:4 a5:4 | g#5:6 -:2";
  // There is a note on every beat, and each lasts until the end of the bar: the first for eight
  // beats, the last for one. All eight thus overlap at the end.
  const Figure drops{Harp, "01232132 02313213"};
  const Figure guitar{Guitar, "0-2-3-2- 0-1-3-2-"};
  const Figure strings{Strings, "*-------", 0.3};
  // The opening is louder than its 0.75 suggests. Having no tune, it gets 0.75 * 1.6 = 1.2, so
  // drops has 0.55 * 1.2 = 0.66 there and 0.55 under the guitar's Window.
  return {.Name = "Rain",
          .Key = 3,
          .Beat = 0.27,
          .BeatsInBar = 8,
          .Sections = {{"Am7 Fmaj7 Am7 Fmaj7", {}, {drops}, 0.75},
                       {Verse, {{Guitar, Window, 0, 1.5}}, {drops}},
                       {LastVerse, {{Flute, Clearing, -1}}, {drops}, 0.95},
                       {Chorus, {{Clarinet, Clouds, -1}}, {guitar, strings}, 1.22},
                       {Verse, {{Recorder, Window}}, {drops}, 0.9},
                       {LastVerse, {{Guitar, Clearing, 0, 1.5}}, {drops, strings}, 0.95},
                       {"Fmaj7 Em7 Dm7 Am", {}, {{Harp, "01232132 02313213 0-1-2-3- 0*------"}}, 0.75}},
          .Loudness = -18.9,
          .Silence = 85};
}

/// A piece in B dorian. The accompaniment imitates steps.
Piece road() {
  constexpr auto Verse = "Am D Am Em Am D G Am";
  constexpr auto Chorus = "C G/B D Am/C C/E G D/F# Em";
  constexpr auto Walking =
      "a4:2 c5:2 e5:3 d5:1 | f#5:2 e5:1 d5:1 a4:4 | c5:2 d5:1 e5:1 c5:2 a4:2 | b4:6 -:2 |"
      "a4:2 c5:2 e5:3 g5:1 | f#5:2 e5:1 d5:1 f#5:2 a5:2 | g5:2 d5:2 e5:1 d5:1 b4:2 | a4:6 -:2";
  constexpr auto Hills =
      "g5:3 f#5:1 e5:2 c5:2 | d5:3 e5:1 d5:2 b4:2 | a4:2 d5:2 f#5:2 a5:2 | e5:6 -:2 |"
      "g5:3 a5:1 g5:2 e5:2 | d5:2 g5:2 b5:4 | a5:2 f#5:2 d5:2 f#5:2 | e5:4 b4:4";
  // A second tune over the chords of Verse, so a change to them must suit both this and Walking.
  constexpr auto Milestones =
      "e5:4 a4:2 c5:2 | d5:4 a4:2 d5:2 | e5:4 c5:2 e5:2 | g5:6 -:2 |"
      "e5:3 d5:1 c5:2 a4:2 | a5:4 f#5:2 d5:2 | b4:2 d5:2 g5:2 b4:2 | a4:6 -:2";
  const Figure guitar{Guitar, "0-2-1-3- 0-3-1-2-"};
  const Figure steps{Drum, "0---0---", 0.8};
  const Figure bass{Plucked, "0---0---", 0.9};
  const Figure strings{Strings, "*-------", 0.3};
  return {.Name = "Road",
          .Key = 2,
          .Beat = 0.26,
          .BeatsInBar = 8,
          .Sections = {{"Am D Am D", {}, {guitar, steps}},
                       {Verse, {{Clarinet, Walking}}, {guitar, steps}},
                       {Verse, {{Recorder, Walking}}, {guitar, bass, steps}},
                       {Chorus, {{Oboe, Hills}}, {guitar, bass, strings}},
                       {Verse, {{Cello, Milestones, -1, 1.2}}, {guitar, steps}},
                       {Chorus, {{Flute, Hills}}, {guitar, bass, strings}},
                       {Verse, {{Clarinet, Walking}}, {guitar, bass, steps}},
                       {"Am D Am Am", {}, {{Guitar, "0-2-1-3- 0-3-1-2- 0-1-2-3- 0*------"}}}},
          .Loudness = -18.7,
          .Silence = 80};
}

/// A piece in E flat lydian, with five beats to a bar.
Piece stars() {
  constexpr auto Verse = "Fmaj7 G/B Am7 Em7/G Fmaj7 G Em7 Am";
  constexpr auto Chorus = "Dm7 G C Fmaj7 Dm7 Em7 Fmaj7 G";
  constexpr auto First =
      "e5:3 c5:2 | d5:3 b4:2 | c5:2 d5:1 e5:2 | b4:5 | a4:2 c5:1 e5:2 | g5:3 d5:2 | e5:1 d5:1 b4:1 g4:2 | a4:5";
  constexpr auto Bright =
      "f5:3 a5:2 | g5:3 d5:2 | e5:3 g5:2 | e5:5 | c5:2 d5:1 f5:2 | g5:3 e5:2 | a5:2 g5:1 e5:2 | d5:5";
  const Figure guitar{Guitar, "01232 02132 01323 0-2-3"};
  const Figure harp{Harp, "0-2-3 0-13- 0-2-3 0-3--"};
  const Figure strings{Strings, "*----", 0.25};
  // Harp and guitar change places: the harp has the tune in the first two sections with one, and
  // accompanies from the flute's verse on. Section and tune loudness multiply, which gives the
  // guitar 1.35 * 1.5 = 2.025 in Bright.
  return {.Name = "Stars",
          .Key = -2,
          .Beat = 0.43,
          .BeatsInBar = 5,
          .Sections = {{"Fmaj7 G Fmaj7 G", {}, {guitar}, 0.82},
                       {Verse, {{Harp, First, 0, 1.3}}, {guitar}, 0.7},
                       {Chorus, {{Harp, Bright, 0, 1.3}}, {guitar, strings}, 1.1},
                       {Verse, {{Flute, First, 0, 0.8}}, {harp}},
                       {Chorus, {{Guitar, Bright, 0, 1.5}}, {harp, strings}, 1.35},
                       {Verse, {{Guitar, First, 0, 1.5}}, {harp}, 0.9},
                       {"Fmaj7 G Fmaj7 Fmaj7", {}, {{Harp, "0-2-3 0-13- 0-1-2 0*---"}}, 0.8}},
          .Loudness = -15.9,
          .Silence = 90};
}

}  // namespace

// Builds all pieces anew at each call. The functions above are local to this file, so a new piece
// is only heard of outside once it is listed here.
std::vector<Piece> Pieces() {
  return {harbour(), evening(), morning(), vineyard(), voyage(), mountains(),
          market(),  temple(),  rain(),    road(),     stars()};
}

}  // namespace sounds
