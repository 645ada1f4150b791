using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Scrolls a list to one of its rows.</summary>
internal static class RowCentring
{
    /// <summary>Glides until the row is in the middle, or the list is at its end.</summary>
    public static void GlideTo(SceneObject row, float seconds)
    {
        // All rows lie in one object, and that moves behind the window through which some of them are seen.
        var content = row.Parent!;
        var contentHeight = content.Rect!.Size.Y;
        var windowHeight = content.Parent!.Rect!.Size.Y;

        var contentTop = content.Rect.Min.Y + contentHeight;
        // A row's position is that of its middle.
        var middleBelowTop = contentTop - row.LocalPosition.Y;
        var farthest = Math.Max(contentHeight - windowHeight, 0);
        var scrolled = Math.Clamp(middleBelowTop - windowHeight / 2, 0, farthest);
        content.DoAnchorPosY(scrolled, seconds).SetEase(Ease.Linear);
    }
}
