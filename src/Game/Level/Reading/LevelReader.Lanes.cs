using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Marks the rows and columns of the board that move (lanes): their tiles look like a belt, and at the end where new
/// sweets come in there are lamps. See <see cref="Conveyors"/>.
/// </summary>
public partial class LevelReader
{
    /// <summary>The names of the lamps begin like this. By that they are found when the board is removed.</summary>
    internal const string LaneLight = "lighting";

    /// <summary>
    /// With the number of the row or column behind it, the name by which <see cref="ConveyorSigns"/> finds the lamps of
    /// a lane.
    /// </summary>
    private const string RowLight = LaneLight + "Row",
        ColumnLight = LaneLight + "Col";

    /// <summary>From the middle of the first cell to the lamps.</summary>
    private const float LightOffset = 0.45f;

    private static void MarkLanes()
    {
        // The pictures of belt and lamps run down.
        const float right = 90,
            left = -90,
            up = 180;
        var (conveyors, grid) = (Board.Conveyors, Board.Grid);
        foreach (var row in conveyors.Rows)
        {
            var runsRight = row.RunsForward;
            var offset = new Vector3(runsRight ? -LightOffset : LightOffset, 0, 0);
            MarkLane(
                grid.Rows[row.Id],
                runsRight,
                RowLight + row.Id.ToString(CultureInfo.InvariantCulture),
                offset,
                runsRight ? right : left
            );
        }

        foreach (var column in conveyors.Columns)
        {
            var runsDown = column.RunsForward;
            var offset = new Vector3(0, runsDown ? LightOffset : -LightOffset, 0);
            MarkLane(
                grid.Column(column.Id),
                runsDown,
                ColumnLight + column.Id.ToString(CultureInfo.InvariantCulture),
                offset,
                runsDown ? null : up
            );
        }

        Board.ConveyorSigns.ResetLamps([.. conveyors.Rows, .. conveyors.Columns]);
    }

    /// <param name="runsForward">From the first cell to the last, and not back.</param>
    /// <param name="offset">From the cell where sweets come in to the lamps.</param>
    /// <param name="angle">Turns belt and lamps. Null: they stay as they are.</param>
    private static void MarkLane(List<Cell> cells, bool runsForward, string lightName, Vector3 offset, float? angle)
    {
        var lane = cells.FindAll(IsInside);
        if (lane.Count == 0)
            return;
        foreach (var cell in lane)
        {
            var tile = cell.Tile.Require(Cell.TilePicture);
            tile.Require<BoardSprite>().SetSprite("pet");
            if (angle is { } turn)
                tile.LocalAngle = turn;
        }

        var lamps = Templates.Load("Prefabs/GamePlay/Lighting")?.Spawn(Level.BoardRoot);
        if (lamps == null)
            return;
        var first = runsForward ? lane[0] : lane[^1];
        lamps.Name = lightName;
        lamps.LocalPosition = Level.BoardRoot!.ToLocal(first.Tile.Position) + offset with { Z = -0.025f };
        if (angle is { } lampTurn)
            lamps.LocalAngle = lampTurn;
    }
}
