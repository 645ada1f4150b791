using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the board of a wide window between the goals on its left and the powers on its right. Places and edges are
/// measured as the position of the board's holder is.
/// </summary>
internal static class WideBoardFit
{
    private const string Goals = "SafeArea/Top-Panel",
        GroundOfGoals = Goals + "/Main-Panel/back",
        Powers = "SafeArea/Powers-Panel";

    /// <summary>
    /// Moves the board between the panels, and makes it smaller if there is too little room. The girl stays only if the
    /// board doesn't touch her.
    /// </summary>
    /// <returns>Scale and place for the holder; those that were given if there is nothing to fit.</returns>
    public static (float Scale, Vector3 Place) Fit(SceneObject screen, SceneObject holder, float scale, Vector3 place)
    {
        if (holder.Parent is not { } root || MeasureCells(Board.Instance!) is not { } cells)
            return (scale, place);
        var girl = LevelScreen.Instance == null ? null : LevelScreen.Instance.Girl;
        PlaceNow(screen.Find(Goals), screen.Find(Powers), girl);
        if (FindRoom(screen, root) is not { } room)
            return (scale, place);

        var scaleThatFits = (room.Right - room.Left) / (cells.Right - cells.Left);
        scale = Math.Min(scale, scaleThatFits);
        var leftmostPlace = room.Left - cells.Left * scale;
        var rightmostPlace = room.Right - cells.Right * scale;
        place.X = Math.Clamp(place.X, leftmostPlace, Math.Max(rightmostPlace, leftmostPlace));

        var boardRight = place.X + cells.Right * scale;
        var boardBottom = place.Y + cells.Bottom * scale;
        if (girl != null)
            BoardLayout.ShowGirl(IsBeside(girl, root, boardRight, boardBottom));
        return (scale, place);
    }

    /// <summary>
    /// The edges of all cells, measured from the board's holder at its full size; null without cells.
    /// </summary>
    private static (float Left, float Right, float Bottom)? MeasureCells(Board board)
    {
        const float halfCell = 0.5f;
        var cells = board
            .Grid.Where(cell => cell.Code >= CellCode.FirstCell)
            .Select(cell => cell.Tile.LocalPosition)
            .ToList();
        if (cells.Count == 0)
            return null;
        return (
            Left: cells.Min(cell => cell.X) - halfCell,
            Right: cells.Max(cell => cell.X) + halfCell,
            Bottom: cells.Min(cell => cell.Y) - halfCell + BoardLayout.GridPlace.Y
        );
    }

    /// <summary>The room between goals and powers; null if there is too little, or if a panel is missing.</summary>
    private static (float Left, float Right)? FindRoom(SceneObject screen, SceneObject root)
    {
        const float gap = 0.12f,
            leastRoom = 1;
        // The panel of the powers itself, not the bar on it, which is away during a lesson.
        if (
            screen.Find(GroundOfGoals) is not { Rect: not null } goals
            || screen.Find(Powers) is not { Rect: not null } powers
        )
            return null;
        var left = RightEdge(goals, root) + gap;
        var right = LeftEdge(powers, root) - gap;
        return right - left > leastRoom ? (left, right) : null;
    }

    /// <summary>Whether the girl stands to the right of the board or below it. They may overlap a little.</summary>
    private static bool IsBeside(SceneObject girl, SceneObject root, float boardRight, float boardBottom)
    {
        const float overlap = 0.3f;
        if (girl.Rect is null)
            return true;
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
