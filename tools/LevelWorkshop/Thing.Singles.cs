using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Makes the things that stand on single cells.</summary>
public sealed partial record Thing
{
    /// <param name="id">One of <see cref="LevelId"/>; for a thing with colours, its id in colour 1.</param>
    /// <param name="usualCount">How many stand on the board of a level of usual length.</param>
    /// <param name="order">The <see cref="OrderId"/> that asks for them; null if none does.</param>
    /// <param name="colours">How many colours they have on a board; 0 for a thing without colours.</param>
    private static Thing Single(string name, int id, int usualCount, int? order, int colours = 0) =>
        new(name, usualCount, (draft, cells) =>
        {
            PutSingles(draft, cells, id, colours);
            if (order is { } wanted)
                draft.Order(wanted, () => CountFor(wanted, draft, id, hasColours: colours > 0));
        });

    private static void PutSingles(Draft draft, IReadOnlyList<Cell> cells, int id, int colours = 0)
    {
        foreach (var cell in cells)
            draft.Ids[cell] = IdOn(cell, draft, id, colours);
    }

    private static int IdOn(Cell cell, Draft draft, int id, int colours)
    {
        // The wall of each vault is made of locks in one colour, which is that of its keys.
        if (id == LevelId.Locks && draft.Place.Kind == PlaceKind.Vaults)
            return draft.IdInColour(id, colour: draft.Place.WallIndexOf(cell));
        // With several colours, no three in a row get the same one: they would match before the first move.
        if (colours > 0)
            return draft.IdInColour(id, draft.Outline.ChessColour(cell, colours));
        // The ovens of every other row are closed.
        return id == LevelId.OvenOpen && cell.Row % 2 == 1 ? LevelId.OvenClosed : id;
    }

    /// <returns>How many things an order has to ask for, so that it asks for all on the board.</returns>
    private static int CountFor(int order, Draft draft, int id, bool hasColours) =>
        order switch
        {
            // These orders count things with either of two ids.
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

    /// <summary>Drops of water fall in from the top. Three in a row fill a tray a little.</summary>
    private static void PutTrays(Draft draft, IReadOnlyList<Cell> cells)
    {
        CoverCells(draft, cells, CellCode.TrayOrWeb);
        draft.AskFor(Objective.Tray);
        draft.AddElement("FlowerObjectiveCount", cells.Count);
        draft.LetIn(FromTopId.WaterDrop, atOnce: 2, interval: 1);
    }

    // ---- Specials that stand ready ----

    /// <summary>
    /// Specials that may stand on a board from the start. Step is the difference between the ids of one colour and the
    /// next; 0 for a special without colours.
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

    /// <summary>Two specials side by side, which do more together when they are swapped.</summary>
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
    /// Puts pairs of specials on the board as a present. The level doesn't ask for them: now and then they go off by
    /// themselves, and nobody could win any more.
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
