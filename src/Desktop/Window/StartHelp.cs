/*
 * Holds the text for --help as one constant, which nothing ties to the code that reads the
 * options. StartOptions.Read takes the arguments in turn: TrySwitchOn knows the options without a
 * value, Set those with one, and a name that neither knows ends in a FormatException pointing to
 * --help. An option added, renamed or given other limits there must therefore be changed here by
 * hand as well. Read has no case for --help and --render-sound, so both have to be dealt with
 * before it is called.
 */
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>What the program prints for --help. <see cref="StartOptions"/> reads the options.</summary>
internal static class StartHelp
{
    /// <summary>
    /// Being const, it can only take in constants such as GameName. A single brace would start
    /// another inserted value, and three quotes in a row would end the text. The indentation of the
    /// closing quotes is cut from each line. Numbers repeated from StartOptions are 0.1 to 100 for
    /// --speed and the 1 second of DefaultPictureTime, which Read fills in only if --picture comes
    /// without --after.
    /// </summary>
    internal const string Text = $"""
        {BuildSettings.GameName}, the game. Without options it starts where a player starts.

        What to open
          --scene NAME            a scene from content/templates/Scenes
          --template PATH         one template, or all of a folder ("" for every one), in the gallery
          --level NUMBER|FILE     a level
          --dump-level NUMBER|FILE  writes everything that is read from a level, and leaves
          --board FILE[:CASE]     a board case as in tests/boards, and what it does
          --creator [FOLDER]      for level makers: all levels open; the editor is --scene GameEditor. Levels lie in the folder, or beside the player's data

        How to run
          --size WIDTHxHEIGHT     window size in pixels; wider than tall is landscape
          --seed NUMBER           the same random numbers every time
          --speed FACTOR          so many times as fast, 0.1 to 100
          --data FOLDER           where settings and progress are kept; the world is another file (--world)
          --content FOLDER        where pictures, templates, sounds and levels lie
          --mute                  no sound
          --developer             opens the panel for those who make the game; F9 closes and opens it
          --world FILE            where friends, rivals and events live; several players share it
          --online SWITCHES       how the network behaves, such as "offline" or "delay 2; fail 3 silent"; "?" lists all

        Play by itself (times are seconds after the start, places are window pixels from the upper left corner)
          --click X,Y@TIME        a click; may be given several times, also as NAME@TIME for an object of the scene
          --drag X1,Y1,X2,Y2@TIME a drag
          --script "COMMANDS"     wait 1; tap btn-play; drag 100,200 300,200 0.4; back; ... (places count from the lower left corner;
                                  of equal names the first one counts, MainContent/btn-play says which); begins after the last click

        Look and leave
          --picture FILE.png      saves what the window shows, then leaves
          --after SECONDS         game time before the picture, or before leaving without one (1); ends with 1 if an error was logged
          --every SECONDS         also a picture every so many seconds until then: FILE-01.png, FILE-02.png ...
          --measure               prints the time to the first picture and what drawing costs

        Sounds
          --log-sounds FILE               writes down what is heard, for tools/SoundCheck
          --render-sound NAME FILE.wav    makes one clip; "all FOLDER" makes every one

        """;
}
