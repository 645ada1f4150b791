using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Switches on only those lands of the road that can be seen soon. All others are off, for the whole road has hundreds
/// of pictures and buttons.
/// </summary>
public sealed class NearLands : Component
{
    private const float LandHeight = RoadLands.LandHeight;

    /// <summary>Seconds between two looks at how far the player has scrolled.</summary>
    private const float LookPeriod = 0.3f;

    /// <summary>
    /// The ground has moved since this has looked last. Its speed would not tell: the wheel and glides move it without
    /// one.
    /// </summary>
    internal bool HasMoved { get; private set; }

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

    private void OnScrolled(Vector2 position) => HasMoved = true;

    public void FollowScrolling()
    {
        if (!HasMoved)
            return;
        HasMoved = false;
        var ground = Road.Ground!;
        Show(scrolledUp: (int)MathF.Abs(ground.AnchoredPosition.Y / ground.LocalScale.Y));
    }

    /// <summary>
    /// Switches on the lands that lie near the foot of the view: the one that is seen there, the next one above, and
    /// the next one below.
    /// </summary>
    /// <param name="scrolledUp">How far up the ground is scrolled, in its own units.</param>
    internal void Show(int scrolledUp)
    {
        foreach (var land in Road.Lands)
        {
            // The view begins on this land if that is from 0 to LandHeight, on the one below if it is less, and on the
            // one above if it is more.
            var viewAboveFoot = scrolledUp - land.Pictures[0].LocalPosition.Y;
            var isNear = viewAboveFoot is >= -LandHeight and <= 2 * LandHeight;
            if (isNear)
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
        return Road.Lands[seenLand].HoldsLevel(level);
    }
}
