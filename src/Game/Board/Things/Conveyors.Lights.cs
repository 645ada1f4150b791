using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A light runs along the belts of moving rows and columns, one lane after the other, for as long as the level
/// lasts. Only for the eye.
/// </summary>
public sealed partial class Conveyors
{
    private const float LightStep = 0.1f;
    private const string Dark = "pet", Dawn = "petGlow1", Bright = "petGlow2";

    /// <summary>Started on the board: the reader goes as soon as the level is read.</summary>
    public IEnumerator<Wait> LightBelts()
    {
        while (HasBelts)
        {
            foreach (var row in Rows) yield return StartRoutine(LightRow(row.Direction, row.Id));
            foreach (var column in Columns) yield return StartRoutine(LightColumn(column.Direction, column.Id));
        }
    }

    private IEnumerator<Wait> LightRow(int direction, int row)
    {
        IEnumerable<Cell> cells = Grid.Rows[row];
        return direction != 0 ? RunLight(cells, 90) : RunLight(cells.Reverse(), 270);
    }

    private IEnumerator<Wait> LightColumn(int direction, int col)
    {
        IEnumerable<Cell> cells = Grid.Column(col);
        return direction != 0 ? RunLight(cells, 0) : RunLight(cells.Reverse(), 180);
    }

    /// <param name="lane">In the order in which the light comes by. Holes take their time too.</param>
    /// <param name="angle">Belts that point elsewhere belong to another lane, which crosses this one.</param>
    private static IEnumerator<Wait> RunLight(IEnumerable<Cell> lane, int angle)
    {
        var belts = lane.Select(cell => BeltOf(cell, angle)).ToArray();
        Show(0, Dawn);
        yield return Wait.Seconds(LightStep);
        for (var i = 0; i < belts.Length; i++)
        {
            Show(i - 1, Dark);
            Show(i, Bright);
            Show(i + 1, Dawn);
            yield return Wait.Seconds(LightStep);
        }

        yield return Wait.Seconds(LightStep);
        Show(belts.Length - 1, Dark);
        yield return Wait.Seconds(LightStep + 1);

        void Show(int place, string picture)
        {
            var belt = place >= 0 && place < belts.Length ? belts[place] : null;
            if (belt != null) belt.SetSprite(picture);
        }
    }

    private static BoardSprite? BeltOf(Cell cell, int angle)
    {
        var box = cell.Code < CellCode.FirstCell ? null : cell.Tile.Find(Cell.TilePicture);
        return box != null && (int)MathF.Round(box.LocalAngle) == angle ? box.Get<BoardSprite>() : null;
    }
}
