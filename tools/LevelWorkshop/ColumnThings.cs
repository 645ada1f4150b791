using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Puts things onto a board that come down through a whole column. Each method is told how many there should be, and
/// returns false when no column is free.
/// </summary>
internal static class ColumnThings
{
    /// <summary>Pineapples, and below each a slicer at the foot of its column.</summary>
    internal static bool PutPineapples(Draft draft, int count, RoomFinder finder)
    {
        const int wayToSlicer = 4;
        var columns = finder.Columns.Find(Math.Max(2, count));
        foreach (var cells in columns)
        {
            draft.Ids[cells[Math.Max(0, cells.Count - wayToSlicer)]] = LevelId.Pineapple;
            draft.Ids[cells[^1]] = LevelId.FruitSlicer;
        }

        // Swapped aside, a pineapple would fall past its slicer, and hardly ever get up again.
        foreach (var column in columns.Select(cells => cells[0].Column))
            foreach (var beside in (int[])[column - 1, column + 1])
                if (finder.Columns.CellsOf(beside) is [.., var foot] && draft.IsFree(foot))
                    draft.Ids[foot] = LevelId.FruitSlicer;

        if (columns.Count > 0)
            draft.Order(OrderId.Pineapple, () => draft.CountOf(LevelId.Pineapple));
        return columns.Count > 0;
    }

    /// <summary>Ingredients leave at the foot of any column: swaps may take them aside.</summary>
    internal static bool PutIngredients(Draft draft, int count, RoomFinder finder)
    {
        foreach (var cells in finder.Columns.Find(Math.Max(2, count), onlyHeadFree: true))
            draft.Ids[cells[0]] = LevelId.Ingredient;
        var ingredients = draft.CountOf(LevelId.Ingredient);
        if (ingredients == 0)
            return false;
        draft.AskFor(Objective.Ingredients);
        draft.AddElement("Ingredient", ingredients);
        draft.AddElement("IngredientExitCol", string.Join(',', Enumerable.Range(0, draft.Outline.Columns)));
        return true;
    }

    /// <summary>
    /// Jelly monsters move one cell with each move of the player: up in a place with balloons, down in others. They
    /// must not get to their saucers.
    /// </summary>
    internal static bool PutMonsters(Draft draft, int count, RoomFinder finder)
    {
        var isOverBalloons = draft.Place.Kind == PlaceKind.Balloons;
        // Two rise there from below the lid, and more are a mess.
        var starts = isOverBalloons
            ? draft.Place.CellsOf(Place.Room)
            : finder.Columns.Find(Math.Clamp(count, 1, 3), onlyHeadFree: true).ConvertAll(cells => cells[0]);
        foreach (var (i, cell) in starts.Index())
            draft.Ids[cell] = draft.IdInColour(LevelId.JellyMonsters, i % 2);
        return isOverBalloons || draft.CountInAllColours(LevelId.JellyMonsters) > 0;
    }

    /// <summary>
    /// Ice bags want some sweets of their colour for each cell that they sink, and once more for the exit.
    /// </summary>
    internal static bool PutIceBags(Draft draft, int count, RoomFinder finder)
    {
        const int usualSweets = 3,
            sweetsInShaft = 5;
        var isShaft = draft.Place.Kind == PlaceKind.Shafts;
        var bags = finder.Columns.Find(Math.Clamp(count, 2, 4)).ConvertAll(cells => isShaft ? cells[0] : cells[^2]);
        if (bags.Count == 0)
            return false;
        foreach (var (i, bag) in bags.Index())
            draft.Ids[bag] = draft.IdInColour(LevelId.IceBags, i % 2);
        draft.Order(OrderId.IceBag, () => bags.Count);

        // Documents have them row by row.
        bags.Sort((one, next) => (one.Row, one.Column).CompareTo((next.Row, next.Column)));
        draft.AddElement("ColorDiamond", string.Join('@', bags.Select(SweetsOf)));
        draft.AddElement("ColorDiamondExitCol", string.Join(',', bags.Select(bag => bag.Column).Order()));
        return true;

        string SweetsOf(Cell bag)
        {
            var steps = draft.Outline.Cells.Count(cell => cell.Column == bag.Column && cell.Row >= bag.Row);
            return string.Join(',', Enumerable.Repeat(isShaft ? sweetsInShaft : usualSweets, steps));
        }
    }
}
