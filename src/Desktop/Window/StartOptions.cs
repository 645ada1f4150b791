using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>What was written after the program's name.</summary>
internal sealed class StartOptions
{
    /// <summary>The only option that may have a value or none.</summary>
    private const string MakeLevels = "--creator";

    /// <summary>
    /// Game seconds after which a picture is taken, unless "--after" says otherwise. <see cref="StartHelp"/> has them,
    /// too.
    /// </summary>
    private const float DefaultPictureTime = 1;

    private readonly TimedTouches touches = new();

    // ---- What is shown: at most one of these, or else the whole game ----

    internal string? Scene { get; private set; }

    internal string? Template { get; private set; }

    internal string? Level { get; private set; }

    /// <summary>A file with board cases, and which of them if it is not the first: "FILE:CASE".</summary>
    internal string? Board { get; private set; }

    /// <summary>A level to be written out instead of shown.</summary>
    internal string? DumpLevel { get; private set; }

    // ---- For whom ----

    internal bool Developer { get; private set; }

    /// <summary>The program is started to make levels.</summary>
    internal bool Creator { get; private set; }

    /// <summary>Where level makers have their levels.</summary>
    internal string? LevelsFolder { get; private set; }

    // ---- Folders and files ----

    /// <summary>The folder that was asked for; see <see cref="ProgressFolder"/>.</summary>
    internal string? DataFolder { get; private set; }

    /// <summary>
    /// Where settings and progress are kept. None for a level that is opened by itself, without --data: it must not
    /// count as reached by the player.
    /// </summary>
    internal string? ProgressFolder =>
        DataFolder is null && (Level is not null || DumpLevel is not null) ? null : PlayerData;

    /// <summary>Where finished drawings are kept.</summary>
    internal string PictureFolder => Path.Combine(PlayerData, "pictures");

    private string PlayerData => DataFolder ?? (Creator ? PlayerFolder.Editor : PlayerFolder.Default);

    /// <summary>Pictures, levels and all else that the game is made of; null for its own.</summary>
    internal string? ContentFolder { get; private set; }

    /// <summary>The file in which other players and their progress are kept.</summary>
    internal string? WorldFile { get; private set; }

    /// <summary>What testers do to the connection; see <see cref="OnlineSwitches"/>.</summary>
    internal string? Online { get; private set; }

    // ---- How it runs ----

    internal (int Width, int Height)? Size { get; private set; }

    internal int? Seed { get; private set; }

    internal float Speed { get; private set; } = 1;

    internal bool Mute { get; private set; }

    internal string? SoundLog { get; private set; }

    /// <summary>Prints how long the start and the drawing take.</summary>
    internal bool Measure { get; private set; }

    // ---- A run by itself, which ends with a picture ----

    internal string? Script { get; private set; }

    /// <summary>The file for the picture.</summary>
    internal string? Picture { get; private set; }

    /// <summary>Seconds between further pictures on the way to the last one; 0 for none.</summary>
    internal float Every { get; private set; }

    /// <summary>Game seconds after which the program leaves by itself.</summary>
    internal float? LeaveAfter { get; private set; }

    /// <summary>The program runs and ends by itself: perhaps nobody is there to see, hear or answer anything.</summary>
    internal bool IsUnattended => LeaveAfter is not null;

    // ---- Reading ----

    /// <summary>
    /// Reads what <see cref="StartHelp"/> describes. Throws a <see cref="FormatException"/> that says what cannot be
    /// understood.
    /// </summary>
    internal static StartOptions Read(string[] arguments)
    {
        var options = new StartOptions();
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out var name))
        {
            if (options.TrySwitchOn(name))
            {
                var hasLevelsFolder = name == MakeLevels && rest.TryPeek(out var next) && !next.StartsWith('-');
                if (hasLevelsFolder)
                    options.LevelsFolder = OptionValue.Folder(name, rest.Dequeue());
            }
            else if (rest.TryDequeue(out var value))
                options.Set(name, value);
            else
                throw new FormatException($"{name} needs a value");
        }

        // The picture is taken when the run ends, so it has to end.
        if (options.Picture is not null)
            options.LeaveAfter ??= DefaultPictureTime;
        return options;
    }

    /// <returns>Whether it is an option that needs no value.</returns>
    private bool TrySwitchOn(string name)
    {
        switch (name)
        {
            case "--mute":
                Mute = true;
                return true;
            case "--developer":
                Developer = true;
                return true;
            case "--measure":
                Measure = true;
                return true;
            case MakeLevels:
                Creator = true;
                return true;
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
                Size = OptionValue.ParseSize(name, value);
                break;
            case "--seed":
                Seed = OptionValue.ParseWholeNumber(name, value, int.MinValue, int.MaxValue);
                break;
            case "--speed":
                // StartHelp names both limits.
                Speed = OptionValue.ParseNumber(name, value, 0.1f, 100);
                break;
            case "--data":
                DataFolder = OptionValue.Folder(name, value);
                break;
            case "--world":
                WorldFile = OptionValue.FullPath(name, value);
                break;
            case "--online":
                Online = value;
                // Read here only to refuse a mistyped option. GameRun hands it to the game, which reads it again.
                new OnlineSwitches().Read(value);
                break;
            case "--content":
                ContentFolder = OptionValue.Folder(name, value);
                break;
            case "--script":
                Script = value;
                break;
            case "--click":
                touches.AddClick(name, value);
                break;
            case "--drag":
                touches.AddDrag(name, value);
                break;
            case "--picture":
                Picture = OptionValue.NewFile(name, value);
                break;
            case "--every":
                Every = OptionValue.ParseNumber(name, value, 0.01f, 1e6f);
                break;
            case "--log-sounds":
                SoundLog = OptionValue.NewFile(name, value);
                break;
            case "--after":
                LeaveAfter = OptionValue.ParseNumber(name, value, 0, 1e6f);
                break;
            default:
                throw new FormatException($"There is no option {name}; --help lists them");
        }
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
}
