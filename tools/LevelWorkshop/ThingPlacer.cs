namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Puts the things of a level behind its wall or into its field, one after the other.</summary>
/// <param name="room">What the walls enclose; the field, if that is nothing.</param>
internal sealed class ThingPlacer(Draft draft, List<Cell> room, List<Cell> field, Random random)
{
    /// <summary>What sinks would leave at the foot of the board before anybody has come to it.</summary>
    internal bool StaysBehindWall(Thing thing)
    {
        var isClosedBelow = room.TrueForAll(cell => draft.Outline.Cells.Contains(cell with { Row = cell.Row + 1 }));
        return isClosedBelow || !thing.Sinks;
    }

    /// <param name="count">How many there should be. It may become more or fewer.</param>
    /// <param name="wanted">Large things that have no room behind the wall may come into the field.</param>
    internal Spot Put(Thing thing, int count, Spot wanted) =>
        thing.FindsItsCells ? LetFindCells(thing, count, wanted) : PutOnCells(thing, count, wanted);

    private Spot PutOnCells(Thing thing, int count, Spot wanted)
    {
        var cells = CellsFor(thing, count, wanted);
        if (cells.Count == 0)
            return Spot.None;
        thing.PutOn(draft, cells);
        return wanted;
    }

    private List<Cell> CellsFor(Thing thing, int count, Spot wanted)
    {
        var isPenOfPress = draft.Place.Kind == PlaceKind.Press && thing.Name == "pens";
        if (isPenOfPress)
            return draft.Place.CellsOf(Place.Room);
        if (wanted == Spot.BehindWall)
            return Arrangement.CellsBehindWall(draft, room, count);
        return thing.Name == "flowers"
            ? Arrangement.CellsForBuds(draft, field, count)
            : Arrangement.CellsInField(draft, field, count);
    }

    private Spot LetFindCells(Thing thing, int count, Spot wanted)
    {
        var isLarge = thing.Part == Part.Large;
        if (TryPutAmong(isLarge ? room : field))
            return wanted;
        return isLarge && TryPutAmong(field) ? Spot.Field : Spot.None;

        bool TryPutAmong(List<Cell> cells) => thing.TryPut(draft, count, new RoomFinder(draft, cells, random));
    }
}

/// <summary>Where a thing has found its cells.</summary>
internal enum Spot
{
    None,
    BehindWall,
    Field,
}
