using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A picture of a reward that flies out of a box, up in a wide arc and growing, to the place of its icon in the row.
/// When it lands, it goes, and the icon is seen instead.
/// </summary>
public sealed class BoxRewardFlight() : CurvedFlight(seconds: 1, bendY: (2.5f, 2.5f))
{
    private SceneObject? icon;
    private float landedSize;

    /// <param name="target">The reward's icon in the row, still too small to be seen.</param>
    /// <param name="size">That of the icon when the picture has landed.</param>
    public void StartAnimation(Vector3 start, SceneObject target, float time, float size)
    {
        TimeToTravel = time;
        (icon, landedSize) = (target, size);
        Object.DoScale(size, time).SetEase(Ease.Linear);
        var group = Object.GetOrAdd<GroupAlpha>();
        group.Alpha = 0;
        group.DoFade(1, time / 2).SetEase(Ease.Linear);
        StartAnimation(start, target.Position);
    }

    /// <summary>The icon moves if the window is turned meanwhile.</summary>
    protected override void OnProgress(float share)
    {
        if (icon != null)
            To = icon.Position;
    }

    protected override IEnumerator<Wait> Arrive()
    {
        const float sparkleSize = 1.5f;
        Object.Position = To;
        ParticleSpawner.SpawnInFrontOf(Object, "count increase gift event", sparkleSize);
        if (icon == null)
            yield break;
        icon.LocalScale = new Vector3(landedSize);
        Destroy(Object);
    }

    protected override void OnDisable() => Destroy(Object);
}
