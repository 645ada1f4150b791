using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Looks for a way to lay the sweets anew, so that the player has a move. Nobody loses as long as the board may change
/// by itself: if there is no way, the search lets it do so, and looks again.
/// </summary>
public sealed class ShufflePlanSearch : BoardPart
{
    /// <summary>What the last search has found; null if there is no way.</summary>
    internal ShufflePlan? Plan { get; private set; }

    internal IEnumerator<Wait> Run()
    {
        Plan = ShufflePlan.Make(Grid);
        for (var turn = 0; Plan is null && CanBoardChange(turn); turn++)
        {
            yield return StartRoutine(Board.SnowThaw.ShouldThaw ? Board.SnowThaw.ThawOneLayer() : Board.Conveyors.RunAll());
            // What has fallen may have met the last goal.
            if (IsWon)
                yield break;
            Plan = ShufflePlan.Make(Grid);
        }
    }

    /// <summary>
    /// Snow thaws by itself, and belts bring other sweets. Belts are tried a few times only, so that this ends.
    /// </summary>
    private bool CanBoardChange(int turn)
    {
        const int mostTurnsOfBelts = 5;
        return Board.SnowThaw.ShouldThaw || (Board.Conveyors.IsInLevel && turn < mostTurnsOfBelts);
    }
}
