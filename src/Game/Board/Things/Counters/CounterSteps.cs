using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// <see cref="Counters"/> are pieces with a number, which goes down by one after each move. At 0 they burst: a small
/// one leaves a surprise on its cell, a big one lays <see cref="CounterStones"/> over its own cell and two beside it.
/// </summary>
public sealed class CounterSteps : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForBurst = 500;

    /// <summary>Seconds from the burst of a counter until it leaves something behind.</summary>
    internal const float TimeToSeeBurst = 0.4f;

    /// <summary>
    /// Counters that have come from the top in this move, with a number that the level lists. That does not go down
    /// yet; the usual number does.
    /// </summary>
    [UntilNextMove]
    private readonly List<SceneObject> newCounters = [];

    /// <summary>Counters laugh as they go down, but only in every other move.</summary>
    private bool areLaughing;

    /// <summary>A counter has just come from the top, with a number that the level lists.</summary>
    internal void SkipThisMove(SceneObject counter) => newCounters.Add(counter);

    /// <summary>Every counter goes down by one; those at 0 burst and leave something behind.</summary>
    internal IEnumerator<Wait> CountDown()
    {
        const float timeToSwell = 0.3f,
            untilSurprisesAreThere = TimeToSeeBurst + 0.45f;
        var counting = Board.Counters.CountersOnBoard.FindAll(CountsDown);
        if (counting.Count == 0)
            yield break;
        areLaughing = !areLaughing;
        List<SceneObject> atZero = [];
        foreach (var counter in counting)
        {
            var left = counter.GetNumber(CountPart)!.Value - 1;
            counter.SetNumber(CountPart, left);
            if (left > 0)
                AnimateCount(counter, left);
            else
            {
                atZero.Add(counter);
                SwellBeforeBurst(counter);
            }
        }

        yield return Wait.Seconds(timeToSwell);
        if (atZero.Count == 0)
            yield break;
        atZero.ForEach(Burst);
        yield return Wait.Seconds(untilSurprisesAreThere);
        yield return StartRoutine(LetPiecesFall(finishMove: false));
        Board.Cascade.End();
    }

    /// <summary>The <see cref="newCounters"/>, and counters under a cover, keep their number.</summary>
    private bool CountsDown(SceneObject counter) =>
        counter != null
        && !newCounters.Contains(counter)
        && counter.GetNumber(CountPart) > 0
        && FindCell(counter) is { IsPlayable: true };

    /// <summary>The new number flashes up. At 1 the counter begins to shake.</summary>
    private void AnimateCount(SceneObject counter, int left)
    {
        var look = counter.Find(Counters.FigureName);
        if (left == 1 && look != null)
            look.GetOrAdd<CounterShake>();
        ParticleSpawner.ParticlePool.Spawn("counter_number", position: counter.Require(CountPart).Position);
        if (!areLaughing)
            return;
        TriggerAnimation(counter, Counters.FigureName, "laugh");
        PlaySound(BoardClips.Instance.CounterLaugh, oncePerStep: true);
    }

    /// <summary>The counter bursts while it still grows and trembles.</summary>
    private void SwellBeforeBurst(SceneObject counter)
    {
        const string burst = "create_object";
        const float size = 1.5f,
            untilGrowing = 0.08f,
            timeToGrow = 0.4f,
            timeToTremble = 0.5f;
        counter.RemovePart(CountPart);
        TriggerAnimation(counter, Counters.FigureName, burst);
        AddPoints(PointsForBurst);
        PlaySound(BoardClips.Instance.CounterAngry, oncePerStep: true);
        counter.DoScale(size, timeToGrow).SetDelay(untilGrowing).SetEase(Ease.Linear);
        counter.DoShakePosition(timeToTremble, new Vector3(0.1f, 0, 0), 10, 0);
    }

    private void Burst(SceneObject counter)
    {
        Board.Counters.Unregister(counter);
        if (FindCell(counter) is not { } cell)
            return;

        // The piece forgets both when its cell is cleared.
        var isBig = counter.Find(Counters.BigMark) != null;
        var colour = counter.Colour();
        if (!isBig)
            ParticleSpawner.ParticlePool.Spawn($"counter_{FormatNumber(colour)}_blast", position: counter.Position);
        PlaySound(BoardClips.Instance.CounterBlast, oncePerStep: true);
        counter.RemovePart(Counters.FigureName);
        ClearCell(cell, counter, shrinks: false);
        QueueMatchCheck(cell);

        // On a board that is won, counters leave nothing behind.
        if (IsWon)
            return;
        if (isBig)
            Board.CounterStones.PlaceAround(cell, colour);
        else
            StartRoutine(LeaveSurprise(cell));
    }

    internal IEnumerator<Wait> LeaveSurprise(Cell cell)
    {
        yield return Wait.Seconds(TimeToSeeBurst);
        Board.Surprises.LeaveAfterCounter(cell);
    }
}
