using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the white frame around the board, from lines and corners at the edges of the cells. Holes in the board get a
/// frame, too.
/// </summary>
internal sealed class BoardFrame(Grid grid)
{
    /// <summary>
    /// The scale of lines and corners: a little larger than a cell, so that no gap is seen between two.
    /// </summary>
    private const float PieceScale = 1.045f;

    /// <summary>A little in front of the cells.</summary>
    private const float Depth = -0.001f;

    /// <summary>From the middle of a cell to the line at its edge.</summary>
    private const float EdgeOffset = 0.398f;

    /// <summary>
    /// Pictures of the shorter corners, see <see cref="ShortCornerOf"/>: for a cell that sticks out to the left or
    /// right, and up or down.
    /// </summary>
    private const string RowEndCorner = "border-4",
        ColumnEndCorner = "border-5";

    /// <summary>A side of a cell.</summary>
    /// <param name="Row">The step to the row of the cell beyond: -1 for the upper side.</param>
    /// <param name="Column">The same for the column.</param>
    /// <param name="Line">The name of the line there.</param>
    private sealed record Side(int Row, int Column, string Line);

    private static readonly Side[] Sides =
    [
        new(-1, 0, "BorderLineT"),
        new(1, 0, "BorderLineB"),
        new(0, -1, "BorderLineL"),
        new(0, 1, "BorderLineR"),
    ];

    /// <summary>A corner of a cell, between two of its sides.</summary>
    /// <param name="Row">The step to the cell beyond its upper or lower side.</param>
    /// <param name="Column">The step to the cell beyond its left or right side.</param>
    private sealed record Corner(int Row, int Column, string Name);

    private static readonly Corner[] Corners =
    [
        new(1, 1, "BorderAngle1"),
        new(1, -1, "BorderAngle2"),
        new(-1, -1, "BorderAngle3"),
        new(-1, 1, "BorderAngle4"),
    ];

    /// <summary>Whether an object on a cell is one of these lines and corners.</summary>
    internal static bool IsPartOfFrame(SceneObject part) => part.Name.StartsWith("Border", StringComparison.Ordinal);

    internal void Draw()
    {
        var lineTemplate = Templates.Load("Prefabs/GamePlay/BorderLine");
        var cornerTemplate = Templates.Load("Prefabs/GamePlay/BorderAngle");
        foreach (var cell in grid)
        {
            if (!IsInside(cell))
                continue;
            var corners = Array.FindAll(Corners, corner =>
                IsEdge(cell, corner.Row, 0) && IsEdge(cell, 0, corner.Column)
            );
            foreach (var corner in corners)
                AddCorner(cornerTemplate, cell, corner);
            // The picture of a corner has the lines of both its sides. No other side of such a cell needs one.
            if (corners.Length > 0)
                continue;
            foreach (var side in Array.FindAll(Sides, side => IsEdge(cell, side.Row, side.Column)))
                AddLine(lineTemplate, cell, side);
        }
    }

    private static void AddLine(Template? template, Cell cell, Side side)
    {
        var line = template?.Spawn(cell.Tile);
        if (line == null)
            return;
        line.Name = side.Line;
        line.LocalScale = new Vector3(PieceScale, 1, 1);
        line.LocalPosition = new Vector3(side.Column * EdgeOffset, -side.Row * EdgeOffset, Depth);
        var isUpright = side.Column != 0;
        if (isUpright)
            line.LocalAngle = 90;
    }

    private void AddCorner(Template? template, Cell cell, Corner corner)
    {
        var angle = template?.Spawn(cell.Tile);
        if (angle == null)
            return;
        angle.Name = corner.Name;
        angle.LocalScale = new Vector3(PieceScale, PieceScale, 1);
        angle.LocalPosition = new Vector3(0, 0, Depth);

        // The picture shows the upper left corner.
        var picture = angle.Require<BoardSprite>();
        picture.FlipX = corner.Column > 0;
        picture.FlipY = corner.Row > 0;
        if (ShortCornerOf(cell) is { } shorter)
            picture.SetSprite(shorter);
    }

    /// <summary>
    /// The picture for the two corners of a cell with only one neighbour, if an edge of the board goes straight on
    /// along that neighbour. Here this is so at the left and right ends, but not above. Null for all other cells.
    /// <code>
    ///  #
    /// ###
    /// </code>
    /// </summary>
    private string? ShortCornerOf(Cell cell)
    {
        var openSides = Array.FindAll(Sides, side => !IsEdge(cell, side.Row, side.Column));
        if (openSides is not [var open])
            return null;
        // The only neighbour, with which the board goes on.
        var next = grid.CellAt(cell.Row + open.Row, cell.Column + open.Column)!;
        var sticksOutSideways = open.Row == 0;
        if (sticksOutSideways)
        {
            var hasEdgeAboveOrBelow = IsEdge(next, -1, 0) || IsEdge(next, 1, 0);
            return hasEdgeAboveOrBelow ? RowEndCorner : null;
        }

        var hasEdgeBeside = IsEdge(next, 0, -1) || IsEdge(next, 0, 1);
        return hasEdgeBeside ? ColumnEndCorner : null;
    }

    /// <summary>Whether the board ends on that side of the cell.</summary>
    private bool IsEdge(Cell cell, int rowStep, int columnStep) =>
        !IsInside(grid.CellAt(cell.Row + rowStep, cell.Column + columnStep));

    private static bool IsInside(Cell? cell) => cell is not null && !cell.IsHole;
}
