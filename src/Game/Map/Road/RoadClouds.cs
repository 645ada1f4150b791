using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The clouds beside the road move a little with it, and drift while it stands.</summary>
public sealed class RoadClouds : Component
{
    private const float Drift = 0.1f, LeastSpeed = 1, RestDelay = 0.05f;

    public WallpaperView? FrontClouds, BackClouds;

    /// <summary>Pictures that they have moved.</summary>
    public float CloudOffset;

    /// <summary>The player scrolls.</summary>
    public bool IsScrolling;

    private float scrollDirection = -1, lastHeight;

    private bool HasClouds => FrontClouds != null && BackClouds != null;

    private ScrollView View => Object.Require<ScrollView>();

    protected override void OnEnable() => View.Changed += OnScrolled;

    protected override void OnDisable()
    {
        View.Changed -= OnScrolled;
        IsScrolling = false;
    }

    public void OnScrolled(System.Numerics.Vector2 place)
    {
        var (y, velocity) = (View.Content!.AnchoredPosition.Y, MathF.Abs(View.Velocity.Y * Clock.Step));
        if (velocity <= LeastSpeed || MathF.Round(y) == 0) return;
        IsScrolling = true;
        scrollDirection = y > lastHeight ? 1 : -1;
        lastHeight = y;
        MoveClouds(velocity / 10 * Clock.Step);
        CancelCalls(nameof(OnScrollEnd));
        CallLater(nameof(OnScrollEnd), RestDelay);
    }

    public void MoveClouds(float velocity)
    {
        CloudOffset -= scrollDirection * velocity;
        if (FrontClouds != null) FrontClouds.Roll = -CloudOffset;
        if (BackClouds != null) BackClouds.Roll = -CloudOffset;
    }

    public void OnScrollEnd() => IsScrolling = false;

    protected override void OnFrame()
    {
        if (!IsScrolling && HasClouds) MoveClouds(Clock.Step * Drift);
    }
}
