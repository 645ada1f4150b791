using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Looks at the things on the board in every frame: they travel in small steps, and shrink or burst before they are
/// gone.
/// </summary>
internal sealed class FrameWatch
{
    private Dictionary<SceneObject, (Vector2 Place, bool IsSeen, bool IsOnCell)> lastFrame = [];

    /// <summary>Compares this frame with the last one.</summary>
    /// <returns>What the player would see as a fault, or null.</returns>
    public string? FindFault()
    {
        // Almost the width of a cell. Nothing that travels gets so far in a frame.
        const float farthestInAFrame = 0.75f,
            smallScale = 0.3f;
        HashSet<SceneObject?> onCells = [.. Board.Instance!.Grid.Select(cell => cell.Piece)];
        var frame = LevelController.Instance!.PieceRoot!.Children.ToDictionary(
            piece => piece,
            piece => (Place: Flat(piece), IsSeen: IsSeen(piece), IsOnCell: onCells.Contains(piece))
        );
        string? fault = null;
        foreach (var (piece, now) in frame)
        {
            if (!lastFrame.TryGetValue(piece, out var last) || !last.IsSeen)
                continue;
            if (now.IsSeen && Vector2.Distance(now.Place, last.Place) > farthestInAFrame)
                fault ??= $"{piece.Name} jumps at {last.Place}";
            // One that was on a cell may have been replaced by a copy that flies.
            if (!now.IsSeen && !last.IsOnCell && piece.LocalScale.X > smallScale)
                fault ??= $"{piece.Name} blinks away at {last.Place}";
        }

        lastFrame = frame;
        return fault;
    }

    private static bool IsSeen(SceneObject piece) =>
        piece.ActiveInTree
        && piece.GetAllInChildren<SpriteView>().Exists(picture => picture.Enabled && picture.Alpha > 0);

    private static Vector2 Flat(SceneObject item) => new(item.LocalPosition.X, item.LocalPosition.Y);
}
