using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when boosts come onto the board. The player has chosen them before the level, or got them for clips. They
/// need plain sweets to stand on: if there are too few, they wait for a later move.
/// </summary>
public sealed class Boosts : PartOfBoard
{
    /// <summary>With fewer plain sweets on the board, boosts wait.</summary>
    private const int SweetsForBoosts = 5;

    /// <summary>Each boost is seen for so long before the next one comes.</summary>
    private const float TimeToSee = 0.5f;

    /// <summary>Some boosts found no place, and are tried again after each move.</summary>
    internal bool AreBoostsPending { get; private set; }

    /// <summary>
    /// The game time from which the next boost may come. Until then, the player looks at the latest one.
    /// </summary>
    private float nextAt;

    private static List<PowerChoice> WantedBoosts =>
        LevelController.Instance!.OfferedBoosts.FindAll(choice => choice.IsWanted);

    // ---- When they come ----

    /// <summary>The specials of the crown, for wins in a row, come first.</summary>
    internal IEnumerator<Wait> PlaceAtLevelStart()
    {
        yield return StartRoutine(Board.Crown.PlacePowersIfPossible());
        if (WantedBoosts.Count == 0)
            yield break;
        if (Grid.CountPlainSweets() < SweetsForBoosts)
            AreBoostsPending = true;
        else
            yield return StartRoutine(PlaceBoosts());
    }

    /// <summary>Places what had to wait, if there is room now.</summary>
    internal IEnumerator<Wait> PlaceAfterMove()
    {
        if (Board.Crown.WaitsForSweets)
            yield return StartRoutine(Board.Crown.PlacePowersIfPossible());

        if (!AreBoostsPending || Grid.CountPlainSweets() < SweetsForBoosts)
            yield break;
        if (!WantedBoosts.Exists(choice => CanPlace(BoostOf(choice.PowerId))))
            yield break;
        AreBoostsPending = false;
        yield return StartRoutine(PlaceBoosts());
    }

    /// <summary>Places what the lesson has held back.</summary>
    internal void PlaceAfterLesson() => Board.StartRoutine(PlaceOnceInputOpens());

    private IEnumerator<Wait> PlaceOnceInputOpens()
    {
        // The lesson may have ended with a swap that is still under way.
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        yield return StartRoutine(Board.Crown.PlacePowersIfPossible());
        if (Object.ActiveInTree && WantedBoosts.Count > 0)
            StartRoutine(PlaceBoosts());
    }

    // ---- One after the other ----

    internal IEnumerator<Wait> PlaceBoosts()
    {
        const float pause = 1,
            pauseWithLesson = 2,
            pauseAfterLast = 0.1f;

        using var hold = Board.Busy.For("boosts");
        yield return Wait.Seconds(Board.LessonCourse.IsInLevel ? pauseWithLesson : pause);
        nextAt = 0;
        foreach (var choice in WantedBoosts)
        {
            var boost = BoostOf(choice.PowerId);
            yield return StartRoutine(PlaceAllOf(choice, boost));
            var mustWait = boost.WaitsForPlace && !CanPlace(boost);
            if (mustWait)
            {
                AreBoostsPending |= choice.IsWanted;
                continue;
            }

            // What could not be placed, such as a rocket without a boss, stays in the stock.
            choice.Unchoose();
            choice.ForgetFree();
        }

        yield return Wait.Seconds(pauseAfterLast);
    }

    /// <summary>Places the boost that the player has chosen, and those of its kind that he has got for clips.</summary>
    private IEnumerator<Wait> PlaceAllOf(PowerChoice choice, Boost boost)
    {
        while (Clock.Now < nextAt)
            yield return Wait.Frame;
        if (choice.IsChosen && CanPlace(boost) && IsInStock(choice))
            yield return StartRoutine(PlaceFromStock(choice));

        // While one is looked at, the place for the next may go: so each frame asks again.
        while (choice.IsFree && CanPlace(boost))
        {
            if (Clock.Now < nextAt)
                yield return Wait.Frame;
            else
                yield return StartRoutine(PlaceFree(choice));
        }
    }

    private static bool IsInStock(PowerChoice choice) => OwnedPowers.CountOf(choice.PowerId) > 0;

    /// <summary>Takes a boost from the player's stock only as it is placed.</summary>
    private IEnumerator<Wait> PlaceFromStock(PowerChoice choice)
    {
        choice.Unchoose();
        OwnedPowers.Use(choice.PowerId);
        yield return StartRoutine(Place(choice.PowerId, isGift: false));
        nextAt = Clock.Now + TimeToSee;
    }

    /// <summary>Places one that the player has got for a clip.</summary>
    private IEnumerator<Wait> PlaceFree(PowerChoice choice)
    {
        choice.TakeFree();
        LevelController.Instance!.WinsWithoutClips.NoteClip();
        yield return StartRoutine(Place(choice.PowerId, isGift: true));
        nextAt = Clock.Now + TimeToSee;
    }

    private IEnumerator<Wait> Place(int id, bool isGift)
    {
        var boost = BoostOf(id);
        if (boost.IsCounted)
            NewestLevelCounts.AddPower(id);
        return boost.Place(Board, isGift);
    }

    private bool CanPlace(Boost boost) => IsUndecided && boost.Fits(Board);

    private static Boost BoostOf(int id) =>
        Power.Of(id)?.Boost ?? throw new ArgumentOutOfRangeException(nameof(id), id, "is no boost");
}
