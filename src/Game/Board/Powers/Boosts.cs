using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when boosts come onto the board. The player has chosen them before the level, or got them for clips. They
/// need plain sweets to stand on: if there are too few, they wait for a later move.
/// </summary>
public sealed class Boosts : BoardPart
{
    /// <summary>With fewer plain sweets on the board, boosts wait.</summary>
    private const int SweetsForBoosts = 5;

    private BoostPlacer Placing => field ??= Create<BoostPlacer>();

    /// <summary>Some boosts found no place. <see cref="PlaceAfterMove"/> tries them again, and clears this.</summary>
    internal bool HasPendingBoosts { get; private set; }

    private static List<BoostChoice> WantedBoosts =>
        LevelController.Instance!.OfferedBoosts.FindAll(choice => choice.IsWanted);

    private bool HasEnoughSweets => Grid.CountPlainSweets() >= SweetsForBoosts;

    /// <summary>The specials of the crown, for wins in a row, come first.</summary>
    internal IEnumerator<Wait> PlaceAtLevelStart()
    {
        yield return StartRoutine(Board.Crown.PlacePowersIfPossible());
        if (WantedBoosts.Count == 0)
            yield break;
        if (HasEnoughSweets)
            yield return StartRoutine(PlaceBoosts());
        else
            HasPendingBoosts = true;
    }

    /// <summary>Places what had to wait, if there is room now.</summary>
    internal IEnumerator<Wait> PlaceAfterMove()
    {
        if (Board.Crown.WaitsForSweets)
            yield return StartRoutine(Board.Crown.PlacePowersIfPossible());

        if (!HasPendingBoosts || !HasEnoughSweets)
            yield break;
        if (!WantedBoosts.Exists(choice => Placing.IsPossible(BoostOf(choice))))
            yield break;
        HasPendingBoosts = false;
        yield return StartRoutine(PlaceBoosts());
    }

    /// <summary>Places what the lesson has held back.</summary>
    internal void PlaceAfterLesson() => StartRoutine(PlaceOnceInputOpens());

    private IEnumerator<Wait> PlaceOnceInputOpens()
    {
        // The lesson may have ended with a swap that is still under way.
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        yield return StartRoutine(Board.Crown.PlacePowersIfPossible());
        if (Object.ActiveInTree && WantedBoosts.Count > 0)
            StartRoutine(PlaceBoosts());
    }

    /// <summary>Places all boosts that the player wants, as far as there is room for them.</summary>
    internal IEnumerator<Wait> PlaceBoosts()
    {
        const float pause = 1,
            pauseWithLesson = 2,
            pauseAfterLast = 0.1f;

        using var hold = Board.Busy.For("boosts");
        yield return Wait.Seconds(Board.LessonCourse.IsInLevel ? pauseWithLesson : pause);
        Placing.Reset();
        foreach (var choice in WantedBoosts)
        {
            var boost = BoostOf(choice);
            yield return StartRoutine(Placing.PlaceAll(choice, boost));
            var mustWait = boost.WaitsForPlace && !Placing.IsPossible(boost);
            if (mustWait)
            {
                // If all have just been placed, none is wanted any more.
                HasPendingBoosts |= choice.IsWanted;
                continue;
            }

            // What could not be placed, such as a rocket without a boss, stays in the stock.
            choice.Deselect();
            choice.ClearFree();
        }

        yield return Wait.Seconds(pauseAfterLast);
    }

    private static Boost BoostOf(BoostChoice choice) =>
        Power.Of(choice.PowerId)?.Boost ?? throw new ArgumentException($"{choice.PowerId} is no boost");
}
