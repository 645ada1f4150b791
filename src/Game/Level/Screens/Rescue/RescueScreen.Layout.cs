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

    // Words for the table below.
    private const bool Events = true,
        NoEvents = false,
        Wide = true,
        Upright = false;

    /// <summary>How far the middle of the title is above the edge on which it hangs.</summary>
    private const float AboveEdge = 36;

    /// <summary>
    /// The heights of the middles of the title, of the strip with events and of the block. The title hangs on the edge
    /// below it, and lies no higher than this.
    /// </summary>
    private static readonly Dictionary<(string Tag, bool HasEvents, bool IsWide, Kind Kind), (float Title, float Events, float Content)> Places = new()
    {
        [(WithVideo, Events, Wide, Kind.Boss)] = (272, 104, -140),
        [(WithVideo, Events, Wide, Kind.Long)] = (175, 4, -200),
        [(WithVideo, Events, Wide, Kind.Normal)] = (272, 104, -160),
        [(WithVideo, Events, Upright, Kind.Boss)] = (270, 104, -235),
        [(WithVideo, Events, Upright, Kind.Long)] = (290, 124, -160),
        [(WithVideo, Events, Upright, Kind.Normal)] = (370, 199, -160),
        [(WithVideo, NoEvents, Wide, Kind.Boss)] = (150, 0, -130),
        [(WithVideo, NoEvents, Wide, Kind.Long)] = (120, 0, -80),
        [(WithVideo, NoEvents, Wide, Kind.Normal)] = (210, 0, -80),
        [(WithVideo, NoEvents, Upright, Kind.Boss)] = (230, 0, -160),
        [(WithVideo, NoEvents, Upright, Kind.Long)] = (300, 0, -100),
        [(WithVideo, NoEvents, Upright, Kind.Normal)] = (300, 0, -100),
        [(Plain, Events, Wide, Kind.Boss)] = (205, 34, -195),
        [(Plain, Events, Wide, Kind.Long)] = (205, 34, -160),
        [(Plain, Events, Wide, Kind.Normal)] = (257, 89, -160),
        [(Plain, Events, Upright, Kind.Boss)] = (205, 34, -255),
        [(Plain, Events, Upright, Kind.Long)] = (205, 34, -160),
        [(Plain, Events, Upright, Kind.Normal)] = (325, 154, -160),
        [(Plain, NoEvents, Wide, Kind.Boss)] = (150, 0, -130),
        [(Plain, NoEvents, Wide, Kind.Long)] = (150, 0, -100),
        [(Plain, NoEvents, Wide, Kind.Normal)] = (175, 0, -100),
        [(Plain, NoEvents, Upright, Kind.Boss)] = (150, 0, -180),
        [(Plain, NoEvents, Upright, Kind.Long)] = (150, 0, -100),
        [(Plain, NoEvents, Upright, Kind.Normal)] = (240, 0, -100),
    };

    /// <summary>How far the strip has sunk behind the block, once its events have been lost: 0 to 1.</summary>
    private float sunk;

    private void SinkStrip() => Object.DoValue(0, 1, 0.4f, share =>
    {
        sunk = share;
        PlaceParts();
    }).SetDelay(0.2f).SetEase(Ease.InOutSine);

    public void OnOrientationChanged(int orientation) => PlaceParts();

    private void PlaceParts()
    {
        if (ScrollBar != null)
            ScrollBar.SetActive(HasEvents);
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        if (orientation is not (OrientationDetector.Portrait or OrientationDetector.LandscapeLeft))
            return;
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        if (!Places.TryGetValue((Object.Tag, HasEvents, isWide, kind), out var places))
            return;
        SetHeight(Content, places.Content);
        if (Content == null)
            return;
        // The upper edge of what the title hangs on: of the block, or of the strip if it is shown.
        var edge = TopOfBlock(orientation);
        if (HasEvents && ScrollBar != null)
        {
            var half = ScrollBar.Rect!.Size.Y / 2;
            var middle = places.Events + (edge - half - places.Events) * sunk;
            PlaceAboveBlock(ScrollBar, middle);
            CentreEvents(edge);
            edge = middle + half;
        }

        if (TitleBar != null)
            PlaceAboveBlock(TitleBar, MathF.Min(edge + AboveEdge, places.Title));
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
        var window = Content!.Rect!;
        return Content.AnchoredPosition.Y
            + (window.Min.Y + window.Max.Y + Content.Require<WindowFrame>().HeightIn(orientation)) / 2;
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
        var middle = (strip.Max.Y + topOfBlock - ScrollBar.AnchoredPosition.Y) / 2;
        SetHeight(cards, MathF.Min(middle, strip.Max.Y - cards.Rect!.Size.Y / 2) - (strip.Min.Y + strip.Max.Y) / 2);
    }

    private static void SetHeight(SceneObject? part, float height)
    {
        if (part != null)
            part.AnchoredPosition = new Vector2(0, height);
    }
}
