using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the program opens first: the loader, which leads to the map, or for those who make levels the one they name.</summary>
public static class GameStart
{
    /// <summary>Set as soon as a level has been started.</summary>
    public const string PlayedKey = "FirstLaunchLevelPlay";

    public const string MainScene = "MainScene";

    private const string LoaderScene = "LoaderScene";

    private static bool skipsConsent;

    /// <summary>Somebody looks at one thing only, or makes levels: the terms need not be agreed to.</summary>
    public static bool SkipsConsent => skipsConsent || GameEditor.IsMakingLevels;

    /// <summary>The game is to begin with the current level.</summary>
    public static bool IsLevelWanted { get; set; }

    public static void Open() => Scenes.Load(LoaderScene);

    /// <summary>Opens one level in the real game.</summary>
    /// <param name="wanted">The number of a level, or a file.</param>
    public static void OpenLevel(string wanted)
    {
        LevelScene.Choose(wanted);
        skipsConsent = IsLevelWanted = true;
        Scenes.Load(MainScene);
    }

    public static void OpenScene(string name)
    {
        if (!Templates.Exists(Scenes.Folder + name)) throw new FormatException($"There is no scene {name}");
        skipsConsent = true;
        Scenes.Load(name);
    }
}
