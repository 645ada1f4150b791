using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the road to the window: upright it fills the width, wide it keeps its size and shows what lies beside it. Zooming
/// shows more of it in both.
/// </summary>
public sealed class RoadScale : Component
{
    private const float RoadWidth = 640, Height = 1136, WideHeight = 568, LongestWindow = 2.5f;

    /// <summary>Half of what is drawn of the lands, with their sides; clouds cover the rest.</summary>
    private const float HalfLand = 520;

    /// <summary>Height by width of the window that shows the road in its own size.</summary>
    public float BaseRatio = 1.775f;

    /// <summary>What lies beside the lands; its tallest parts are as high as the view.</summary>
    public SceneObject? Clouds;

    private float zoom = 1;

    /// <param name="times">How many times as much of the road is seen as usually.</param>
    public void ShowMore(float times)
    {
        if (zoom == times) return;
        zoom = times;
        SetScale();
    }

    private Canvas Road => Object.GetAbove<Canvas>()!;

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

    /// <summary>What is in the middle stays there, or the player's level as long as it is seen: near an edge it would be pushed out with its pin.</summary>
    public void SetScale()
    {
        var (rect, pixels) = (Object.Rect!, Stage.Current.View.Pixels);
        var height = HeightOfPlayer is > 0 and < 1 and var seen ? seen : 0.5f;
        var kept = (ViewHeight * height - rect.AnchoredPosition.Y) / Object.LocalScale.Y;
        var scale = IsUpright ? ScaleOf(pixels.Y / pixels.X) : 1;
        Road.ReferenceSize = new Vector2(RoadWidth, IsUpright ? Height : WideHeight) * zoom;
        Object.LocalScale = new Vector3(scale);
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = ViewHeight * height - kept * scale };
        ShowSides(Object.Parent!.Rect!.Size.X / 2 / scale, scale);
    }

    /// <summary>Where in the view the player's level stands, from 0 at the lower edge to 1 at the upper one; none if this ground does not hold it.</summary>
    private float? HeightOfPlayer
    {
        get
        {
            var road = MapRoad.Instance;
            if (road == null || road.LevelButtonRoot!.Find($"Level-{UserProfile.LastUnlockedLevel}") is not { } level) return null;
            return (Object.AnchoredPosition.Y + level.LocalPosition.Y * Object.LocalScale.Y) / ViewHeight;
        }
    }

    /// <param name="ratio">Height by width of an upright window.</param>
    public float ScaleOf(float ratio) => ratio < LongestWindow ? MathF.Round(BaseRatio / ratio * 100, MidpointRounding.ToEven) / 100 : 1;

    /// <summary>Only what can be seen is drawn.</summary>
    private void ShowSides(float halfView, float scale)
    {
        foreach (var picture in Object.Require("Background").Children)
        {
            // A sign at one of the ends.
            if (picture.Find("left") == null) continue;
            picture.ShowPart("left", halfView > RoadWidth / 2 + 1);
            picture.ShowPart("right", halfView > RoadWidth / 2 + 1);
        }

        if (Clouds == null) return;
        Clouds.LocalScale = new Vector3(scale);
        Clouds.SetActive(halfView > HalfLand);
    }
}
