using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Builds a level without playing it. Tests and the program's command line list what was read. The level editor finds
/// out whether the game can open what it has written.
/// </summary>
public static class LevelTrial
{
    /// <summary>If the level is faulty, the last line of a <see cref="Dump"/> begins with this.</summary>
    private const string FaultMark = "FAULT ";

    /// <summary>Builds a level and lists everything that was read, see <see cref="LevelDump"/>.</summary>
    public static string Dump(string wanted)
    {
        LevelScene.Choose(wanted);
        var view = LevelScene.SpawnView();
        var fault = LevelScene.Build();
        var dump = WriteDifficulty(view, UserProfile.CurrentLevel) + LevelDump.Write();
        return fault is null ? dump : dump + FaultMark + fault + "\n";
    }

    /// <summary>Whether a <see cref="Dump"/> ends with a fault.</summary>
    public static bool HasFault(string dump) => dump.Contains("\n" + FaultMark, StringComparison.Ordinal);

    /// <summary>
    /// Builds a level, and removes it at once. Only for the level editor: the level counts as started, which costs
    /// players a life.
    /// </summary>
    /// <returns>Why the game cannot open it; null if it can.</returns>
    public static string? FindFault(string name, string document)
    {
        var documentBefore = LevelSource.OverrideDocument;
        var hadProfile = UserProfile.Instance != null;
        var wasInputEnabled = InputController.IsInputEnabled;
        LevelSource.OverrideDocument = (name, document);
        var view = LevelScene.SpawnView();
        try
        {
            return LevelScene.Build();
        }
        finally
        {
            EngineObject.Destroy(view);
            // The level has made a profile if there was none.
            if (!hadProfile && UserProfile.Instance != null)
                EngineObject.Destroy(UserProfile.Instance.Object);
            LevelSource.OverrideDocument = documentBefore;
            // The screen of a level shuts the input until the board is there.
            if (wasInputEnabled)
                InputController.Instance.EnableInput();
        }
    }

    /// <summary>The first line of a dump: how hard the level is meant to be.</summary>
    private static string WriteDifficulty(SceneObject view, int level) =>
        string.Create(
            CultureInfo.InvariantCulture,
            $"level {level}: {view.Add<DifficultyLookup>().GetLevelDifficulty(level)}\n"
        );
}
