using System.Globalization;
using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>What was written after the program's name.</summary>
internal sealed class StartOptions
{
    internal const string Help = """
        Pelloria, the game. Without options it starts where a player starts.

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

    private readonly TimedTouches touches = new();

    internal string? Scene { get; private set; }

    internal string? Template { get; private set; }

    internal string? Level { get; private set; }

    /// <summary>A level to be written out instead of shown.</summary>
    internal string? DumpLevel { get; private set; }

    internal string? Board { get; private set; }

    internal (int Width, int Height)? Size { get; private set; }

    internal int? Seed { get; private set; }

    internal float Speed { get; private set; } = 1;

    /// <summary>The folder that was asked for; see <see cref="ProgressFolder"/>.</summary>
    internal string? DataFolder { get; private set; }

    /// <summary>
    /// Where settings and progress are kept. None for a level that is opened by itself: it must not count as reached by
    /// the player.
    /// </summary>
    internal string? ProgressFolder =>
        DataFolder is null && (Level is not null || DumpLevel is not null) ? null : PlayerData;

    /// <summary>Where finished drawings are kept.</summary>
    internal string PictureFolder => Path.Combine(PlayerData, "pictures");

    private string PlayerData => DataFolder ?? (Creator ? PlayerFolder.Editor : PlayerFolder.Default);

    internal bool Mute { get; private set; }

    internal bool Developer { get; private set; }

    internal string? World { get; private set; }

    /// <summary>The program is started to make levels.</summary>
    internal bool Creator { get; private set; }

    internal string? LevelsFolder { get; private set; }

    /// <summary>What is done to the connection.</summary>
    internal string? Online { get; private set; }

    internal string? Script { get; private set; }

    internal string? Picture { get; private set; }

    /// <summary>Seconds between pictures on the way to the last one; 0 for none.</summary>
    internal float Every { get; private set; }

    /// <summary>Game seconds after which the program leaves by itself.</summary>
    internal float? LeaveAfter { get; private set; }

    /// <summary>The program runs and ends by itself: nobody may be there to see, hear or answer anything.</summary>
    internal bool IsUnattended => LeaveAfter is not null;

    internal bool Measure { get; private set; }

    internal string? SoundLog { get; private set; }

    /// <summary>Throws a <see cref="FormatException"/> that says what cannot be understood.</summary>
    internal static StartOptions Read(string[] arguments)
    {
        var options = new StartOptions();
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            if (name == "--creator")
            {
                options.Creator = true;
                if (i + 1 < arguments.Length && !arguments[i + 1].StartsWith('-'))
                    options.LevelsFolder = Folder(arguments[++i]);
            }
            else if (!options.Switch(name))
                options.Set(
                    name,
                    ++i < arguments.Length ? arguments[i] : throw new FormatException($"{name} needs a value")
                );
        }

        if (options.Picture is not null)
            options.LeaveAfter ??= 1;
        return options;
    }

    private bool Switch(string name)
    {
        switch (name)
        {
            case "--mute":
                return Mute = true;
            case "--developer":
                return Developer = true;
            case "--measure":
                return Measure = true;
            default:
                return false;
        }
    }

    private void Set(string name, string value)
    {
        switch (name)
        {
            case "--scene":
                Scene = value;
                break;
            case "--template":
                Template = value;
                break;
            case "--level":
                Level = value;
                break;
            case "--dump-level":
                DumpLevel = value;
                break;
            case "--board":
                Board = value;
                break;
            case "--size":
                var sides = value.Split('x');
                if (sides.Length != 2)
                    throw new FormatException($"{name} is written like 640x1136");
                Size = ((int)Number(name, sides[0], 64, 8192), (int)Number(name, sides[1], 64, 8192));
                break;
            case "--seed":
                Seed = (int)Number(name, value, int.MinValue, int.MaxValue);
                break;
            case "--speed":
                Speed = Number(name, value, 0.1f, 100);
                break;
            case "--data":
                DataFolder = Folder(value);
                break;
            case "--world":
                World = Path.GetFullPath(value);
                break;
            case "--online":
                Online = value;
                new OnlineSwitches().Read(value);
                break;
            case "--content":
                ContentFolder.Root = value;
                break;
            case "--script":
                Script = value;
                break;
            case "--click":
                ReadTouch(name, value, placesPerTouch: 1);
                break;
            case "--drag":
                ReadTouch(name, value, placesPerTouch: 2);
                break;
            case "--picture":
                Picture = NewFile(name, value);
                break;
            case "--every":
                Every = Number(name, value, 0.01f, 1e6f);
                break;
            case "--log-sounds":
                SoundLog = NewFile(name, value);
                break;
            case "--after":
                LeaveAfter = Number(name, value, 0, 1e6f);
                break;
            default:
                throw new FormatException($"There is no option {name}; --help lists them");
        }
    }

    /// <summary>Shells put a slash after the name of a folder: it is still the same one.</summary>
    private static string Folder(string path) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(path));

    /// <summary>Tried at once: it would be a pity to hear only at the end that nothing can be written there.</summary>
    private static string NewFile(string name, string path)
    {
        var file = Path.GetFullPath(path);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file) ?? file);
            var isThere = File.Exists(file);
            File.Open(file, FileMode.OpenOrCreate, FileAccess.Write).Dispose();
            if (!isThere)
                File.Delete(file);
            return file;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new FormatException($"{name} cannot be written: {e.Message}");
        }
    }

    /// <summary>Reads "100,200@2.5", or "btn-play@2.5" for an object of the scene.</summary>
    private void ReadTouch(string name, string value, int placesPerTouch)
    {
        var at = value.LastIndexOf('@');
        var time = at < 0 ? 0 : Number(name, value[(at + 1)..], 0, 1e6f);
        var place = at < 0 ? value : value[..at];
        var parts = place.Split(',');
        if (parts.Length == 2 * placesPerTouch)
            touches.Add(time, $"{parts[0]},{parts[1]}", $"{parts[^2]},{parts[^1]}");
        else if (parts.Length == 1 && placesPerTouch == 1)
            touches.Add(time, place, place);
        else
            throw new FormatException($"{name} cannot be \"{value}\"");
    }

    /// <summary>
    /// What is to be done with the game: first the clicks and drags, then the script. None if there is nothing.
    /// </summary>
    internal string? FullScript()
    {
        List<string> commands = [.. touches.ToCommands()];
        if (Script is not null)
            commands.Add(Script);
        return commands.Count > 0 ? string.Join(';', commands) : null;
    }

    private static float Number(string name, string text, float least, float most) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
        && value >= least
        && value <= most
            ? value
            : throw new FormatException($"{name} cannot be \"{text}\"");
}
