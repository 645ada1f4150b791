using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Honeycombs cover several cells and never move. Each sweet of their colour that is cleared anywhere flies into one of
/// them. With the last one the comb breaks and frees its cells.
/// </summary>
public sealed class Honeycombs : BoardThing
{
    private HoneycombFlights HoneycombFlights => field ??= Create<HoneycombFlights>();

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForComb = 1000;

    /// <summary>Seconds for which a full comb shakes before it breaks.</summary>
    private const float ShakeTime = 0.5f;

    public readonly List<Honeycomb> HoneycombsOnBoard = [];

    /// <summary>Combs that need no more sweets. They break with the next fall.</summary>
    private readonly List<Honeycomb> fullHoneycombs = [];

    private readonly OrderTally collectedHoneycombs = new();

    /// <summary>
    /// A sweet is cleared. The comb of its colour that needs the fewest gets it; it counts for one, whatever its badge
    /// says.
    /// </summary>
    internal void Feed(SceneObject sweet)
    {
        var honeycomb = HoneycombsOnBoard
            .Where(comb => comb.Colour == sweet.Colour() && comb.WaitsForSweets)
            .MinBy(comb => comb.SweetsLeft);
        if (honeycomb is null)
            return;
        CountSweetFor(honeycomb);
        HoneycombFlights.Send(sweet, honeycomb);
    }

    private void CountSweetFor(Honeycomb honeycomb)
    {
        honeycomb.CountSweet();
        if (honeycomb.SweetsLeft < 1)
            fullHoneycombs.AddOnce(honeycomb);
    }

    /// <summary>A power has struck a comb: it needs one sweet less.</summary>
    internal void ReduceNeed(Cell cell)
    {
        var honeycomb = HoneycombsOnBoard.Find(one => one.Cells.Contains(cell));
        var number = honeycomb?.ShownNumber;
        if (honeycomb is null || number == null)
            return;
        PlaySound(BoardClips.Instance.HoneycombCount);
        HoneycombFlights.SqueezeComb(number);
        CountSweetFor(honeycomb);
        number.Require<TextView>().Text = FormatNumber(Math.Max(honeycomb.SweetsLeft, 0));
    }

    /// <summary>In each step of the cascade: combs without a number take no more sweets, and break next.</summary>
    internal void QueueReady() =>
        ReadyThings.Add(HoneycombsOnBoard, fullHoneycombs, comb => comb.Figure != null && comb.ShownNumber == null);

    /// <summary>Full combs break, one after the other. Then all of their cells are hit.</summary>
    internal IEnumerator<Wait> Collect()
    {
        const float untilShaking = 0.1f;
        if (fullHoneycombs.Count == 0)
            yield break;
        List<Cell> freed = [];
        foreach (var honeycomb in ReadyThings.Take(fullHoneycombs))
        {
            yield return StartRoutine(WaitForLastSweet(honeycomb));
            SpawnEffectOver(honeycomb.Cells[0], "objective_complete", 5);
            yield return Wait.Seconds(untilShaking);
            ShowShaking(honeycomb);
            yield return Wait.Seconds(ShakeTime);
            if (HoneycombsOnBoard.Remove(honeycomb))
                freed.AddRange(Break(honeycomb));
        }

        if (freed.Count > 0)
        {
            HitAndQueue(freed);
            yield return StartRoutine(ClearQueuedCells());
        }
    }

    private void ShowShaking(Honeycomb honeycomb)
    {
        var figure = honeycomb.Figure;
        if (figure != null)
        {
            figure.RemovePart(Honeycomb.Badge);
            figure.DoShakePosition(ShakeTime, new Vector3(0.3f, 0, 0), 50);
        }

        PlaySound(BoardClips.Instance.HoneycombDestroy);
    }

    /// <summary>
    /// Waits until all sweets have landed, and the number on the comb is 0. A sweet that got lost on its way must not
    /// hold the board for good.
    /// </summary>
    private static IEnumerator<Wait> WaitForLastSweet(Honeycomb honeycomb)
    {
        const float longestWait = 3;
        var end = Clock.GameTime + longestWait;
        while (Clock.GameTime < end && ShowsMoreThanZero(honeycomb))
            yield return Wait.Frame;
    }

    private static bool ShowsMoreThanZero(Honeycomb honeycomb)
    {
        var number = honeycomb.ShownNumber;
        return number != null && number.Require<TextView>().Text.ToIntOrDefault(0) > 0;
    }

    /// <returns>The cells that are free now.</returns>
    private List<Cell> Break(Honeycomb honeycomb)
    {
        collectedHoneycombs.Count++;
        AddPoints(PointsForComb);
        var figure = honeycomb.Figure;
        if (figure != null)
            foreach (var part in figure.Children)
                part.SetActive(false);

        foreach (var cell in honeycomb.Cells)
        {
            SpawnEffectOver(cell, "shaped_honey_break_" + FormatNumber(honeycomb.Colour), 6);
            ClearCell(cell, cell.Piece, shrinks: false);
        }

        return honeycomb.Cells;
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(NeverFalls | BlocksIceBags | BlocksCandyBags | BlocksFrogs | BlocksJellyMonsters)
    {
        Orders = [new(OrderId.Honeycomb, "shapedHcObj", board => board.Honeycombs.collectedHoneycombs)],
    };
}
