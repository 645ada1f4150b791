using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a star that the player has just won fly from the board into the box of the leagues' tournament.
/// </summary>
public sealed class LeagueStarFlight : Component
{
    private const float FlightTime = 0.8f,
        SizeAtEnd = 0.45f;

    /// <summary>The star dips first. From there it flies to the box.</summary>
    private static readonly Vector3 Dip = new(0.2f, -0.9f, 0);

    public void StartAnimation(SceneObject target, Action onLanded)
    {
        // The same object carries each star of a level. If the last one is still flying, this one counts it, too.
        Tween.Stop(Object);
        var start = Object.Position;
        var end = target.Position with { Z = start.Z };
        Vector3[] path = [start + Dip, end];
        Object.DoScale(SizeAtEnd, FlightTime).SetEase(Ease.InQuad).SetIgnoreTimeScale(ignoreTimeScale: true);
        Object
            .DoPath(path, FlightTime)
            .SetIgnoreTimeScale(ignoreTimeScale: true)
            .OnComplete(() =>
            {
                ParticleSpawner.ParticlePool.Spawn("star_level_map", position: end);
                Object.SetActive(false);
                onLanded();
            });
    }
}
