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

    /// <summary>
    /// Nothing flies if the row or the header can't be seen: then the life is counted at once. So it is if the window
    /// closes before the heart has landed.
    /// </summary>
    /// <param name="row">Of the life in <see cref="FacebookInbox"/>.</param>
    /// <param name="list">Shows a part of its rows.</param>
    /// <param name="window">Holds the heart while it flies: the row is soon removed.</param>
    internal static void SendIfSeen(SceneObject row, SceneObject list, SceneObject window)
    {
        if (MapScreen.Instance == null || MapScreen.Instance.LifeHeader is not { ActiveInTree: true } header)
            return;
        var heart = row.Require(FriendMessageRow.Heart);
        if (!IsInView(heart, list))
            return;
        HeartsInFlight.Start();
        heart.SetParent(window);
        Fly(heart, header);
    }

    private static bool IsInView(SceneObject part, SceneObject list)
    {
        var place = list.ToLocal(part.Position);
        return list.Rect!.Contains(new Vector2(place.X, place.Y));
    }

    private static void Fly(SceneObject heart, SceneObject header)
    {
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
