using Pelloria.Engine;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Opens and closes the games of devices that several players share, and knows who plays on each. A game may stay open
/// while another device is played on.
/// </summary>
/// <param name="seed">The same seed gives the same history.</param>
/// <param name="otherVersion">
/// The folder of another version's build, which about one session in three is played with; null for none.
/// </param>
public abstract class SharedDevices(int seed, string? otherVersion) : RandomHistory(seed)
{
    /// <summary>In frames.</summary>
    protected const int Second = 60;

    /// <summary>
    /// By device and version. They are kept for later histories, as loading the game anew takes long.
    /// </summary>
    private static readonly Dictionary<string, GameContext> Contexts = [];

    /// <summary>By device. Each is an <see cref="OpenGame"/>, but of a type that this assembly does not know.</summary>
    private readonly Dictionary<string, dynamic> openGames = [];

    /// <summary>By device: who plays there, or played when its game was last open.</summary>
    private readonly Dictionary<string, SharingPlayer> playersOfDevices = [];

    /// <summary>The game has lost its settings. It shows a guest until it finds out who plays.</summary>
    private bool isPlayerUnknown;

    /// <summary>
    /// Devices that are played on again and again. Others are opened once, to make accounts or to look at the end.
    /// </summary>
    protected List<string> DeviceNames { get; } = ["a", "b"];

    protected bool HasOtherVersion => otherVersion is not null;

    /// <summary>The <see cref="OpenGame"/> that is played on.</summary>
    protected dynamic Game => openGames[Device];

    protected SharingPlayer CurrentPlayer => playersOfDevices[Device];

    /// <summary>All who have accounts.</summary>
    protected abstract IReadOnlyList<SharingPlayer> Players { get; }

    protected void RunFrames(int count) => Game.Frames(count);

    /// <summary>Goes on with another device, whose game may still be open.</summary>
    protected void Open(string name)
    {
        if (openGames.TryGetValue(Device, out var gameBefore))
            NextStart = ((DateTime)gameBefore.Now).AddHours(1);
        Device = name;
        if (openGames.TryGetValue(name, out var openGame))
        {
            Story.Add($"-- device {name}, which was open");
            openGame.GoOn(NextStart);
            return;
        }

        var isOtherVersion = HasOtherVersion && Chance.Next(3) == 0;
        Story.Add($"-- device {name}{(isOtherVersion ? " with the other version" : "")}");
        var context = FindContext(isOtherVersion ? otherVersion! : AppContext.BaseDirectory);
        openGames[name] = context.Open(
            DeviceFolder,
            WorldFile,
            NextStart,
            Chance.Next(),
            (Action<string>)OnPlayerChanged
        );
    }

    /// <summary>Games that are open at the same time need contexts of their own.</summary>
    private GameContext FindContext(string build)
    {
        // A device that is opened only once is never open beside others, so it can use the context of any.
        var key = $"{(DeviceNames.Contains(Device) ? Device : DeviceNames[0])} {build}";
        if (!Contexts.TryGetValue(key, out var context))
            Contexts[key] = context = new GameContext(build);
        return context;
    }

    protected void CloseGame() => CloseGame(Device);

    protected override void CloseAllGames()
    {
        foreach (var name in openGames.Keys.ToArray())
            CloseGame(name);
    }

    private void CloseGame(string name)
    {
        if (!openGames.Remove(name, out var game))
            return;
        NextStart = ((DateTime)game.Now).AddHours(1);
        game.Dispose();
    }

    /// <summary>Opens a device whose settings are gone, and waits until its game knows again who plays.</summary>
    protected void OpenWithoutSettings()
    {
        isPlayerUnknown = true;
        Open(Device);
        RunFrames(10 * Second);
        isPlayerUnknown = false;
    }

    /// <summary>Adds a device that holds the same as this one.</summary>
    protected void AddCopy(string name)
    {
        DeviceNames.Add(name);
        playersOfDevices[name] = CurrentPlayer;
    }

    /// <summary>Called by the open game when somebody else plays there than before.</summary>
    private void OnPlayerChanged(string name)
    {
        var before = playersOfDevices.GetValueOrDefault(Device);
        if (before?.Name == name || (isPlayerUnknown && name == OpenGame.Guest))
            return;
        var next = Players.FirstOrDefault(player => player.Name == name) ?? new SharingPlayer(name);
        if (before is not null && !Players.Contains(before))
            before.Successor = next;
        Story.Add($"{next.Name} plays");
        playersOfDevices[Device] = next;
    }
}
