using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the board of a wide window between the goals on its left and the powers on its right. Places, edges and gaps
/// are measured as the position of the board's holder is: 1 is the width of a cell at full size.
/// </summary>
internal static class WideBoardFit
{
    private const string Goals = "SafeArea/Top-Panel",
        GroundOfGoals = Goals + "/Main-Panel/back",
        Powers = "SafeArea/Powers-Panel";

    /// <summary>Where the holder stands if the panels leave it there.</summary>
    private static readonly Vector2 UsualPlace = new(0.7f, 1.2f);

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
        var usual = new Fitting(BoardScale.InWideWindow(board), UsualPlace);
        var fitting = FitBetweenPanels(screen, holder.Parent, board, usual) ?? usual;
        holder.LocalScale = new Vector3(fitting.Scale, fitting.Scale, 1);
        holder.LocalPosition = new Vector3(fitting.Place, holder.LocalPosition.Z);
    }

    /// <returns>Null if there are no cells or panels yet, or too little room between the panels.</returns>
    private static Fitting? FitBetweenPanels(SceneObject screen, SceneObject? root, Board board, Fitting usual)
    {
        if (root == null || MeasureCells(board) is not { } cells)
            return null;
        var girl = LevelScreen.Instance == null ? null : LevelScreen.Instance.Girl;
        PlaceNow(screen.Find(Goals), screen.Find(Powers), girl);
        if (FindRoom(screen, root) is not { } room)
            return null;

        var scale = Math.Min(usual.Scale, (room.Right - room.Left) / (cells.Right - cells.Left));
        var place = usual.Place with { X = MoveInto(room, cells, scale, usual.Place.X) };
        if (girl != null)
            BoardCompanions.ShowGirl(IsBeside(girl, root, cells, scale, place));
        return new Fitting(scale, place);
    }

    /// <returns>The nearest place to the usual one at which the cells are between the panels.</returns>
    private static float MoveInto(Room room, CellEdges cells, float scale, float usualX)
    {
        var leftmost = room.Left - cells.Left * scale;
        var rightmost = room.Right - cells.Right * scale;
        return Math.Clamp(usualX, leftmost, Math.Max(rightmost, leftmost));
    }

    /// <returns>Null if the level has no cells yet.</returns>
    private static CellEdges? MeasureCells(Board board)
    {
        // Cells are measured from the board, which stands below the middle of its holder, but not to one side of it.
        var boardBelowHolder = BoardLayout.BoardPlace.Y;
        const float halfCell = 0.5f;
        var cells = board.Grid.Where(cell => !cell.IsHole).Select(cell => cell.Tile.LocalPosition).ToList();
        if (cells.Count == 0)
            return null;
        return new CellEdges(
            Left: cells.Min(cell => cell.X) - halfCell,
            Right: cells.Max(cell => cell.X) + halfCell,
            Bottom: cells.Min(cell => cell.Y) - halfCell + boardBelowHolder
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
    private static bool IsBeside(SceneObject girl, SceneObject root, CellEdges cells, float scale, Vector2 place)
    {
        const float overlap = 0.3f;
        if (girl.Rect is null)
            return true;
        var boardRight = place.X + cells.Right * scale;
        var boardBottom = place.Y + cells.Bottom * scale;
        return LeftEdge(girl, root) > boardRight - overlap || TopEdge(girl, root) < boardBottom + overlap;
    }

    /// <summary>
    /// Puts parts in their places for this window. Hidden ones have not heard of it, and others hear of it only after
    /// the board.
    /// </summary>
    private static void PlaceNow(params SceneObject?[] parts)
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
