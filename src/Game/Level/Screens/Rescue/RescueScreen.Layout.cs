using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the three parts of the offer to play on: the title, below it a strip with the events in which the player
/// would lose something, and below that the block with goals and buttons.
/// </summary>
public sealed partial class RescueScreen
{
    /// <summary>The tags of the two templates of this window: with a button for a clip, and without.</summary>
    private const string WithVideo = "Rescue-Video",
        Plain = "Rescue";

    /// <summary>How far the middle of the title is above the edge on which it hangs.</summary>
    private const float AboveEdge = 36;

    /// <summary>The heights of the middles of the three parts.</summary>
    /// <param name="Title">At most: the title hangs on the edge of the part below it.</param>
    /// <param name="Strip">Not read without events, for then there is no strip.</param>
    private sealed record Heights(float Title, float Block, float Strip = 0);

    /// <summary>The heights in one template and one shape of the window, for each block that can be shown.</summary>
    private sealed record Layout(string Template, bool HasEvents, bool IsWide)
    {
        internal required Heights Normal { get; init; }

        internal required Heights Boss { get; init; }

        internal required Heights Long { get; init; }

        internal Heights For(Block block) =>
            block switch
            {
                Block.Boss => Boss,
                Block.Long => Long,
                _ => Normal,
            };
    }

    private static readonly Layout[] Layouts =
    [
        new(WithVideo, HasEvents: true, IsWide: true)
        {
            Normal = new(Title: 272, Strip: 104, Block: -160),
            Boss = new(Title: 272, Strip: 104, Block: -140),
            Long = new(Title: 175, Strip: 4, Block: -200),
        },
        new(WithVideo, HasEvents: true, IsWide: false)
        {
            Normal = new(Title: 370, Strip: 199, Block: -160),
            Boss = new(Title: 270, Strip: 104, Block: -235),
            Long = new(Title: 290, Strip: 124, Block: -160),
        },
        new(WithVideo, HasEvents: false, IsWide: true)
        {
            Normal = new(Title: 210, Block: -80),
            Boss = new(Title: 150, Block: -130),
            Long = new(Title: 120, Block: -80),
        },
        new(WithVideo, HasEvents: false, IsWide: false)
        {
            Normal = new(Title: 300, Block: -100),
            Boss = new(Title: 230, Block: -160),
            Long = new(Title: 300, Block: -100),
        },
        new(Plain, HasEvents: true, IsWide: true)
        {
            Normal = new(Title: 257, Strip: 89, Block: -160),
            Boss = new(Title: 205, Strip: 34, Block: -195),
            Long = new(Title: 205, Strip: 34, Block: -160),
        },
        new(Plain, HasEvents: true, IsWide: false)
        {
            Normal = new(Title: 325, Strip: 154, Block: -160),
            Boss = new(Title: 205, Strip: 34, Block: -255),
            Long = new(Title: 205, Strip: 34, Block: -160),
        },
        new(Plain, HasEvents: false, IsWide: true)
        {
            Normal = new(Title: 175, Block: -100),
            Boss = new(Title: 150, Block: -130),
            Long = new(Title: 150, Block: -100),
        },
        new(Plain, HasEvents: false, IsWide: false)
        {
            Normal = new(Title: 240, Block: -100),
            Boss = new(Title: 150, Block: -180),
            Long = new(Title: 150, Block: -100),
        },
    ];

    /// <summary>How far the strip has sunk behind the block, once its events have been lost: 0 to 1.</summary>
    private float sunk;

    private void SinkStrip()
    {
        const float delay = 0.2f,
            sinking = 0.4f;
        Object.DoValue(0, 1, sinking, SinkTo).SetDelay(delay).SetEase(Ease.InOutSine);
    }

    private void SinkTo(float share)
    {
        sunk = share;
        PlaceParts();
    }

    public void OnOrientationChanged(int orientation) => PlaceParts();

    private void PlaceParts()
    {
        if (ScrollBar != null)
            ScrollBar.SetActive(HasEvents);
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        if (orientation is not (OrientationDetector.Portrait or OrientationDetector.LandscapeLeft))
            return;
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        var layout = Array.Find(Layouts, one =>
            one.Template == Object.Tag && one.HasEvents == HasEvents && one.IsWide == isWide
        );
        if (layout is null)
            return;
        var heights = layout.For(shownBlock);
        SetHeight(Content, heights.Block);
        if (Content == null)
            return;

        // The upper edge of what the title hangs on: of the block, or of the strip if it is shown.
        var edge = TopOfBlock(orientation);
        if (HasEvents && ScrollBar != null)
        {
            var halfOfStrip = ScrollBar.Rect!.Size.Y / 2;
            // Once it has sunk altogether, its upper edge is that of the block.
            var sunkHeight = edge - halfOfStrip;
            var height = heights.Strip + (sunkHeight - heights.Strip) * sunk;
            PlaceAboveBlock(ScrollBar, height);
            CentreEvents(edge);
            edge = height + halfOfStrip;
        }

        if (TitleBar != null)
            PlaceAboveBlock(TitleBar, MathF.Min(edge + AboveEdge, heights.Title));
    }

    /// <summary>
    /// Sets the height of a part, by its pivot. Its position is that of the block: so all parts grow and shrink around
    /// the same point when the window opens and closes, and look like one piece.
    /// </summary>
    private void PlaceAboveBlock(SceneObject part, float middle)
    {
        var point = Content!.AnchoredPosition;
        part.Rect!.Pivot = new Vector2(0.5f, 0.5f + (point.Y - middle) / part.Rect.Size.Y);
        part.AnchoredPosition = point;
    }

    private float TopOfBlock(int orientation)
    {
        var block = Content!.Rect!;
        var middle = (block.Min.Y + block.Max.Y) / 2;
        // A wide window draws the block higher than the object is.
        var height = Content.Require<WindowFrame>().HeightIn(orientation);
        return Content.AnchoredPosition.Y + (middle + height / 2);
    }

    /// <summary>
    /// The lower end of the strip lies behind the block. Its cards stand in the middle of the part that is seen, but
    /// never above the strip.
    /// </summary>
    private void CentreEvents(float topOfBlock)
    {
        if (ScrollBar == null || Content == null)
            return;
        var (strip, cards) = (ScrollBar.Rect!, ScrollBar.Require("Viewport"));
        // All these heights are counted from the point by which the strip is placed.
        var middleOfSeenPart = (strip.Max.Y + topOfBlock - ScrollBar.AnchoredPosition.Y) / 2;
        var highestMiddle = strip.Max.Y - cards.Rect!.Size.Y / 2;
        var middleOfStrip = (strip.Min.Y + strip.Max.Y) / 2;
        SetHeight(cards, MathF.Min(middleOfSeenPart, highestMiddle) - middleOfStrip);
    }

    private static void SetHeight(SceneObject? part, float height)
    {
        if (part != null)
            part.AnchoredPosition = new Vector2(0, height);
    }
}
