using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads the player to the treasure of a tournament over five or ten levels, on its map, once the last level has been
/// won. The window in which the treasure opens also pays it.
/// </summary>
public sealed class LevelTournamentMapTreasure : Component
{
    /// <summary>The player is in the tournament, and has won its last level. The treasure is still closed.</summary>
    internal static bool IsWaiting => !LevelScreen.IsOrdinaryLevel && LevelTournamentManager.Instance.IsRewardOwed;

    /// <summary>The pin walks to the treasure, which opens.</summary>
    internal IEnumerator<Wait> WalkToTreasure()
    {
        const float pause = 1;
        yield return Wait.Seconds(pause);
        yield return StartRoutine(Object.Require<LevelTournamentPoints>().PayOut());
        yield return Wait.Seconds(pause);

        var pin = MapController.Instance!.PlayerPin;
        var lastLevel = LevelTournamentManager.Instance.CurrentTournament.TotalLevels;
        if (pin != null)
            yield return pin.StartRoutine(pin.InTournament.WalkToTreasure(lastLevel));

        // If the game was closed before the treasure, the player comes here from the road, where a window may be open.
        while (!MapController.IsMapOnTop)
            yield return Wait.Frame;
        // Another return to the map may have opened the treasure first.
        if (IsWaiting)
            Open();
    }

    private static void Open()
    {
        const float inputPause = 0.5f;
        InputController.Instance.DisableInputFor(inputPause);
        var hasFive = LevelTournamentManager.Instance.CurrentTournament.HasFiveLevels;
        ScreenStack.Instance.OpenScreen(hasFive ? "LevelTournament_5_Complete" : "LevelTournament_10_Complete");
    }
}
