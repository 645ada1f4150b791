using System.Numerics;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Sticks stand between two cells. Nothing is swapped, falls or slides across them, and they stop blasts along rows and
/// columns. Hits break some of them (<see cref="StickHits"/>).
/// </summary>
public sealed class Sticks : BoardThing
{
    private readonly List<Stick> allSticks = [];

    public IReadOnlyList<Stick> All => allSticks;

    internal void PlaceAll(LevelDocument document)
    {
        const string element = "Stick";
        foreach (var stick in document.Descendants(element))
        {
            var first = LevelChecks.CellAt(element, stick.GetInt("Block1Row"), stick.GetInt("Block1Col"));
            var second = LevelChecks.CellAt(element, stick.GetInt("Block2Row"), stick.GetInt("Block2Col"));
            var isBreakable = stick.GetBool("IsBreakable");
            var hits = isBreakable ? Math.Max(stick.GetInt("Count", 1), 1) : 1;
            Add(new Stick(first, second, isBreakable, LevelController.Instance!.BoardRoot, hits));
        }

        allSticks.ForEach(PlaceStick);
    }

    internal void Add(Stick stick) => allSticks.Add(stick);

    internal void Remove(Stick stick) => allSticks.Remove(stick);

    /// <summary>The level has ended.</summary>
    internal void Clear()
    {
        foreach (var stick in allSticks)
            if (stick.Object != null)
                Destroy(stick.Object);
        allSticks.Clear();
    }

    internal bool CanBreakAt(Cell cell) =>
        allSticks.Exists(stick => stick.IsBreakable && (stick.First == cell || stick.Second == cell));

    /// <summary>Whether a stick keeps these two apart.</summary>
    public static bool AnyBetween(Cell one, Cell other) => Instance!.Sticks.FindStick(one, other) is not null;

    /// <summary>The stick that keeps these two apart; none if nothing does.</summary>
    internal Stick? FindStick(Cell one, Cell other)
    {
        foreach (var stick in allSticks)
            if (stick.IsBetween(one, other))
                return stick;
        return null;
    }

    /// <summary>Whether a stick lies right below the cell, so that nothing falls out of it.</summary>
    internal bool HasStickBelow(Cell cell)
    {
        foreach (var stick in allSticks)
        {
            if (stick.IsVertical)
                continue;
            var upper = stick.First.Row < stick.Second.Row ? stick.First : stick.Second;
            if (upper == cell)
                return true;
        }

        return false;
    }

    /// <summary>Whether sticks keep an object from sliding down to the side, into the next column.</summary>
    /// <param name="source">Where the object is: to the upper left or upper right of the target.</param>
    internal bool IsSlideBlocked(Cell? target, Cell? source)
    {
        if (target is null || source is null)
            return false;
        // Two ways lead around the corner where the four cells meet: over the one above the target, and over the one
        // beside it.
        //
        //   source  above
        //   beside  target
        var above = target.Up;
        var beside = source == target.UpRight ? target.Right : target.Left;
        var (intoAbove, outOfAbove) = (CountSticks(source, above), CountSticks(above, target));
        var sticksBeside = CountSticks(source, beside) + CountSticks(beside, target);
        var sticks = intoAbove + outOfAbove + sticksBeside;

        // A single stick leaves the other way open. So do two that both stand on the way over the cell above. Any other
        // two block the slide, even if both stand on the way over the cell beside.
        var isWayBesideOpen = sticksBeside == 0 && intoAbove == 1 && outOfAbove == 1;
        return sticks >= 2 && !isWayBesideOpen;
    }

    private int CountSticks(Cell? one, Cell? other)
    {
        if (one is null || other is null)
            return 0;
        var count = 0;
        foreach (var stick in allSticks)
            if (stick.IsBetween(one, other))
                count++;
        return count;
    }

    /// <summary>Puts a stick on the edge between its cells.</summary>
    public void PlaceStick(Stick stick)
    {
        if (stick.Object == null)
            return;
        var first = stick.First.Tile.Position;
        var second = stick.Second.Tile.Position;
        stick.Object.Position = ((first + second) / 2) with { Z = 0 };
        if (!stick.IsVertical)
            stick.Object.LocalAngle = 90;
        stick.Object.LocalPosition = stick.Object.LocalPosition with { Z = -6 };
        stick.Object.LocalScale = Vector3.One;
    }
}
