using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Reads from the level where its <see cref="BigBombs"/> lie, which cover several cells, and lays them there.
/// </summary>
public sealed class BigBombPlaces : ThingOnBoard
{
    /// <summary>
    /// How levels write the size of a bomb that is two cells wide. The only other one is 2, for three cells.
    /// </summary>
    private const int SmallShape = 1;

    /// <summary>What the level says of a bomb besides its place.</summary>
    /// <param name="Shape"><see cref="SmallShape"/> or 2.</param>
    /// <param name="TargetColumns">Where its small bombs fall, such as "2,3"; "-1" is anywhere.</param>
    internal sealed record BigBombOfLevel(int Shape, string TargetColumns);

    /// <summary>In the order of <see cref="BigBombFootprints"/>.</summary>
    private List<BigBombOfLevel> bigBombsOfLevel = [];

    /// <summary>The cells that bombs will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BigBombFootprints { get; private set; } = new();

    internal void Read(LevelDocument document)
    {
        var rows = document.Ints("BigBombBlockX", []);
        var columns = document.Ints("BigBombBlockY", []);
        var shapes = document.Ints("BigBombShape", []);
        LevelChecks.RequireOneEach("BigBombBlockX", rows, shapes);
        BigBombFootprints = Footprints.Find("BigBombBlockX", rows, columns, bomb => CellShapes.Square(shapes[bomb]));

        var targetColumns = document.Texts("BigBombColumn", [], between: ';');
        LevelChecks.RequireOneEach("BigBombBlockX", rows, targetColumns);
        bigBombsOfLevel = [.. shapes.Zip(targetColumns, (shape, targets) => new BigBombOfLevel(shape, targets))];
    }

    internal void PlaceAll()
    {
        foreach (var (cells, bomb) in BigBombFootprints.With(bigBombsOfLevel))
            Place(cells, bomb);
    }

    internal void Place(List<Cell> cells, BigBombOfLevel written)
    {
        var isSmall = written.Shape == SmallShape;
        var bomb = new BigBomb(cells)
        {
            SmallBombs = isSmall ? BigBomb.SmallBombsOfSmall : BigBomb.SmallBombsOfLarge,
            TargetColumns = ParseColumns(written.TargetColumns),
        };
        Board.BigBombs.Add(bomb);
        LoadSoundSet(BigBombs.Sounds);
        SpawnLargeThing(
            isSmall ? "bigBomb2x2" : "bigBomb3x3",
            BigBombs.Look,
            bomb.FirstCell,
            CellShapes.Square(written.Shape)
        );
        Remember(bomb.FirstCell.Tile, Health, BigBombs.FullHealth);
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
