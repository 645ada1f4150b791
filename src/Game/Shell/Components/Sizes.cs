using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// How large a part of a screen is, in an upright window and in a wide one. The scene "Components" shows at work what
// has a sample.

/// <summary>Gives an element one size in an upright window and another in a wide one.</summary>
public sealed class OrientedSize : OrientationAdapter
{
    public Vector2 LandscapeSize,
        PortraitSize;

    /// <summary>Seconds after the window's change: other parts of the screen move first.</summary>
    public float Delay = 0.5f;

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply() =>
        Object.AddRect().SizeDelta = Current == OrientationDetector.Portrait ? PortraitSize : LandscapeSize;

    protected override void OnShown() => Apply();
}

/// <summary>
/// Gives an element one size in an upright window and another in a wide one: with its first frame, and at once when the
/// window changes.
/// </summary>
public sealed class OrientedWidthAndHeight : OrientationAdapter
{
    public Vector2 LandscapeSize,
        PortraitSize;

    public override void OnOrientationChanged(int orientation) =>
        Object.AddRect().SizeDelta = orientation == OrientationDetector.LandscapeLeft ? LandscapeSize : PortraitSize;

    protected override void OnShown() { }

    protected override void OnStart() => OnOrientationChanged(Current);
}

/// <summary>
/// Keeps the distances of a stretched element from the edges of its parent. In a wide window it grows with the window's
/// width, and they do too.
/// </summary>
public sealed class OrientedOffsets : OrientationAdapter
{
    /// <summary>Width of the wide window for which templates are drawn.</summary>
    private const float BaseWidth = 1136;

    /// <summary>Height by width of the upright window for which templates are drawn.</summary>
    private const float BaseRatio = 1.775f;

    /// <summary>Seconds after the window's change.</summary>
    public float Delay;

    private Vector2 portraitOffsetMax,
        portraitOffsetMin,
        landscapeOffsetMax,
        landscapeOffsetMin;

    protected override void OnCreate()
    {
        var rect = Object.AddRect();
        var screen = ScreenShape.Instance;
        var factor = screen.IsExtraTall ? screen.AspectRatio / BaseRatio : 1;
        (portraitOffsetMax, portraitOffsetMin) = (rect.OffsetMax * factor, rect.OffsetMin * factor);
        (landscapeOffsetMax, landscapeOffsetMin) = (rect.OffsetMax, rect.OffsetMin);
    }

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply()
    {
        var rect = Object.AddRect();
        if (!IsLandscape)
        {
            Object.LocalScale = Vector3.One;
            (rect.OffsetMax, rect.OffsetMin) = (portraitOffsetMax, portraitOffsetMin);
            return;
        }

        var size = Stage.Current.View.Pixels;
        var width = (int)(size.X / size.Y * BaseWidth);
        var scale = width / BaseWidth;
        Object.LocalScale = new Vector3(scale);
        (rect.OffsetMax, rect.OffsetMin) = (landscapeOffsetMax * scale, landscapeOffsetMin * scale);
    }
}

/// <summary>
/// Lets a square picture cover its parent. In an upright window it stands on the lower edge, in a wide one its upper
/// and lower ends are cut off alike.
/// </summary>
public sealed class UIBackground : OrientationAdapter
{
    private const float Delay = 0.25f;

    /// <summary>What the canvas of a wide window shows whole: 0 is its width, 1 its height.</summary>
    private const float WideMatch = 0.7f;

    /// <summary>Height by width from which on an upright canvas shows its width whole, and not its height.</summary>
    private const float TallRatio = 1.9f;

    /// <summary>Only for a screen with a canvas of its own, which is fitted once.</summary>
    public Canvas? UICanvas;

    protected override void OnShown() => CallLater(nameof(Apply), Delay);

    protected override void OnStart()
    {
        if (UICanvas == null)
            return;
        var isTall = 1 / Stage.Current.View.Aspect > TallRatio;
        UICanvas.Match =
            IsLandscape ? WideMatch
            : isTall ? 0
            : 1;
    }

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void OnScreenSizeChanged() => CallLater(nameof(Apply), 0.1f);

    public void Apply()
    {
        if (Object.Rect is not { } rect || Object.Parent is not { Rect: { } frame })
            return;
        var hold = IsLandscape ? new Vector2(0.5f) : new Vector2(0.5f, 0);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (hold, hold, hold);
        rect.SetSize(new Vector2(IsLandscape ? frame.Size.X : frame.Size.Y));
        Object.AnchoredPosition3 = Vector3.Zero;
    }
}

/// <summary>Gives an element one size while the banner at the lower edge is shown, and another without it.</summary>
public sealed class BannerAwareSize : BannerFollower
{
    public Vector2 PortraitSizeWithBanner,
        PortraitSizeWithoutBanner,
        LandscapeSizeWithBanner,
        LandscapeSizeWithoutBanner;

    public void SetRectSize()
    {
        switch (OrientationDetector.Instance.CurrentOrientation)
        {
            case OrientationDetector.LandscapeLeft:
                Object.AddRect().SizeDelta = HasBanner ? LandscapeSizeWithBanner : LandscapeSizeWithoutBanner;
                break;
            case OrientationDetector.Portrait:
                Object.AddRect().SizeDelta = HasBanner ? PortraitSizeWithBanner : PortraitSizeWithoutBanner;
                break;
        }
    }

    protected override void Follow() => SetRectSize();
}

/// <summary>
/// Lets effects on the map of an event grow with its ground, which is as wide as the window. No sample: only the map of
/// an event has such a ground.
/// </summary>
public sealed class EventMapEffectScale : OrientationAdapter
{
    private const float BaseWidth = 1136;

    protected override void OnShown() { }

    public override void OnOrientationChanged(int orientation)
    {
        var isEvent =
            MapController.Instance != null
            && UserProfile.PlayedEventName.Length > 0
            && !MapController.Instance.State.IsTheme;
        if (isEvent)
            ChangeScale(Object);
        foreach (var part in Object.Children)
            if (isEvent)
                ChangeScale(part);
            else
                part.LocalScale = Vector3.One;
    }

    public void ChangeScale(SceneObject target)
    {
        var width = MathF.Truncate(Stage.Current.View.Aspect * BaseWidth);
        target.LocalScale = new Vector3(Current == OrientationDetector.Portrait ? 1 : width / BaseWidth);
    }
}

/// <summary>Makes an effect larger in a wide window.</summary>
public sealed class OrientedEffectScale : OrientationAdapter
{
    private const float Wide = 0.55f,
        Upright = 0.35f;

    public override void OnOrientationChanged(int orientation) =>
        Object.LocalScale = new Vector3(orientation == OrientationDetector.LandscapeLeft ? Wide / Upright : 1);
}

/// <summary>
/// Enlarges the effect around the current level of the map in a wide window, with the two effects below it: sparks and
/// a ring.
/// </summary>
public sealed class CurrentLevelMark : OrientationAdapter
{
    protected override void OnShown() { }

    public override void OnOrientationChanged(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Resize(Object, isWide ? 2.5f / 0.9f : 1);
        if (Object.Children is not [var sparks, var ring, ..])
            return;
        Resize(sparks, isWide ? 1.5f : 1);
        Resize(ring, isWide ? 1 / 0.6f : 1);
    }

    /// <summary>Not by the object's scale: that would enlarge the effects below it twice.</summary>
    private static void Resize(SceneObject part, float size)
    {
        if (part.Get<ParticleView>() is { } particles)
            particles.Size = size;
    }
}
