using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the clouds beside the road a little as the player scrolls, and lets them drift while the road stands still.
/// </summary>
public sealed class RoadClouds : Component
{
    /// <summary>How far the clouds drift in a second while the road stands, as a share of their picture.</summary>
    private const float Drift = 0.1f;

    /// <summary>The road must move by more than this in a frame to count as scrolled.</summary>
    private const float LeastStep = 1;

    /// <summary>
    /// While the road moves by this in each frame, the clouds move by the height of their picture in a second. A frame
    /// is as long on every device: see <see cref="Clock.FrameTime"/>.
    /// </summary>
    private const float StepForWholePicture = 10;

    /// <summary>Seconds without movement after which the road counts as standing.</summary>
    private const float RestDelay = 0.05f;

    public WallpaperView? FrontClouds,
        BackClouds;

    private bool isScrolling;

    /// <summary>How far the clouds have moved down since the start; 1 is the height of their picture.</summary>
    private float roll;

    /// <summary>1 if the ground goes up, -1 if it goes down.</summary>
    private float direction = -1;

    /// <summary>Where the ground was at the last step that counted as scrolling.</summary>
    private float lastHeight;

    private ScrollView View => Object.Require<ScrollView>();

    protected override void OnEnable() => View.Changed += OnScrolled;

    protected override void OnDisable()
    {
        View.Changed -= OnScrolled;
        isScrolling = false;
    }

    public void OnScrolled(System.Numerics.Vector2 place)
    {
        var height = View.Content!.AnchoredPosition.Y;
        var roadStep = MathF.Abs(View.Velocity.Y * Clock.StepTime);
        var isAtFoot = MathF.Round(height) == 0;
        if (roadStep <= LeastStep || isAtFoot)
            return;

        isScrolling = true;
        direction = height > lastHeight ? 1 : -1;
        lastHeight = height;
        var cloudSpeed = roadStep / StepForWholePicture;
        MoveClouds(cloudSpeed * Clock.StepTime);
        CancelCalls(nameof(OnScrollEnd));
        CallLater(nameof(OnScrollEnd), RestDelay);
    }

    public void OnScrollEnd() => isScrolling = false;

    protected override void OnFrame()
    {
        if (!isScrolling)
            MoveClouds(Clock.StepTime * Drift);
    }

    /// <param name="way">A share of their picture.</param>
    private void MoveClouds(float way)
    {
        roll += direction * way;
        if (FrontClouds != null)
            FrontClouds.Roll = roll;
        if (BackClouds != null)
            BackClouds.Roll = roll;
    }
}
