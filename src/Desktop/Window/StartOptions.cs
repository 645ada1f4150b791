using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Desktop;

/// <summary>What was written after the program's name.</summary>
internal sealed class StartOptions
{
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

    /// <summary>What testers do to the connection; see <see cref="OnlineSwitches"/>.</summary>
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
                continue;
            if (name == "--creator")
            {
                options.Creator = true;
                var hasFolder = rest.TryPeek(out var next) && !next.StartsWith('-');
                if (hasFolder)
                    options.LevelsFolder = OptionValue.Folder(rest.Dequeue());
            }
            else if (rest.TryDequeue(out var value))
                options.Set(name, value);
            else
                throw new FormatException($"{name} needs a value");
        }

        if (options.Picture is not null)
            options.LeaveAfter ??= 1;
        return options;
    }

    /// <returns>Whether it is an option without a value.</returns>
    private bool TrySwitchOn(string name)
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
                Size = OptionValue.Size(name, value);
                break;
            case "--seed":
                Seed = (int)OptionValue.Number(name, value, int.MinValue, int.MaxValue);
                break;
            case "--speed":
                Speed = OptionValue.Number(name, value, 0.1f, 100);
                break;
            case "--data":
                DataFolder = OptionValue.Folder(value);
                break;
            case "--world":
                World = Path.GetFullPath(value);
                break;
            case "--online":
                Online = value;
                // Only refuses what cannot be understood: the game reads it again when it is started.
                new OnlineSwitches().Read(value);
                break;
            case "--content":
                ContentFolder.Root = value;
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
                Every = OptionValue.Number(name, value, 0.01f, 1e6f);
                break;
            case "--log-sounds":
                SoundLog = OptionValue.NewFile(name, value);
                break;
            case "--after":
                LeaveAfter = OptionValue.Number(name, value, 0, 1e6f);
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
