using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a heart fly from a window to the header of the map, which counts the player's new life only as the heart lands.
/// </summary>
internal static class FlyingHeart
{
    private const float FlightTime = 0.6f,
        ScaleAtEnd = 0.8f;

    private static readonly Vector3 TowardsPlayer = new(0, 0, -10);

    /// <param name="window">Holds the heart while it flies: the row that it comes from is soon removed.</param>
    internal static void Send(SceneObject heart, SceneObject header, SceneObject window)
    {
        HeartsInFlight.Start();
        heart.SetParent(window);
        heart.DoScale(heart.LocalScale.X * ScaleAtEnd, FlightTime).SetEase(Ease.InSine);
        heart
            .DoMove(header.Position with { Z = heart.Position.Z }, FlightTime)
            .SetEase(Ease.InOutSine)
            .OnComplete(() => Land(heart));
    }

    private static void Land(SceneObject heart)
    {
        ParticleSpawner.ParticlePool.Spawn("life add 1", position: heart.Position + TowardsPlayer);
        SceneObject.Destroy(heart);
        HeartsInFlight.Land();
    }
}
