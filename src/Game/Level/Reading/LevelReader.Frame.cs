using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What lies behind and around the cells: tiles, moving lanes with their lights, and the white frame. Holes belong to the
/// outside.
/// </summary>
public partial class LevelReader
{
    private const float Wider = 1.045f;
    private const float EdgeOffset = 0.398f;
    private const float LightOffset = 0.45f;
    internal const string LaneLight = "lighting";
    private const string RowLight = LaneLight + "Row", ColumnLight = LaneLight + "Col";

    /// <summary>The sides in the order in which their lines are drawn: the cell beyond, and what the line is called.</summary>
    private static readonly (int Row, int Column, string Name)[] Sides =
        [(-1, 0, "BorderLineT"), (1, 0, "BorderLineB"), (0, -1, "BorderLineL"), (0, 1, "BorderLineR")];

    /// <summary>Outer corners by the two sides that meet there. The picture shows the upper left one.</summary>
    private static readonly (int Vertical, int Horizontal, string Name)[] Corners =
        [(1, 1, "BorderAngle1"), (1, -1, "BorderAngle2"), (-1, -1, "BorderAngle3"), (-1, 1, "BorderAngle4")];

    private static void AddBackground() => Board.CellMaker.AddBackground();

    // ---- Lanes ----

    private void MarkLanes()
    {
        var board = Board;
        foreach (var row in board.Conveyors.Rows)
        {
            var isForward = row.Direction != 0;
            MarkLane(board.Grid.Rows[row.Id], RowLight + row.Id.ToString(CultureInfo.InvariantCulture), isForward,
                new Vector3(isForward ? -LightOffset : LightOffset, 0, 0), isForward ? 90 : -90);
        }

        foreach (var column in board.Conveyors.Columns)
        {
            var isForward = column.Direction != 0;
            MarkLane(board.Grid.Column(column.Id), ColumnLight + column.Id.ToString(CultureInfo.InvariantCulture), isForward,
                new Vector3(0, isForward ? LightOffset : -LightOffset, 0), isForward ? null : 180);
        }

        board.Conveyors.Rest([.. board.Conveyors.Rows, .. board.Conveyors.Columns]);
    }

    /// <summary>Turns the tiles along the lane and puts a light where its sweets come from.</summary>
    private static void MarkLane(List<Cell> cells, string lightName, bool isForward, Vector3 offset, float? angle)
    {
        var isFirst = true;
        foreach (var cell in isForward ? cells : Enumerable.Reverse(cells))
        {
            if (!IsInside(cell)) continue;
            var box = cell.Tile.Require(Cell.TilePicture);
            box.Require<BoardSprite>().SetSprite("pet");
            if (angle is { } turn) box.LocalAngle = turn;
            if (!isFirst) continue;
            isFirst = false;
            var light = Templates.Load("Prefabs/GamePlay/Lighting")?.Spawn(Level.BoardRoot);
            if (light == null) continue;
            light.Name = lightName;
            light.LocalPosition = Level.BoardRoot!.ToLocal(cell.Tile.Position) + offset with { Z = -0.025f };
            if (angle is { } lightTurn) light.LocalAngle = lightTurn;
        }
    }

    // ---- Frame ----

    private void DrawFrame()
    {
        var line = Templates.Load("Prefabs/GamePlay/BorderLine");
        var angle = Templates.Load("Prefabs/GamePlay/BorderAngle");
        foreach (var cell in Board.Grid)
        {
            if (!IsInside(cell)) continue;
            var corners = Array.FindAll(Corners, corner => IsEdge(cell, corner.Vertical, 0) && IsEdge(cell, 0, corner.Horizontal));
            if (corners.Length == 0)
            {
                foreach (var side in Sides)
                    if (IsEdge(cell, side.Row, side.Column)) AddLine(line, cell, side);
                continue;
            }

            // A corner stands for all lines of its cell.
            foreach (var corner in corners) AddCorner(angle, cell, corner);
        }
    }

    private static void AddLine(Template? template, Cell cell, (int Row, int Column, string Name) side)
    {
        var line = template?.Spawn(cell.Tile);
        if (line == null) return;
        line.Name = side.Name;
        line.LocalScale = new Vector3(Wider, 1, 1);
        line.LocalPosition = new Vector3(side.Column * EdgeOffset, -side.Row * EdgeOffset, -0.001f);
        if (side.Column != 0) line.LocalAngle = 90;
    }

    private static void AddCorner(Template? template, Cell cell, (int Vertical, int Horizontal, string Name) corner)
    {
        var angle = template?.Spawn(cell.Tile);
        if (angle == null) return;
        angle.Name = corner.Name;
        angle.LocalScale = new Vector3(Wider, Wider, 1);
        angle.LocalPosition = new Vector3(0, 0, -0.001f);
        var picture = angle.Require<BoardSprite>();
        picture.FlipX = corner.Horizontal > 0;
        picture.FlipY = corner.Vertical > 0;
        if (EndOf(cell) is { } end) picture.SetSprite(end);
    }

    /// <summary>The corners at the end of a strip of single cells are shorter, or they would meet; none elsewhere.</summary>
    private static string? EndOf(Cell cell)
    {
        var edges = Array.FindAll(Sides, side => IsEdge(cell, side.Row, side.Column));
        if (edges.Length != 3) return null;
        var open = Array.Find(Sides, side => !IsEdge(cell, side.Row, side.Column));
        var next = Board.Grid.CellAt(cell.Row + open.Row, cell.Column + open.Column)!;
        return open.Row == 0
            ? IsEdge(next, -1, 0) || IsEdge(next, 1, 0) ? "border-4" : null
            : IsEdge(next, 0, -1) || IsEdge(next, 0, 1) ? "border-5" : null;
    }

    private static bool IsInside(Cell? cell) => cell is not null && cell.Code >= CellCode.FirstCell;

    /// <summary>Whether the board ends on that side of the cell.</summary>
    private static bool IsEdge(Cell cell, int row, int column) => !IsInside(Board.Grid.CellAt(cell.Row + row, cell.Column + column));
}
