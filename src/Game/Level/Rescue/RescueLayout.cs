using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the parts of the offer to play on above each other. All heights are counted from the middle of the screen.
/// </summary>
/// <remarks>
/// <code>
///     title         hangs on the upper edge of the part below it
///   +-------+
///   | strip |       the events in which the player would lose something
/// +-----------+
/// |   block   |     goals and buttons; the strip's lower end lies behind it
/// +-----------+
/// </code>
/// </remarks>
/// <param name="strip">Null if the player would lose nothing in events.</param>
internal sealed class RescueLayout(SceneObject window, SceneObject? title, SceneObject? strip, RescueBlock block)
{
    /// <summary>The tag of the window that has a button for a clip.</summary>
    private const string WithClip = "Rescue-Video";

    /// <summary>How far the middle of the title is above the edge on which it hangs.</summary>
    private const float TitleAboveEdge = 36;

    private const float SinkDelay = 0.2f,
        SinkTime = 0.4f;

    /// <summary>Seconds until the strip has sunk behind the block.</summary>
    internal const float TimeUntilSunk = SinkDelay + SinkTime;

    /// <summary>The block with text and buttons.</summary>
    internal RescueBlock Block => block;

    /// <summary>How far the strip has sunk behind the block, once its events have been lost: 0 to 1.</summary>
    private float sinkProgress;

    internal void SinkStrip() =>
        window.DoValue(0, 1, SinkTime, SinkTo).SetDelay(SinkDelay).SetEase(Ease.InOutSine);

    private void SinkTo(float share)
    {
        sinkProgress = share;
        Place();
    }

    /// <summary>
    /// Called when the window opens, whenever the device is turned, and in each frame while the strip sinks.
    /// </summary>
    internal void Place()
    {
        var hasEvents = strip != null;
        var isWide = OrientationDetector.IsLandscape;
        var heights = RescueHeights.Find(block.Kind, offersClip: window.Tag == WithClip, hasEvents, isWide);
        block.Content.AnchoredPosition = new Vector2(0, heights.Block);

        var edge = block.UpperEdge;
        if (strip != null)
            edge = PlaceStrip(strip, heights.Strip);
        if (title != null)
            PlaceAt(title, MathF.Min(edge + TitleAboveEdge, heights.HighestTitle));
    }

    /// <param name="defaultMiddle">Where its middle is, as long as it has not sunk.</param>
    /// <returns>Its upper edge.</returns>
    private float PlaceStrip(SceneObject shownStrip, float defaultMiddle)
    {
        var halfHeight = shownStrip.Rect!.Size.Y / 2;
        // Once it has sunk altogether, its upper edge is that of the block.
        var sunkMiddle = block.UpperEdge - halfHeight;
        var middle = float.Lerp(defaultMiddle, sunkMiddle, sinkProgress);
        PlaceAt(shownStrip, middle);

        var upperEdge = middle + halfHeight;
        PlaceCards(shownStrip.Require("Viewport"), stripMiddle: middle, stripEdge: upperEdge);
        return upperEdge;
    }

    /// <summary>
    /// Places the cards of the events on the strip: in the middle of what is seen of it, but never above its edge.
    /// </summary>
    private void PlaceCards(SceneObject cards, float stripMiddle, float stripEdge)
    {
        var middleOfSeenPart = (stripEdge + block.UpperEdge) / 2;
        var highestMiddle = stripEdge - cards.Rect!.Size.Y / 2;
        var middle = MathF.Min(middleOfSeenPart, highestMiddle);
        cards.AnchoredPosition = new Vector2(0, middle - stripMiddle);
    }

    /// <summary>
    /// Moves a part to a height. All parts are fastened at the same point of the screen, that of the block, and each
    /// grows and shrinks around it when the window opens and closes. So together they look like one piece.
    /// </summary>
    /// <param name="middle">The height at which the middle of the part will be.</param>
    private void PlaceAt(SceneObject part, float middle)
    {
        var fastening = block.Content.AnchoredPosition;
        var height = part.Rect!.Size.Y;
        var lowerEdge = middle - height / 2;
        // The pivot says where on the part the fastening is: 0 at its lower edge, 1 at its upper one. Here it is mostly
        // below the part, and so less than 0.
        part.Rect.Pivot = new Vector2(0.5f, (fastening.Y - lowerEdge) / height);
        part.AnchoredPosition = fastening;
    }
}
