using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Switches on only those lands of the road that can be seen soon. All others are off, for the whole road has hundreds
/// of pictures and buttons.
/// </summary>
public sealed class LandCulling : Component
{
    private const float LandHeight = RoadLands.LandHeight;

    /// <summary>Seconds between two looks at how far the player has scrolled.</summary>
    private const float LookPeriod = 0.3f;

    /// <summary>
    /// The ground has been scrolled since this has looked last. <see cref="MapMemoryCleaner"/> waits until it stands.
    /// </summary>
    internal bool HasScrolled { get; private set; }

    private MapRoad Road => Object.Require<MapRoad>();

    protected override void OnEnable()
    {
        Road.Scroll!.Changed += OnScrolled;
        if (!IsCallPending(nameof(FollowScrolling)))
            CallRepeating(nameof(FollowScrolling), 0.1f, LookPeriod);
    }

    protected override void OnDisable()
    {
        Road.Scroll!.Changed -= OnScrolled;
        CancelCalls(nameof(FollowScrolling));
    }

    private void OnScrolled(Vector2 position) => HasScrolled = true;

    public void FollowScrolling()
    {
        if (!HasScrolled)
            return;
        HasScrolled = false;
        var ground = Road.Ground!;
        // The higher up the player has scrolled, the further down the ground lies.
        Show(viewFoot: (int)MathF.Abs(ground.AnchoredPosition.Y / ground.LocalScale.Y));
    }

    /// <summary>Switches on the land on which the view begins, the next one below, and the next one above.</summary>
    /// <param name="viewFoot">Where on the ground the view begins, in units of the ground.</param>
    internal void Show(int viewFoot)
    {
        foreach (var land in Road.Lands)
        {
            var foot = land.Pictures[0].LocalPosition.Y;
            var footOfNextBelow = foot - LandHeight;
            var topOfNextAbove = foot + 2 * LandHeight;
            if (footOfNextBelow <= viewFoot && viewFoot <= topOfNextAbove)
                land.Activate();
            else
                land.Deactivate();
        }
    }

    /// <summary>Whether this level's land lies in the middle of the view.</summary>
    internal bool IsInMiddle(int level)
    {
        var ground = Road.Ground!;
        var middleOfView = ground.Parent!.Rect!.Size.Y / 2;
        var seenHeight = (middleOfView - ground.AnchoredPosition.Y) / ground.LocalScale.Y;
        var seenLand = Math.Clamp((int)(seenHeight / LandHeight), 0, Road.Lands.Count - 1);
        return Road.Lands[seenLand].ContainsLevel(level);
    }
}
