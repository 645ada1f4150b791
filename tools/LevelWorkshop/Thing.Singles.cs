using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Makes the things that stand on single cells.</summary>
public sealed partial record Thing
{
    /// <param name="id">Of <see cref="LevelId"/>; of colour 1, if it has colours.</param>
    /// <param name="order">null if no order asks for it.</param>
    /// <param name="colours">In how many it stands on a board; 0 for a thing without colours.</param>
    private static Thing Single(string name, int id, int usual, int? order, int colours = 0) =>
        new(name, usual, (draft, cells) =>
        {
            PutSingles(draft, cells, id, colours);
            if (order is { } asked)
                draft.Order(asked, () => CountFor(asked, draft, id, hasColours: colours > 0));
        });

    private static void PutSingles(Draft draft, IReadOnlyList<Cell> cells, int id, int colours = 0)
    {
        foreach (var cell in cells)
            draft.Ids[cell] = IdOn(cell, draft, id, colours);
    }

    private static int IdOn(Cell cell, Draft draft, int id, int colours)
    {
        // Each vault has a key of its own.
        if (id == LevelId.Locks && draft.Place.Kind == PlaceKind.Vaults)
            return draft.IdInColour(id, draft.Place.MarkOf(cell) - Place.FirstWall);
        // Neighbours differ, or some would match before the first move.
        if (colours > 0)
            return draft.IdInColour(id, draft.Outline.ChessColour(cell, colours));
        // The ovens of every other row are closed.
        return id == LevelId.OvenOpen && cell.Row % 2 == 1 ? LevelId.OvenClosed : id;
    }

    private static int CountFor(int order, Draft draft, int id, bool hasColours) =>
        order switch
        {
            // These orders take two ids.
            OrderId.Oven => draft.CountOf(LevelId.OvenOpen) + draft.CountOf(LevelId.OvenClosed),
            OrderId.Licorice => draft.CountOf(LevelId.Licorice) + draft.CountOf(LevelId.DoubleLicorice),
            _ when hasColours => draft.CountInAllColours(id),
            _ => draft.CountOf(id),
        };

    private static void PutBuds(Draft draft, IReadOnlyList<Cell> cells)
    {
        const int budsForTwoDolls = 8;
        PutSingles(draft, cells, LevelId.Flower);
        draft.AskFor(Objective.Flowers);
        draft.AddElement("spObjCount", cells.Count >= budsForTwoDolls ? 2 : 1);
    }

    /// <summary>Drops come from the top; three in a row fill a tray a little.</summary>
    private static void PutTrays(Draft draft, IReadOnlyList<Cell> cells)
    {
        Cover(draft, cells, CellCode.TrayOrWeb);
        draft.AskFor(Objective.Tray);
        draft.AddElement("FlowerObjectiveCount", cells.Count);
        draft.LetIn(FromTopId.WaterDrop, atOnce: 2, interval: 1);
    }

    // ---- Specials that stand ready ----

    /// <summary>
    /// What may stand on a board from the start. A step leads from one colour to the next; 0 without colours.
    /// </summary>
    private static readonly (int Id, int Step)[] ReadySpecials =
    [
        (LevelId.ColourBomb, 0),
        (LevelId.StripeUp, 0),
        (LevelId.WrapperL, 0),
        (LevelId.WrapperT, 0),
        (LevelId.WrapperPlus, 0),
        (LevelId.RocketSquare, 0),
        (LevelId.WrapperPluses, 1),
        (LevelId.ColouredSpecials, 3),
        (LevelId.ColouredSpecials + 1, 3),
        (LevelId.ColouredSpecials + 2, 3),
        (LevelId.RocketSquares, 1),
    ];

    /// <summary>Two specials that are worth a swap.</summary>
    private static readonly (int One, int Other)[] ReadyPairs =
    [
        (LevelId.StripeSide, LevelId.WrapperL),
        (LevelId.StripeUp, LevelId.ColourBomb),
        (LevelId.WrapperL, LevelId.WrapperT),
        (LevelId.WrapperL, LevelId.ColourBomb),
        (LevelId.ColourBomb, LevelId.ColourBomb),
    ];

    private static void PutReadySpecials(Draft draft, IReadOnlyList<Cell> cells)
    {
        var (id, step) = ReadySpecials[draft.Number % ReadySpecials.Length];
        foreach (var cell in cells)
        {
            var colour = draft.Palette[draft.Outline.ChessColour(cell, colours: 2)];
            draft.Ids[cell] = id + step * (colour - 1);
        }
    }

    /// <summary>
    /// A present. Nobody asks for them: now and then both pairs go off by themselves, and the level would be lost.
    /// </summary>
    private static bool PutReadyPairs(Draft draft, int count, RoomFinder finder)
    {
        var (one, other) = ReadyPairs[draft.Number % ReadyPairs.Length];
        var twoAcross = CellShapes.RectangleShape(rows: 1, columns: 2);
        if (finder.TakeNext(twoAcross, isPair: true) is not { } corners)
            return false;
        foreach (var corner in corners)
        {
            draft.Ids[corner] = one;
            draft.Ids[corner with { Column = corner.Column + 1 }] = other;
        }

        return true;
    }
}
