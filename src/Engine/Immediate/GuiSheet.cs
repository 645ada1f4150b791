using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A sheet of controls of which a part is seen in a frame, where the player can move it.</summary>
internal sealed class GuiSheet
{
    /// <summary>Offsets that differ by less are the same.</summary>
    private const float OffsetTolerance = 0.01f;

    /// <summary>How far the wheel moves it, as a share of its usual way.</summary>
    private const float WheelShare = 0.5f;

    /// <summary>How close to the edge the bars can be taken, in points.</summary>
    private const float BarReach = 6;

    /// <summary>
    /// Turns offsets, which count to the left and up, into places, which count to the right and up; and back.
    /// </summary>
    private static readonly Vector2 LeftAndUp = new(-1, 1);

    private readonly ScrollView scroll;

    /// <summary>
    /// The offset that the caller got in the last pass. If the caller comes with another one, it has moved the sheet
    /// itself.
    /// </summary>
    private Vector2 lastReturnedOffset;

    internal GuiSheet(SceneObject frame)
    {
        frame.Add<ClipArea>();
        // Invisible, but it takes the touches beside the controls.
        frame.Add<ImageView>().Color = Color.Clear;
        Content = new SceneObject("content", frame);
        GuiPart.ApplyArea(Content, default);
        scroll = frame.Add<ScrollView>();
        scroll.Content = Content;
        scroll.Elastic = false;
        scroll.Sensitivity = WheelShare;
        scroll.BarReach = BarReach;
    }

    /// <summary>The object on which the controls lie.</summary>
    internal SceneObject Content { get; }

    internal Vector2 Size { get; private set; }

    /// <summary>How far it has been moved to the left and up.</summary>
    internal Vector2 Offset { get; private set; }

    /// <summary>
    /// The caller keeps the offset between the passes: <c>offset = sheet.Scroll(offset, size, seen)</c>. It may change
    /// that itself, and otherwise gets it back with what the player did since the last pass.
    /// </summary>
    /// <param name="seen">The part of the screen that shows it.</param>
    internal Vector2 Scroll(Vector2 offset, Vector2 size, GuiArea seen)
    {
        Size = size;
        Content.Rect!.SizeDelta = Vector2.Max(size, new Vector2(seen.Width, seen.Height));
        scroll.Horizontal = size.X > seen.Width;
        var hasCallerMovedIt = Vector2.Distance(offset, lastReturnedOffset) > OffsetTolerance;
        if (hasCallerMovedIt)
            Content.AnchoredPosition = offset * LeftAndUp;
        Offset = Content.AnchoredPosition * LeftAndUp;
        lastReturnedOffset = Offset;
        return Offset;
    }
}
