/*
 * Rolls two cloud pictures from two sources that share one offset: scroll events push it by the
 * view's speed, and frames without scrolling let it drift on in the direction scrolled last.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The clouds beside the road move a little with it, and drift while it stands.</summary>
public sealed class Scrolling : Component
{
    private const float Drift = 0.1f, LeastSpeed = 1, RestDelay = 0.05f;

    public WallpaperView? waveFront, waveBack;

    /// <summary>Pictures that they have moved.</summary>
    public float offset;

    /// <summary>The player scrolls.</summary>
    public bool isScrolling;

    private float scrollDirection = -1, lastpos;

    private bool UpdateOffset => waveFront != null && waveBack != null;

    private ScrollView View => Object.Require<ScrollView>();

    protected override void OnEnable() => View.Changed += OnValueChange;

    protected override void OnDisable()
    {
        View.Changed -= OnValueChange;
        // A pending OnScrollEnd may not run any more; a flag left set would keep the drift off.
        isScrolling = false;
    }

    public void OnValueChange(System.Numerics.Vector2 place)
    {
        // Distance per frame: a speed of 600 with a step of 0.02 gives 12, which passes LeastSpeed
        // and moves the offset by 12 / 10 * 0.02 = 0.024.
        var (y, velocity) = (View.Content!.AnchoredPosition.Y, MathF.Abs(View.Velocity.Y * Clock.Step));
        if (velocity <= LeastSpeed || MathF.Round(y) == 0) return;
        isScrolling = true;
        scrollDirection = y > lastpos ? 1 : -1;
        lastpos = y;
        UpdateOffsetForClouds(velocity / 10 * Clock.Step);
        // Each event restarts the delay, so scrolling ends only after RestDelay without a fast
        // enough one.
        CancelCalls(nameof(OnScrollEnd));
        CallLater(nameof(OnScrollEnd), RestDelay);
    }

    public void UpdateOffsetForClouds(float velocity)
    {
        // Expects an amount without sign; scrollDirection alone decides the way.
        offset -= scrollDirection * velocity;
        if (waveFront != null) waveFront.Roll = -offset;
        if (waveBack != null) waveBack.Roll = -offset;
    }

    public void OnScrollEnd() => isScrolling = false;

    protected override void OnFrame()
    {
        if (!isScrolling && UpdateOffset) UpdateOffsetForClouds(Clock.Step * Drift);
    }
}
