using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Scrolls a list to one of its rows.</summary>
internal static class RowCentring
{
    /// <summary>Glides until the row is in the middle, or the list is at its end.</summary>
    public static void GlideTo(SceneObject row, float seconds)
    {
        var content = row.Parent!;
        var contentHeight = content.Rect!.Size.Y;
        var visibleHeight = content.Parent!.Rect!.Size.Y;
        var belowTop = content.Rect.Min.Y + contentHeight - row.LocalPosition.Y;
        var farthest = Math.Max(contentHeight - visibleHeight, 0);
        var scrolled = Math.Clamp(belowTop - visibleHeight / 2, 0, farthest);
        content.DoAnchorPosY(scrolled, seconds).SetEase(Ease.Linear);
    }
}
