using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the white frame around the board, from lines and corners at the edges of the cells. Holes in the board get a
/// frame, too.
/// </summary>
public partial class LevelReader
{
    /// <summary>
    /// The scale of lines and corners: a little larger than a cell, so that no gap is seen between two.
    /// </summary>
    private const float Wider = 1.045f;

    /// <summary>A little in front of the cells.</summary>
    private const float FrameDepth = -0.001f;

    /// <summary>From the middle of a cell to the line at its edge.</summary>
    private const float EdgeOffset = 0.398f;

    /// <summary>The four sides of a cell: the step to the cell beyond, and the name of the line there.</summary>
    private static readonly (int Row, int Column, string Name)[] Sides =
    [
        (-1, 0, "BorderLineT"),
        (1, 0, "BorderLineB"),
        (0, -1, "BorderLineL"),
        (0, 1, "BorderLineR"),
    ];

    /// <summary>
    /// The four corners of a cell, by the steps to the two cells beyond, and the name of each. Their picture shows the
    /// upper left one.
    /// </summary>
    private static readonly (int Vertical, int Horizontal, string Name)[] Corners =
    [
        (1, 1, "BorderAngle1"),
        (1, -1, "BorderAngle2"),
        (-1, -1, "BorderAngle3"),
        (-1, 1, "BorderAngle4"),
    ];

    private void DrawFrame()
    {
        var line = Templates.Load("Prefabs/GamePlay/BorderLine");
        var angle = Templates.Load("Prefabs/GamePlay/BorderAngle");
        foreach (var cell in Board.Grid)
        {
            if (!IsInside(cell))
                continue;
            var corners = Array.FindAll(Corners, corner =>
                IsEdge(cell, corner.Vertical, 0) && IsEdge(cell, 0, corner.Horizontal)
            );
            foreach (var corner in corners)
                AddCorner(angle, cell, corner);
            // The picture of a corner has the lines of both its sides.
            if (corners.Length > 0)
                continue;
            foreach (var side in Array.FindAll(Sides, side => IsEdge(cell, side.Row, side.Column)))
                AddLine(line, cell, side);
        }
    }

    private static void AddLine(Template? template, Cell cell, (int Row, int Column, string Name) side)
    {
        var line = template?.Spawn(cell.Tile);
        if (line == null)
            return;
        line.Name = side.Name;
        line.LocalScale = new Vector3(Wider, 1, 1);
        line.LocalPosition = new Vector3(side.Column * EdgeOffset, -side.Row * EdgeOffset, FrameDepth);
        if (side.Column != 0)
            line.LocalAngle = 90;
    }

    private static void AddCorner(Template? template, Cell cell, (int Vertical, int Horizontal, string Name) corner)
    {
        var angle = template?.Spawn(cell.Tile);
        if (angle == null)
            return;
        angle.Name = corner.Name;
        angle.LocalScale = new Vector3(Wider, Wider, 1);
        angle.LocalPosition = new Vector3(0, 0, FrameDepth);
        var picture = angle.Require<BoardSprite>();
        picture.FlipX = corner.Horizontal > 0;
        picture.FlipY = corner.Vertical > 0;
        if (EndOf(cell) is { } end)
            picture.SetSprite(end);
    }

    /// <summary>
    /// The picture for the two corners of a cell that sticks out alone, where the usual ones would meet: they are
    /// shorter. Null for all other cells.
    /// </summary>
    private static string? EndOf(Cell cell)
    {
        var openSides = Array.FindAll(Sides, side => !IsEdge(cell, side.Row, side.Column));
        if (openSides is not [var open])
            return null;
        // The cell with which the board goes on.
        var next = Board.Grid.CellAt(cell.Row + open.Row, cell.Column + open.Column)!;
        var sticksOutSideways = open.Row == 0;
        if (sticksOutSideways)
        {
            var hasEdgeAboveOrBelow = IsEdge(next, -1, 0) || IsEdge(next, 1, 0);
            return hasEdgeAboveOrBelow ? "border-4" : null;
        }

        var hasEdgeBeside = IsEdge(next, 0, -1) || IsEdge(next, 0, 1);
        return hasEdgeBeside ? "border-5" : null;
    }

    private static bool IsInside(Cell? cell) => cell is not null && cell.Code >= CellCode.FirstCell;

    /// <summary>Whether the board ends on that side of the cell.</summary>
    private static bool IsEdge(Cell cell, int row, int column) =>
        !IsInside(Board.Grid.CellAt(cell.Row + row, cell.Column + column));
}
