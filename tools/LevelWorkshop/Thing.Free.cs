using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Makes the things that need no cells, or find their own.</summary>
public sealed partial record Thing
{
    private static Thing Free(string name, double usual, Func<Draft, int, RoomFinder, bool> tryPut) =>
        new(name, usual, tryPut) { Part = Part.Large };

    private static Thing Goal(string name, int usual, int order) =>
        Free(name, usual, (draft, count, _) => Ask(draft, order, count)) with { Part = Part.Goal };

    private static bool Ask(Draft draft, int order, int count)
    {
        draft.Order(order, () => count);
        return true;
    }

    private static bool AskForSweets(Draft draft, int count, int colours)
    {
        const int leastForGoal = 15;
        foreach (var colour in draft.Palette.Take(colours))
            Ask(draft, OrderId.OfSweet(colour), Math.Max(count, leastForGoal));
        return true;
    }

    /// <summary>One wrapper lies ready: waiting for the last one is what would lose the level.</summary>
    private static bool AskForWrappers(Draft draft, int count, RoomFinder finder)
    {
        var field = draft.Place.CellsOf(Place.Field).FindAll(draft.IsFree);
        if (field.Count > 0)
        {
            var lowestInMiddle = field
                .OrderBy(draft.Outline.DistanceFromMiddle)
                .ThenByDescending(cell => cell.Row)
                .First();
            draft.Ids[lowestInMiddle] = LevelId.WrapperL;
        }

        return Ask(draft, OrderId.Wrapper, count);
    }

    /// <summary>Sweets of two colours hit the boss. Whoever beats him has won the level.</summary>
    /// <param name="interval">Moves from one throw of snow to the next; 0 is none.</param>
    private static bool AddBoss(Draft draft, int hits, int interval)
    {
        const int colours = 2;
        draft.IsBossLevel = true;
        draft.AskFor(Objective.BossHealth);
        draft.AddElement("BossAttackInterval2", interval);
        draft.AddElement("bossHealthCount2", hits);
        draft.AddElement(
            "ColorToDisplayForBoss2",
            $"<ColorNoForBoss2>{string.Join(',', draft.Palette.Take(colours).Order())}</ColorNoForBoss2>"
                + "<ColorProbForBoss2>50,50</ColorProbForBoss2>"
        );
        return true;
    }

    // ---- Tools ----

    /// <summary>The first sweet that falls through an arrow in a move becomes special.</summary>
    private static bool PutArrows(Draft draft)
    {
        var isNeck = draft.Place.Kind == PlaceKind.Neck;
        var field = draft.Place.CellsOf(Place.Field);
        if (field.Count == 0)
            return false;
        var lowestRow = field.Max(cell => cell.Row);
        // The neck is the lowest row of its field.
        var row = isNeck ? lowestRow : lowestRow / 2 + 1;
        var cells = field.FindAll(cell => cell.Row == row && draft.IsFree(cell));
        foreach (var cell in isNeck ? cells : Arrangement.Spread(cells, count: 3))
            draft.Ids[cell] = LevelId.PlusArrow;
        return cells.Count > 0;
    }

    /// <summary>Adds a part of the field where every match makes a special, unless the place has one.</summary>
    private static bool AddSpecialArea(Draft draft, RoomFinder finder)
    {
        if (draft.Place.SpecialArea is not null)
            return true;
        (int Height, int Width)[] sizes =
            draft.Place.Kind == PlaceKind.Shelves ? [(7, 5), (6, 5)] : [(4, 5), (3, 7), (3, 5)];
        foreach (var (height, width) in sizes)
            if (finder.FindOpenArea(CellShapes.RectangleShape(height, width)) is { } corner)
            {
                draft.Lines.AddRange(PlaceElements.Of(new SpecialArea(corner, height, width)));
                return true;
            }

        return false;
    }

    /// <summary>The lowest row whose cells are all free moves on by itself, unless the place has belts.</summary>
    private static bool AddBelt(Draft draft, Random random)
    {
        if (draft.Place.Lanes.Count > 0)
            return true;
        const int byMoves = 0;
        var board = draft.Outline;
        for (var row = board.Rows - 1; row > 0; row--)
        {
            var isFree = Enumerable.Range(0, board.Columns).All(column => draft.IsFree(new Cell(row, column)));
            if (!isFree)
                continue;
            var belt = new Lane(IsLift: false, row, IsForward: random.Next(2) == 1, Interval: 2);
            draft.Lines.Add(PlaceElements.OfBelts([belt]));
            draft.AddElement("SwipeMode", byMoves);
            return true;
        }

        return false;
    }

    private static bool LetFrogsIn(Draft draft)
    {
        const int movesFromJumpToJump = 2;
        // Levels call frogs rocks.
        draft.AddElement("RockCounter", movesFromJumpToJump);
        draft.LetIn(FromTopId.Frog, atOnce: 1, interval: 3);
        return true;
    }
}
