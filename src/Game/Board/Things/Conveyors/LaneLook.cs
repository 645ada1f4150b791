using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Marks the rows and columns of the board that move (lanes): their tiles look like a belt, and at the end where new
/// sweets come in there are lamps. See <see cref="Conveyors"/>.
/// </summary>
internal static class LaneLook
{
    /// <summary>The names of the lamps begin like this. By that they are found when the board is removed.</summary>
    internal const string LampsPrefix = "lighting";

    private const string BeltPicture = "pet";

    internal static void ShowAll(Board board)
    {
        List<Lane> lanes = [.. board.Conveyors.Rows, .. board.Conveyors.Columns];
        foreach (var lane in lanes)
        {
            var cells = board.Conveyors.CellsOf(lane).FindAll(cell => !cell.IsHole);
            if (cells.Count == 0)
                continue;
            ShowBelt(lane, cells);
            // New sweets come in at the cell where the lane begins.
            AddLamps(lane, entry: lane.RunsForward ? cells[0] : cells[^1]);
        }

        board.ConveyorLamps.Reset(lanes);
    }

    private static void ShowBelt(Lane lane, List<Cell> cells)
    {
        var angle = AngleOf(lane);
        foreach (var cell in cells)
        {
            var tile = cell.Tile.Require(Cell.TilePicture);
            tile.Require<BoardSprite>().SetSprite(BeltPicture);
            // Columns come after rows. Where one that runs down (0) crosses a row, the belt of the row stays.
            if (angle != 0)
                tile.LocalAngle = angle;
        }
    }

    /// <summary>Such as "lightingRow3".</summary>
    internal static string NameOfLamps(Lane lane) =>
        LampsPrefix + (lane.IsRow ? "Row" : "Col") + lane.Id.ToString(CultureInfo.InvariantCulture);

    private static void AddLamps(Lane lane, Cell entry)
    {
        const float distance = 0.45f,
            depth = -0.025f;
        var board = LevelController.Instance!.BoardRoot!;
        var lamps = Templates.Load("Prefabs/GamePlay/Lighting")?.Spawn(board);
        if (lamps == null)
            return;
        lamps.Name = NameOfLamps(lane);
        lamps.LocalAngle = AngleOf(lane);

        // The lamps stand at the outer edge of the cell: left of a row that runs right, above a column that runs down.
        var aside = lane.IsRow ? new Vector3(-distance, 0, 0) : new Vector3(0, distance, 0);
        var offset = lane.RunsForward ? aside : -aside;
        lamps.LocalPosition = board.ToLocal(entry.Tile.Position) + offset with { Z = depth };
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
