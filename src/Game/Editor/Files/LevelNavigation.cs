using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// Leads from the open level to another one, or into the game. Whoever calls this has asked what becomes of unsaved
/// changes.
/// </summary>
internal static class LevelNavigation
{
    /// <summary>Opens the next level, or the one before, in the same form: "13_SP" after "12_SP".</summary>
    /// <param name="step">1 for the next one, -1 for the one before.</param>
    internal static void OpenNeighbour(int step, LevelSession session)
    {
        EditedLevel.SetNameOnly(NeighbourOf(EditedLevel.NameOrNumber, step));
        session.Load();
    }

    private static string NeighbourOf(string name, int step)
    {
        // A name without a number, such as "draft", leads to the neighbours of the current level.
        var number = Math.Max(EditedLevel.NumberIn(name, defaultNumber: UserProfile.CurrentLevel) + step, 0);
        // Of a longer form only the first part stays: "13_THM" after "12_THM_1".
        var form = name.Split('_').ElementAtOrDefault(1);
        return form is null ? Text(number) : $"{Text(number)}_{form}";
    }

    /// <summary>Leaves the editor for the game, which plays the file of the typed name.</summary>
    internal static void Play()
    {
        EditedLevel.ChooseFile(EditedLevel.NameOrNumber);
        GameStart.StartsWithLevel = true;
        Scenes.Load(GameStart.MainScene);
    }
}
