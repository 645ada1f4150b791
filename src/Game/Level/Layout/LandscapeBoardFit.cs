using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the board of a wide window between the goals on its left and the powers on its right. Places, edges and gaps
/// are measured as the position of the board's holder is: a cell at full size is <see cref="Board.CellSize"/> wide.
/// </summary>
internal static class LandscapeBoardFit
{
    private const string Goals = "SafeArea/Top-Panel",
        GroundOfGoals = Goals + "/Main-Panel/back",
        Powers = "SafeArea/Powers-Panel";

    /// <summary>Where the holder stands if the panels leave it there.</summary>
    private static readonly Vector2 DefaultPlace = new(0.7f, 1.2f);

    /// <summary>The scale and place of the board's holder.</summary>
    private sealed record Fitting(float Scale, Vector2 Place);

    /// <summary>The edges of all cells, measured from the board's holder at its full size.</summary>
    private sealed record CellEdges(float Left, float Right, float Bottom);

    /// <summary>The edges of the panels between which the cells have to lie.</summary>
    private sealed record Room(float Left, float Right);

    /// <summary>
    /// Moves the board between the panels, and makes it smaller if there is too little room. The girl stays only if the
    /// board doesn't touch her.
    /// </summary>
    /// <param name="holder">What holds the board. It is scaled and moved.</param>
    internal static void Fit(SceneObject screen, SceneObject holder, Board board)
    {
        var fitting = new Fitting(BoardScale.InLandscape(board), DefaultPlace);
        var girl = screen.Get<LevelScreen>() is { } level ? level.Girl : null;
        ApplyPlaces(screen.Find(Goals), screen.Find(Powers), girl);

        var root = holder.Parent!;
        if (MeasureCells(board) is { } cells && FindRoom(screen, root) is { } room)
        {
            fitting = FitInto(room, cells, defaultFitting: fitting);
            if (girl != null)
                BoardCompanions.SetGirlVisible(IsBeside(girl, root, cells, fitting));
        }

        holder.LocalScale = new Vector3(fitting.Scale, fitting.Scale, 1);
        holder.LocalPosition = new Vector3(fitting.Place, holder.LocalPosition.Z);
    }

    /// <returns>The largest scale, up to the usual one, and the place nearest to the usual one.</returns>
    private static Fitting FitInto(Room room, CellEdges cells, Fitting defaultFitting)
    {
        var scale = Math.Min(defaultFitting.Scale, (room.Right - room.Left) / (cells.Right - cells.Left));
        var leftmost = room.Left - cells.Left * scale;
        var rightmost = room.Right - cells.Right * scale;
        var x = Math.Clamp(defaultFitting.Place.X, leftmost, Math.Max(rightmost, leftmost));
        return new Fitting(scale, defaultFitting.Place with { X = x });
    }

    /// <returns>Null if all cells are holes: a designer may try a level before drawing any others.</returns>
    private static CellEdges? MeasureCells(Board board)
    {
        const float halfCellWithFrame = 0.5f;
        var cells = board
            .Grid.Where(cell => !cell.IsHole)
            .Select(cell => BoardPlacer.BoardPlace + cell.Tile.LocalPosition)
            .ToList();
        if (cells.Count == 0)
            return null;
        return new CellEdges(
            Left: cells.Min(cell => cell.X) - halfCellWithFrame,
            Right: cells.Max(cell => cell.X) + halfCellWithFrame,
            Bottom: cells.Min(cell => cell.Y) - halfCellWithFrame
        );
    }

    /// <summary>The room between goals and powers; null if there is too little, or if a panel is missing.</summary>
    private static Room? FindRoom(SceneObject screen, SceneObject root)
    {
        const float gap = 0.12f,
            leastRoom = 1;
        var goals = screen.Find(GroundOfGoals);
        // The panel of the powers itself, not the bar on it, which is away during a lesson.
        var powers = screen.Find(Powers);
        if (goals is not { Rect: not null } || powers is not { Rect: not null })
            return null;
        var room = new Room(RightEdge(goals, root) + gap, LeftEdge(powers, root) - gap);
        return room.Right - room.Left > leastRoom ? room : null;
    }

    /// <summary>Whether the girl stands to the right of the board or below it. They may overlap a little.</summary>
    private static bool IsBeside(SceneObject girl, SceneObject root, CellEdges cells, Fitting board)
    {
        const float overlap = 0.3f;
        if (girl.Rect is null)
            return true;
        var boardRight = board.Place.X + cells.Right * board.Scale;
        var boardBottom = board.Place.Y + cells.Bottom * board.Scale;
        return LeftEdge(girl, root) > boardRight - overlap || TopEdge(girl, root) < boardBottom + overlap;
    }

    /// <summary>
    /// Puts parts in their places for this window. Hidden parts are not told of its new shape, and the others only
    /// after the board.
    /// </summary>
    private static void ApplyPlaces(params SceneObject?[] parts)
    {
        foreach (var part in parts)
            if (part != null && part.Get<OrientedRect>() is { } place)
                place.Apply();
    }

    private static float LeftEdge(SceneObject part, SceneObject root) =>
        root.ToLocal(part.ToWorld(new Vector3(part.Rect!.Min.X, 0, 0))).X;

    private static float RightEdge(SceneObject part, SceneObject root) =>
        root.ToLocal(part.ToWorld(new Vector3(part.Rect!.Max.X, 0, 0))).X;

    private static float TopEdge(SceneObject part, SceneObject root) =>
        root.ToLocal(part.ToWorld(new Vector3(0, part.Rect!.Max.Y, 0))).Y;
}
