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

    private const string BeltPicture = "pet";

    private static void MarkLanes()
    {
        List<Lane> lanes = [.. Board.Conveyors.Rows, .. Board.Conveyors.Columns];
        foreach (var lane in lanes)
            MarkLane(lane);
        Board.ConveyorLamps.Reset(lanes);
    }

    private static void MarkLane(Lane lane)
    {
        var cells = Board.Conveyors.CellsOf(lane).FindAll(IsInside);
        if (cells.Count == 0)
            return;
        var angle = AngleOf(lane);
        foreach (var cell in cells)
        {
            var tile = cell.Tile.Require(Cell.TilePicture);
            tile.Require<BoardSprite>().SetSprite(BeltPicture);
            // Where a column that runs down crosses a row, the belt of the row is seen.
            if (angle != 0)
                tile.LocalAngle = angle;
        }

        var entry = lane.RunsForward ? cells[0] : cells[^1];
        AddLamps(lane, entry);
    }

    /// <param name="entry">The cell at which new sweets come in.</param>
    private static void AddLamps(Lane lane, Cell entry)
    {
        const float distance = 0.45f,
            depth = -0.025f;
        var lamps = Templates.Load("Prefabs/GamePlay/Lighting")?.Spawn(Level.BoardRoot);
        if (lamps == null)
            return;
        // ConveyorLamps finds the lamps by this name, such as "lightingRow3".
        lamps.Name = LaneLight + (lane.IsRow ? "Row" : "Col") + lane.Id.ToString(CultureInfo.InvariantCulture);
        lamps.LocalAngle = AngleOf(lane);

        // The lamps stand at the outer edge of the cell: left of a row that runs right, above a column that runs down.
        var aside = lane.IsRow ? new Vector3(-distance, 0, 0) : new Vector3(0, distance, 0);
        var offset = lane.RunsForward ? aside : -aside;
        lamps.LocalPosition = Level.BoardRoot!.ToLocal(entry.Tile.Position) + offset with { Z = depth };
    }

    /// <summary>How far belt and lamps are turned. Their pictures run down.</summary>
    private static float AngleOf(Lane lane) =>
        (lane.IsRow, lane.RunsForward) switch
        {
            (true, true) => 90,
            (true, false) => -90,
            (false, true) => 0,
            (false, false) => 180,
        };
}
