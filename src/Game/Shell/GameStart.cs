using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the program opens first: the very first time level 1, later the map with the window of the newest level, and for
/// those who make levels the one they name.
/// </summary>
public static class GameStart
{
    /// <summary>Set as soon as a level has been started.</summary>
    public const string PlayedKey = "FirstLaunchLevelPlay";

    private const string MainScene = "MainScene";

    /// <summary>The map has not yet been shown in this session.</summary>
    public static bool IsStarting { get; private set; }

    private static bool isLevelWanted;

    public static void Open()
    {
        IsStarting = true;
        Scenes.Load(MainScene);
    }

    /// <summary>Opens one level in the real game.</summary>
    /// <param name="wanted">The number of a level, or a file.</param>
    public static void OpenLevel(string wanted)
    {
        LevelScene.Choose(wanted);
        isLevelWanted = true;
        Open();
    }

    /// <summary>Called by the map when the player's progress has been read.</summary>
    /// <returns>Whether a level has been started; if not, its window is to be opened.</returns>
    public static bool StartLevel()
    {
        IsStarting = false;
        if (!isLevelWanted)
        {
            // Whoever has lost their settings is no new player.
            if (Settings.GetInt(PlayedKey) != 0 || UserProfile.LastUnlokedLevel > 1) return false;
            UserProfile.SetCurrentLevel(1);
        }

        isLevelWanted = false;
        if (LifeController.instance != null) LifeController.instance!.ReduceLife(1);
        BoostScreen.OpenLevel(UserProfile.CurrentLevel, [], []);
        return true;
    }
}
