using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// How large a part of a screen is: upright, in a wide window, with a banner.

/// <summary>Size of an element; follows a moment after a change.</summary>
public sealed class OrientedSize : OrientationAdapter
{
    public Vector2 LandscapeSize, PortraitSize;
    public float Delay = 0.5f;

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply() =>
        Object.AddRect().SizeDelta = Current == OrientationDetector.Portrait ? PortraitSize : LandscapeSize;

    protected override void OnShown() => Apply();
}

/// <summary>Width and height of an element: set once at its first frame, and by every change.</summary>
public sealed class OrientedWidthAndHeight : OrientationAdapter
{
    public Vector2 LandscapeSize, PortraitSize;

    public override void OnOrientationChanged(int orientation) =>
        Object.AddRect().SizeDelta = orientation == OrientationDetector.LandscapeLeft ? LandscapeSize : PortraitSize;

    protected override void OnShown()
    {
    }

    protected override void OnStart() => OnOrientationChanged(Current);
}

/// <summary>Keeps the edges of a stretched element, and makes it larger in a wide window.</summary>
public sealed class OrientedOffsets : OrientationAdapter
{
    /// <summary>The layout is drawn for this width, and for phones of this shape.</summary>
    private const float BaseWidth = 1136, BaseRatio = 1.775f;

    public Vector2 PortraitOffsetMax, PortraitOffsetMin, LandscapeOffsetMax, LandscapeOffsetMin;
    public float Delay;

    protected override void OnCreate()
    {
        var rect = Object.AddRect();
        var screen = ScreenShape.Instance;
        var factor = screen.IsExtraTall ? screen.AspectRatio / BaseRatio : 1;
        (PortraitOffsetMax, PortraitOffsetMin) = (rect.OffsetMax * factor, rect.OffsetMin * factor);
        (LandscapeOffsetMax, LandscapeOffsetMin) = (rect.OffsetMax, rect.OffsetMin);
    }

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), Delay);

    public void Apply()
    {
        var rect = Object.AddRect();
        if (!IsLandscape)
        {
            Object.LocalScale = Vector3.One;
            (rect.OffsetMax, rect.OffsetMin) = (PortraitOffsetMax, PortraitOffsetMin);
            return;
        }

        var size = Stage.Current.View.Pixels;
        var width = (int)(size.X / size.Y * BaseWidth);
        Object.LocalScale = new Vector3(ScaleToWidth(width, 1));
        rect.OffsetMax = LandscapeOffsetMax * ScaleToWidth(width, 1);
        rect.OffsetMin = LandscapeOffsetMin * ScaleToWidth(width, 1);
    }

    public float ScaleToWidth(float width, float value) => width * value / BaseWidth;
}

/// <summary>A square picture that covers its parent: upright it stands on its lower edge, wide in its middle.</summary>
public sealed class UIBackground : OrientationAdapter
{
    private const float EnableDelay = 0.25f, WideMatch = 0.7f, TallRatio = 1.9f;

    public Canvas? UICanvas;

    protected override void OnShown() => CallLater(nameof(Apply), EnableDelay);

    protected override void OnStart()
    {
        if (UICanvas == null) return;
        UICanvas.Match = IsLandscape ? WideMatch : 1 / Stage.Current.View.Aspect > TallRatio ? 0 : 1;
    }

    public override void OnOrientationChanged(int orientation) => CallLater(nameof(Apply), EnableDelay);

    public void OnScreenSizeChanged() => CallLater(nameof(Apply), 0.1f);

    public void Apply()
    {
        if (Object.Rect is not { } rect || Object.Parent is not { Rect: { } frame }) return;
        var hold = IsLandscape ? new Vector2(0.5f) : new Vector2(0.5f, 0);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (hold, hold, hold);
        rect.SetSize(new Vector2(IsLandscape ? frame.Size.X : frame.Size.Y));
        Object.AnchoredPosition3 = Vector3.Zero;
    }
}

/// <summary>Has one size with the banner and one without.</summary>
public sealed class BannerAwareSize : BannerFollower
{
    public Vector2 PortraitSizeWithBanner, PortraitSizeWithoutBanner, LandscapeSizeWithBanner, LandscapeSizeWithoutBanner;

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

/// <summary>Effects on the map of a tournament grow with its ground. No sample: only the map of an event has such a ground.</summary>
public sealed class EventMapEffectScale : OrientationAdapter
{
    private const float BaseWidth = 1136;

    protected override void OnShown()
    {
    }

    public override void OnOrientationChanged(int orientation)
    {
        var isEvent = MapController.Instance != null && UserProfile.PlayedEventName.Length > 0 && !MapController.Instance.State.IsTheme;
        if (isEvent) ChangeScale(Object);
        foreach (var part in Object.Children)
            if (isEvent) ChangeScale(part);
            else part.LocalScale = Vector3.One;
    }

    public void ChangeScale(SceneObject target)
    {
        var width = MathF.Truncate(Stage.Current.View.Aspect * BaseWidth);
        target.LocalScale = new Vector3(Current == OrientationDetector.Portrait ? 1 : width / BaseWidth);
    }
}

/// <summary>An effect that is larger in a wide window.</summary>
public sealed class OrientedEffectScale : OrientationAdapter
{
    private const float Wide = 0.55f, Upright = 0.35f;

    public override void OnOrientationChanged(int orientation) =>
        Object.LocalScale = new Vector3(orientation == OrientationDetector.LandscapeLeft ? Wide / Upright : 1);
}

/// <summary>The mark of the current level with two effects below it.</summary>
public sealed class CurrentLevelMark : OrientationAdapter
{
    protected override void OnShown()
    {
    }

    public override void OnOrientationChanged(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        Resize(Object, isWide ? 2.5f / 0.9f : 1);
        if (Object.Children is not [var sparks, var ring, ..]) return;
        Resize(sparks, isWide ? 1.5f : 1);
        Resize(ring, isWide ? 1 / 0.6f : 1);
    }

    // A scale would hold for the effects below it once more.
    private static void Resize(SceneObject part, float size)
    {
        if (part.Get<ParticleView>() is { } particles) particles.Size = size;
    }
}

/// <summary>Gives a canvas more height on tall screens, so that nothing is squeezed. No sample: it changes a whole canvas.</summary>
public sealed class CanvasAutoScaler : Component
{
    public int BaseScreenWidth = 640, BaseScreenHeight = 960;

    /// <summary>Height by width of the base size.</summary>
    public float StandardScreenAspect = 1.5f;

    /// <summary>How much taller it is now.</summary>
    public float AspectMultiplier = 1;

    protected override void OnStart()
    {
        Stage.Current.View.Resized += Fit;
        Fit();
    }

    protected override void OnDestroy() => Stage.Current.View.Resized -= Fit;

    public void Fit()
    {
        AspectMultiplier = MathF.Max(1 / Stage.Current.View.Aspect / StandardScreenAspect, 1);
        Object.Require<Canvas>().ReferenceSize = new Vector2(BaseScreenWidth, AspectMultiplier * BaseScreenHeight);
    }
}

/// <summary>For a canvas of its own: fits it, keeps the layout as it is and begins the music. No sample: it changes a whole canvas.</summary>
public sealed class MainScreenCanvas : Component
{
    private const float MusicDelay = 0.5f;

    protected override void OnStart()
    {
        if (!DeviceScreen.IsWide && Object.Get<Canvas>() is { } canvas) canvas.Match = ScreenShape.Instance.IsExtraTall ? 0 : 1;
        OrientationDetector.Instance.LockOrientation(true);
        CallLater(nameof(StartMusic), MusicDelay);
    }

    public void StartMusic() => GameUIController.Instance.PlayMenuMusic();
}
