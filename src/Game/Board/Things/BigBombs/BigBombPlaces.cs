using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Reads from the level where its <see cref="BigBombs"/> lie, which cover several cells, and lays them there.
/// </summary>
public sealed class BigBombPlaces : BoardThing
{
    /// <summary>What the level says of a bomb besides its place.</summary>
    /// <param name="Shape">Its size: 1 for a bomb that is two cells wide, 2 for one of three.</param>
    /// <param name="TargetColumns">Where its small bombs fall, such as "2,3"; "-1" is anywhere.</param>
    internal sealed record BigBombDefinition(int Shape, string TargetColumns)
    {
        internal bool IsSmall => Shape == 1;
    }

    /// <summary>In the order of <see cref="BigBombFootprints"/>.</summary>
    private List<BigBombDefinition> bigBombsOfLevel = [];

    /// <summary>The cells that bombs will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BigBombFootprints { get; private set; } = new();

    internal void Read(LevelDocument document)
    {
        // Levels write the row of a cell as X, and its column as Y.
        const string element = "BigBombBlockX";
        var rows = document.GetInts(element, []);
        var columns = document.GetInts("BigBombBlockY", []);
        var shapes = document.GetInts("BigBombShape", []);
        LevelChecks.RequireOneEach(element, rows, shapes);
        BigBombFootprints = FootprintReader.Find(element, rows, columns, i => CellShapes.Square(shapes[i]));

        var targetColumns = document.GetTexts("BigBombColumn", [], separator: ';');
        LevelChecks.RequireOneEach(element, rows, targetColumns);
        bigBombsOfLevel = [.. shapes.Zip(targetColumns, (shape, targets) => new BigBombDefinition(shape, targets))];
    }

    internal void PlaceAll()
    {
        foreach (var (cells, bomb) in BigBombFootprints.With(bigBombsOfLevel))
            Place(cells, bomb);
    }

    internal void Place(List<Cell> cells, BigBombDefinition written)
    {
        var bomb = new BigBomb(cells)
        {
            SmallBombs = written.IsSmall ? BigBomb.SmallBombsOfSmall : BigBomb.SmallBombsOfLarge,
            TargetColumns = ParseColumns(written.TargetColumns),
        };
        Board.BigBombs.Add(bomb);
        LoadSoundSet(BigBombs.Sounds);
        SpawnLargeThing(
            written.IsSmall ? "bigBomb2x2" : "bigBomb3x3",
            BigBombs.FigureName,
            bomb.FirstCell,
            CellShapes.Square(written.Shape)
        );
        bomb.FirstCell.Tile.AddHiddenNumber(HealthPart, BigBombs.FullHealth);
    }

    /// <returns>None for anywhere.</returns>
    private static HashSet<int> ParseColumns(string text)
    {
        const int anyColumn = -1;
        var columns = text.Split([',', '/'], StringSplitOptions.RemoveEmptyEntries)
            .Select(column => column.ToIntOrDefault(anyColumn))
            .ToHashSet();
        return columns.Contains(anyColumn) ? [] : columns;
    }
}
