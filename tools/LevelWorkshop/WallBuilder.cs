using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Builds walls of biscuits, boxes or clouds where a place has drawn them: first of what the plan names for the level,
/// then of materials that levels before it have shown.
/// </summary>
/// <param name="isKnown">Whether the road has shown a thing before this level, or shows it here.</param>
/// <param name="onlyThin">Only materials that break with the first hit.</param>
internal sealed class WallBuilder(Draft draft, Func<string, bool> isKnown, bool onlyThin, Random random)
{
    /// <summary>What any wall may be made of. Those with a higher weight come more often.</summary>
    private static readonly (string Name, int Weight, bool IsThin)[] Materials =
    [
        ("biscuits", 6, true),
        ("thickbiscuits", 3, false),
        ("boxes", 3, false),
        ("clouds", 3, true),
        ("fruit", 3, true),
        ("wafers", 1, false),
    ];

    /// <summary>The names of materials that the level has by now.</summary>
    private readonly List<string> used = [];

    /// <param name="planned">What the plan wants the walls to be made of. They are built in this order.</param>
    /// <returns>
    /// What the first wall is made of, in words; "" for a place without walls. null when not all that is planned has
    /// room.
    /// </returns>
    internal string? Build(IEnumerable<Thing> planned)
    {
        Queue<Thing> rest = new(planned);
        for (var mark = Place.FirstWall; mark <= Place.LastWall; mark++)
        {
            var cells = draft.Place.CellsOf(mark);
            if (cells.Count == 0)
                continue;
            if (rest.TryDequeue(out var material))
                BuildWall(cells, material);
            else
                draft.AddExtras(() => BuildWall(cells, ChooseMaterial()));
        }

        if (!rest.All(TryPutBehindWalls))
            return null;
        return used.Count > 0 ? Thing.All[used[0]].Words : "";
    }

    private void BuildWall(List<Cell> wall, Thing material)
    {
        used.Add(material.Name);
        material.PutOn(draft, wall);
        HideSpecials(wall, material);
    }

    private Thing ChooseMaterial()
    {
        var open = Materials
            .Where(material => isKnown(material.Name) && !used.Contains(material.Name))
            .Where(material => material.IsThin || !onlyThin)
            .ToList();
        var number = random.Next(open.Sum(material => material.Weight));
        foreach (var material in open)
        {
            number -= material.Weight;
            if (number < 0)
                return Thing.All[material.Name];
        }

        throw new InvalidOperationException("The road has shown too few materials for three walls");
    }

    /// <summary>Specials may lie in a straight wall: whoever opens it there gets a tool.</summary>
    private void HideSpecials(List<Cell> wall, Thing material)
    {
        var isStraight = wall.TrueForAll(cell => cell.Row == wall[0].Row);
        var hasSweetsInside = material.Name is "biscuits" or "thickbiscuits" or "wafers";
        if (!isStraight || !hasSweetsInside)
            return;
        var isChosen = random.Next(3) == 0;
        if (!isChosen || !isKnown("presents"))
            return;
        foreach (var (i, cell) in Arrangement.Spread(wall, count: 3).Index())
            draft.Ids[cell] = i % 2 == 0 ? LevelId.StripeSide : LevelId.WrapperL;
    }

    /// <summary>
    /// Puts a material for which no wall is left behind the walls, into as many of the lowest rows as it takes.
    /// </summary>
    /// <returns>Whether there is room.</returns>
    private bool TryPutBehindWalls(Thing material)
    {
        List<Cell> fromBelow = [.. FreeCellsFromBelow(Place.Room), .. FreeCellsFromBelow(Place.Core)];
        if (fromBelow.Count == 0)
            return false;
        var highestRow = fromBelow.Take((int)material.Usual).Last().Row;
        material.PutOn(draft, fromBelow.FindAll(cell => cell.Row >= highestRow));
        return true;
    }

    private IEnumerable<Cell> FreeCellsFromBelow(char mark) =>
        draft.Place.CellsOf(mark).Where(draft.IsFree).OrderByDescending(cell => cell.Row);
}
