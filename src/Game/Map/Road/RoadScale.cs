using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the road to the window. In an upright window it fills the width; in a wide one it keeps its size, and what lies
/// beside the road is seen, too. Players who zoom out see more of it in both.
/// </summary>
public sealed class RoadScale : Component
{
    /// <summary>Height of an upright and of a wide window without zoom, in units of the screen.</summary>
    private const float PortraitHeight = 1136,
        LandscapeHeight = 568;

    /// <summary>Width of the road itself, which an upright window shows.</summary>
    internal const float RoadWidth = 640;

    /// <summary>
    /// Height by width of the upright windows that show the road in its own size: those of the first ratio, and all
    /// from the second one on.
    /// </summary>
    private const float UsualRatio = 1.775f,
        LongRatio = 2.5f;

    /// <summary>How many times as much of the road is seen as usually.</summary>
    private float zoom = 1;

    /// <summary>Called by <see cref="PinchZoom"/>.</summary>
    public void SetZoom(float times)
    {
        if (zoom == times)
            return;
        zoom = times;
        UpdateScale();
    }

    private Canvas Road => Object.GetInParents<Canvas>()!;

    /// <summary>In units of the screen.</summary>
    private float ViewHeight => Road.ReferenceSize.Y;

    private static bool IsPortrait => OrientationDetector.Instance.CurrentOrientation == Orientation.Portrait;

    /// <summary>Height of the window without zoom, in units of the screen.</summary>
    internal static float ScreenHeight => IsPortrait ? PortraitHeight : LandscapeHeight;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += UpdateScale;
        UpdateScale();
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= UpdateScale;
    }

    public void OnOrientationChanged(Orientation orientation) => UpdateScale();

    /// <summary>
    /// Scales the road around the player's level: that stays where it is seen, and is not pushed out of the view.
    /// </summary>
    public void UpdateScale()
    {
        var kept = FindPlaceToKeep();

        Road.ReferenceSize = new Vector2(RoadWidth, ScreenHeight) * zoom;
        var pixels = Stage.Current.View.Pixels;
        var scale = IsPortrait ? ScaleOf(pixels.Y / pixels.X) : 1;
        Object.LocalScale = new Vector3(scale);

        Show(kept);
        Object.Require<RoadSides>().Fit(scale);
    }

    /// <summary>The road's size in an upright window, in hundredths: 1.33 for one that is 4 high and 3 wide.</summary>
    /// <param name="ratio">Height by width of the window.</param>
    private static float ScaleOf(float ratio)
    {
        if (ratio >= LongRatio)
            return 1;
        return MathF.Round(UsualRatio / ratio * 100, MidpointRounding.ToEven) / 100;
    }

    // ---- The place that stays where it is seen ----

    /// <summary>A place of the ground, and where the player sees it.</summary>
    /// <param name="HeightOnGround">In the ground's own units, such as those of its level buttons.</param>
    /// <param name="HeightInView">From 0 at the lower edge of the view to 1 at the upper one.</param>
    private readonly record struct SeenPlace(float HeightOnGround, float HeightInView);

    /// <summary>The player's level; if it is not seen, what lies in the middle of the view.</summary>
    private SeenPlace FindPlaceToKeep()
    {
        var inView = FindLevelInView() ?? 0.5f;
        var onGround = (ViewHeight * inView - Object.AnchoredPosition.Y) / Object.LocalScale.Y;
        return new SeenPlace(onGround, inView);
    }

    /// <summary>The height of the view at which the player's level is seen; null if it is not.</summary>
    private float? FindLevelInView()
    {
        var road = MapRoad.Instance;
        if (road == null || road.FindLevelButton(UserProfile.LastUnlockedLevel) is not { } level)
            return null;
        var inView = (Object.AnchoredPosition.Y + level.LocalPosition.Y * Object.LocalScale.Y) / ViewHeight;
        return inView is > 0 and < 1 ? inView : null;
    }

    /// <summary>Moves the ground so that the place is seen where it was, by the present scale.</summary>
    private void Show(SeenPlace place)
    {
        var foot = ViewHeight * place.HeightInView - place.HeightOnGround * Object.LocalScale.Y;
        Object.AnchoredPosition = Object.AnchoredPosition with { Y = foot };
    }
}
