using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the game for the program: from its first picture, or at once in one level or scene that a developer wants to
/// see.
/// </summary>
public static class GameStart
{
    /// <summary>Settings key of a <see cref="Step"/>, for editions of the game that begin with a menu.</summary>
    public const string StepKey = "FirstLaunchLevelPlay";

    public const string MainScene = "MainScene";

    private const string LoaderScene = "LoaderScene";

    /// <summary>Where the player has come to last. Settings store these numbers.</summary>
    public enum Step
    {
        FirstLevelFromMenu = 0,
        MapFromMenu = 1,
        Level = 2,
    }

    private static bool skipsConsent;

    /// <summary>The terms need not be agreed to: somebody looks at one thing only, or makes levels.</summary>
    public static bool SkipsConsent => skipsConsent || GameEditor.IsMakingLevels;

    /// <summary>
    /// The game is to begin with the current level and not on the map. <see cref="ControllersLoader"/> reads and clears
    /// this.
    /// </summary>
    public static bool IsLevelWanted { get; set; }

    internal static void NoteStep(Step step) => Settings.SetInt(StepKey, (int)step);

    public static void Open() => Scenes.Load(LoaderScene);

    /// <summary>Opens one level in the real game.</summary>
    /// <param name="wanted">The number of a level, or a file.</param>
    public static void OpenLevel(string wanted)
    {
        LevelScene.Choose(wanted);
        skipsConsent = IsLevelWanted = true;
        Scenes.Load(MainScene);
    }

    /// <summary>Opens one scene alone.</summary>
    public static void OpenScene(string name)
    {
        if (!Templates.Exists(Scenes.Folder + name))
            throw new FormatException($"There is no scene {name}");
        skipsConsent = true;
        Scenes.Load(name);
    }
}
