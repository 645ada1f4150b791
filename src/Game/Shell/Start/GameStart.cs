using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the game for the program: from its first picture, or at once in one level or scene that a developer wants to
/// see.
/// </summary>
public static class GameStart
{
    public const string MainScene = "MainScene";

    private const string LoaderScene = "LoaderScene";

    /// <summary>A developer looks at one level or scene only.</summary>
    private static bool isOpenedForDeveloper;

    /// <summary>The game begins without a question about its terms.</summary>
    public static bool SkipsConsent => isOpenedForDeveloper || GameEditor.IsMakingLevels;

    /// <summary>
    /// The game is to begin with the current level and not on the map. <see cref="ControllersLoader"/> reads and clears
    /// this.
    /// </summary>
    public static bool StartsWithLevel { get; set; }

    public static void Open() => Scenes.Load(LoaderScene);

    /// <summary>Opens one level in the real game.</summary>
    /// <param name="wanted">The number of a level, or a file.</param>
    public static void OpenLevel(string wanted)
    {
        LevelScene.Choose(wanted);
        isOpenedForDeveloper = true;
        StartsWithLevel = true;
        Scenes.Load(MainScene);
    }

    /// <summary>Opens one scene alone.</summary>
    public static void OpenScene(string name)
    {
        if (!Templates.Exists(Scenes.Folder + name))
            throw new FormatException($"There is no scene {name}");
        isOpenedForDeveloper = true;
        Scenes.Load(name);
    }
}
