using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the three parts of the offer to play on: the title, below it a strip with the events in which the player
/// would lose something, and below that the block with goals and buttons.
/// </summary>
/// <param name="strip">Null if no events run.</param>
internal sealed class RescueLayout(SceneObject window, SceneObject? title, SceneObject? strip, RescueBlock block)
{
    /// <summary>How far the middle of the title is above the edge on which it hangs.</summary>
    private const float AboveEdge = 36;

    /// <summary>How far the strip has sunk behind the block, once its events have been lost: 0 to 1.</summary>
    private float sunk;

    internal void SinkStrip()
    {
        const float delay = 0.2f,
            sinking = 0.4f;
        window.DoValue(0, 1, sinking, SinkTo).SetDelay(delay).SetEase(Ease.InOutSine);
    }

    private void SinkTo(float share)
    {
        sunk = share;
        Place();
    }

    /// <summary>Called when the window opens, and whenever the device is turned.</summary>
    internal void Place()
    {
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        var hasEvents = strip != null;
        if (RescueHeights.Find(window.Tag, hasEvents, orientation, block.Kind) is not { } heights)
            return;
        SetHeight(block.Content, heights.Block);

        // The title hangs on the upper edge of the part below it: the strip if it is shown, or else the block.
        var edge = TopOfBlock(orientation);
        if (strip != null)
            edge = PlaceStrip(strip, heights.Strip, topOfBlock: edge);
        if (title != null)
            PlaceAboveBlock(title, MathF.Min(edge + AboveEdge, heights.Title));
    }

    /// <param name="height">Where its middle is, as long as it has not sunk.</param>
    /// <returns>The height of its upper edge.</returns>
    private float PlaceStrip(SceneObject shownStrip, float height, float topOfBlock)
    {
        var halfOfStrip = shownStrip.Rect!.Size.Y / 2;
        // Once it has sunk altogether, its upper edge is that of the block.
        var sunkHeight = topOfBlock - halfOfStrip;
        var middle = height + (sunkHeight - height) * sunk;
        PlaceAboveBlock(shownStrip, middle);
        CentreEvents(shownStrip, topOfBlock);
        return middle + halfOfStrip;
    }

    /// <summary>
    /// Gives a part the position of the block, and moves it up from there by its pivot. So all parts grow and shrink
    /// around the same point when the window opens and closes, and look like one piece.
    /// </summary>
    /// <param name="middle">The height at which the middle of the part will be.</param>
    private void PlaceAboveBlock(SceneObject part, float middle)
    {
        var point = block.Content.AnchoredPosition;
        // A pivot is counted in heights of the part: 0.5 is its middle, and -1.5 a point two heights below that.
        var heightsToMiddle = (middle - point.Y) / part.Rect!.Size.Y;
        part.Rect.Pivot = new Vector2(0.5f, 0.5f - heightsToMiddle);
        part.AnchoredPosition = point;
    }

    private float TopOfBlock(int orientation)
    {
        var frame = block.Content.Rect!;
        var middle = (frame.Min.Y + frame.Max.Y) / 2;
        // A wide window draws the block higher than the object is.
        var height = block.Content.Require<WindowFrame>().HeightIn(orientation);
        return block.Content.AnchoredPosition.Y + (middle + height / 2);
    }

    /// <summary>
    /// The lower end of the strip lies behind the block. Its cards stand in the middle of the part that is seen, but
    /// never above the strip.
    /// </summary>
    private static void CentreEvents(SceneObject shownStrip, float topOfBlock)
    {
        var (frame, cards) = (shownStrip.Rect!, shownStrip.Require("Viewport"));
        // All these heights are counted from the point by which the strip is placed.
        var middleOfSeenPart = (frame.Max.Y + topOfBlock - shownStrip.AnchoredPosition.Y) / 2;
        var highestMiddle = frame.Max.Y - cards.Rect!.Size.Y / 2;
        var middleOfStrip = (frame.Min.Y + frame.Max.Y) / 2;
        SetHeight(cards, MathF.Min(middleOfSeenPart, highestMiddle) - middleOfStrip);
    }

    private static void SetHeight(SceneObject part, float height) => part.AnchoredPosition = new Vector2(0, height);
}
