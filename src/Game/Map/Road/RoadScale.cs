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
    internal const float UprightHeight = 1136,
        WideHeight = 568;

    /// <summary>Width of the road itself, which an upright window shows.</summary>
    internal const float RoadWidth = 640;

    /// <summary>Height by width from which on an upright window shows the road in its own size.</summary>
    private const float LongestWindow = 2.5f;

    private const float MiddleOfView = 0.5f;

    /// <summary>Height by width of the window that shows the road in its own size.</summary>
    public float BaseRatio = 1.775f;

    /// <summary>How many times as much of the road is seen as usually.</summary>
    private float zoom = 1;

    /// <summary>Called by <see cref="PinchZoom"/>.</summary>
    public void ShowMore(float times)
    {
        if (zoom == times)
            return;
        zoom = times;
        SetScale();
    }

    private Canvas Road => Object.GetAbove<Canvas>()!;

    /// <summary>In units of the screen.</summary>
    private float ViewHeight => Road.ReferenceSize.Y;

    private static bool IsUpright => OrientationDetector.Instance.CurrentOrientation == OrientationDetector.Portrait;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += SetScale;
        SetScale();
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= SetScale;
    }

    public void OnOrientationChanged(int orientation) => SetScale();

    /// <summary>
    /// Scales the road around the player's level, which stays where it is seen; near an edge it would be pushed out
    /// with its pin otherwise. If the level is not seen, the middle of the view stays.
    /// </summary>
    public void SetScale()
    {
        var heightInView = HeightOfPlayer is > 0 and < 1 and var height ? height : MiddleOfView;
        var heightOnGround = GroundHeightAt(heightInView);

        // This changes ViewHeight, too.
        Road.ReferenceSize = new Vector2(RoadWidth, IsUpright ? UprightHeight : WideHeight) * zoom;
        var pixels = Stage.Current.View.Pixels;
        var scale = IsUpright ? ScaleOf(pixels.Y / pixels.X) : 1;
        Object.LocalScale = new Vector3(scale);

        MoveGround(heightOnGround, heightInView);
        Object.Require<RoadSides>().Fit(scale);
    }

    /// <summary>How high on the ground lies what is seen at a height of the view, in units of the ground.</summary>
    /// <param name="heightInView">From 0 at the lower edge to 1 at the upper one, as in all of this class.</param>
    private float GroundHeightAt(float heightInView) =>
        (ViewHeight * heightInView - Object.AnchoredPosition.Y) / Object.LocalScale.Y;

    /// <summary>Moves the ground so that a place on it is seen at a height of the view.</summary>
    private void MoveGround(float heightOnGround, float heightInView)
    {
        var foot = ViewHeight * heightInView - heightOnGround * Object.LocalScale.Y;
        Object.AnchoredPosition = Object.AnchoredPosition with { Y = foot };
    }

    /// <summary>Where in the view the player's level stands; null if this ground does not hold it.</summary>
    private float? HeightOfPlayer
    {
        get
        {
            var road = MapRoad.Instance;
            if (road == null || road.ButtonOf(UserProfile.LastUnlockedLevel) is not { } level)
                return null;
            return (Object.AnchoredPosition.Y + level.LocalPosition.Y * Object.LocalScale.Y) / ViewHeight;
        }
    }

    /// <summary>The road's size in an upright window, in hundredths: 1.33 for one that is 4 high and 3 wide.</summary>
    /// <param name="ratio">Height by width of the window.</param>
    public float ScaleOf(float ratio) =>
        ratio < LongestWindow ? MathF.Round(BaseRatio / ratio * 100, MidpointRounding.ToEven) / 100 : 1;
}
