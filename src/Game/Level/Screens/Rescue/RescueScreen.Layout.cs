using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where title, events and content stand, by what there is to show and by the way the window is held.</summary>
public sealed partial class RescueScreen
{
    private enum Kind
    {
        Normal,
        Boss,

        /// <summary>So much is left that no list would fit.</summary>
        Long,
    }

    private const string WithVideo = "Rescue-Video", Plain = "Rescue";

    /// <summary>How far the middle of the title is above the edge on which it hangs.</summary>
    private const float AboveEdge = 36;

    /// <summary>Heights of the title, at most, of the strip with the events, and of the content. Without events theirs is not needed.</summary>
    private static readonly Dictionary<(string Tag, bool HasEvents, bool IsWide, Kind Kind), (float Title, float Events, float Content)> Places = new()
    {
        [(WithVideo, true, true, Kind.Boss)] = (272, 104, -140),
        [(WithVideo, true, true, Kind.Long)] = (175, 4, -200),
        [(WithVideo, true, true, Kind.Normal)] = (272, 104, -160),
        [(WithVideo, true, false, Kind.Boss)] = (270, 104, -235),
        [(WithVideo, true, false, Kind.Long)] = (290, 124, -160),
        [(WithVideo, true, false, Kind.Normal)] = (370, 199, -160),
        [(WithVideo, false, true, Kind.Boss)] = (150, 0, -130),
        [(WithVideo, false, true, Kind.Long)] = (120, 0, -80),
        [(WithVideo, false, true, Kind.Normal)] = (210, 0, -80),
        [(WithVideo, false, false, Kind.Boss)] = (230, 0, -160),
        [(WithVideo, false, false, Kind.Long)] = (300, 0, -100),
        [(WithVideo, false, false, Kind.Normal)] = (300, 0, -100),
        [(Plain, true, true, Kind.Boss)] = (205, 34, -195),
        [(Plain, true, true, Kind.Long)] = (205, 34, -160),
        [(Plain, true, true, Kind.Normal)] = (257, 89, -160),
        [(Plain, true, false, Kind.Boss)] = (205, 34, -255),
        [(Plain, true, false, Kind.Long)] = (205, 34, -160),
        [(Plain, true, false, Kind.Normal)] = (325, 154, -160),
        [(Plain, false, true, Kind.Boss)] = (150, 0, -130),
        [(Plain, false, true, Kind.Long)] = (150, 0, -100),
        [(Plain, false, true, Kind.Normal)] = (175, 0, -100),
        [(Plain, false, false, Kind.Boss)] = (150, 0, -180),
        [(Plain, false, false, Kind.Long)] = (150, 0, -100),
        [(Plain, false, false, Kind.Normal)] = (240, 0, -100),
    };

    /// <summary>How far the emptied strip has sunk behind the window, 0 to 1.</summary>
    private float sunk;

    private void SinkStrip() => Object.DoValue(0, 1, 0.4f, share =>
    {
        sunk = share;
        PlaceParts();
    }).SetDelay(0.2f).SetEase(Ease.InOutSine);

    public void OnOrientationChanged(int orientation) => PlaceParts();

    private void PlaceParts()
    {
        if (ScrollBar != null) ScrollBar.SetActive(HasEvents);
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        if (orientation is not (OrientationDetector.Portrait or OrientationDetector.LandscapeLeft)) return;
        if (!Places.TryGetValue((Object.Tag, HasEvents, orientation == OrientationDetector.LandscapeLeft, kind), out var places)) return;
        Put(Content, places.Content);
        if (Content == null) return;
        var edge = TopOfWindow(orientation);
        if (HasEvents && ScrollBar != null)
        {
            var half = ScrollBar.Rect!.Size.Y / 2;
            var middle = places.Events + (edge - half - places.Events) * sunk;
            PutAtWindow(ScrollBar, middle);
            CentreEvents(edge);
            edge = middle + half;
        }

        if (TitleBar != null) PutAtWindow(TitleBar, MathF.Min(edge + AboveEdge, places.Title));
    }

    /// <summary>Title, strip and window look like one piece: they also grow and shrink around one point.</summary>
    private void PutAtWindow(SceneObject part, float middle)
    {
        var point = Content!.AnchoredPosition;
        part.Rect!.Pivot = new Vector2(0.5f, 0.5f + (point.Y - middle) / part.Rect.Size.Y);
        part.AnchoredPosition = point;
    }

    private float TopOfWindow(int orientation)
    {
        var window = Content!.Rect!;
        return Content.AnchoredPosition.Y + (window.Min.Y + window.Max.Y + Content.Require<WindowFrame>().HeightIn(orientation)) / 2;
    }

    /// <summary>The strip ends behind the window: its cards stand in the middle of what is seen of it, but never above it.</summary>
    private void CentreEvents(float windowTop)
    {
        if (ScrollBar == null || Content == null) return;
        var (strip, cards) = (ScrollBar.Rect!, ScrollBar.Require("Viewport"));
        var middle = (strip.Max.Y + windowTop - ScrollBar.AnchoredPosition.Y) / 2;
        Put(cards, MathF.Min(middle, strip.Max.Y - cards.Rect!.Size.Y / 2) - (strip.Min.Y + strip.Max.Y) / 2);
    }

    /// <summary>The ways to play on share the room below the text; when one goes, the others close the gap.</summary>
    private void StackButtons()
    {
        const float textHalf = 22, small = 0.7f, beside = 130, leastGap = 14;
        if (Content == null || Content.Find("txt-content") is not { } text) return;
        var (height, stage) = (Content.Rect!.Size.Y, Content.Require<WindowFrame>().StageDepth);
        // Under the wheel's button hangs the time until it is free.
        var edge = Content.Find("Spin/SpinTimer") is { ActiveInTree: true } ? 38 : 26;
        var room = height - (stage > 0 ? stage + 34 : 84) - textHalf - edge;
        var main = Content.Require("btn-playon");
        var others = ((string[])["btn-watch", "Spin"]).Select(Content.Require).Where(button => button.ActiveSelf).ToList();
        List<(SceneObject Button, float Height)> rows = [(main, main.Rect!.Size.Y), .. others.Select(button => (button, button.Rect!.Size.Y))];
        var isTight = rows.Sum(row => row.Height + leastGap) > room;
        // Then the others are smaller and share a row.
        if (isTight) rows = [rows[0], (others[0], others[0].Rect!.Size.Y * small)];
        foreach (var (place, button) in others.Index())
        {
            button.LocalScale = new Vector3(isTight ? small : 1, isTight ? small : 1, 1);
            var aside = isTight && others.Count > 1 ? (place * 2 - 1) * beside : 0;
            button.AnchoredPosition = new Vector2(main.AnchoredPosition.X + aside, button.AnchoredPosition.Y);
        }

        var gap = (room - rows.Sum(row => row.Height)) / rows.Count;
        // Counted from the text: a wide window has moved them all by the same way.
        var top = text.AnchoredPosition.Y - textHalf;
        foreach (var (button, own) in rows)
        {
            var middle = top - gap / 2 - own / 2;
            foreach (var one in isTight && button != main ? others : [button]) one.AnchoredPosition = one.AnchoredPosition with { Y = middle };
            top -= gap + own;
        }
    }

    private static void Put(SceneObject? part, float height)
    {
        if (part != null) part.AnchoredPosition = new Vector2(0, height);
    }
}
