using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the three stars that end the introduction on the map: apart, and to the first level.
/// </summary>
internal static class IntroStarMoves
{
    /// <summary>Seconds in which the stars move apart.</summary>
    internal const float SpreadTime = 0.5f;

    /// <param name="Aside">How far the star moves apart from the others, in units of the scene.</param>
    /// <param name="Slot">Its place in the picture of a won level.</param>
    /// <param name="Width">How wide it is there.</param>
    private sealed record StarWay(Vector3 Aside, Vector3 Slot, float Width);

    private static readonly StarWay[] Ways =
    [
        new(Aside: new(-1.2f, 0.9f, 0), Slot: new(-27, -23, 0), Width: 26),
        new(Aside: new(0.9f, 0.9f, 0), Slot: new(0, -29, 0), Width: 31),
        new(Aside: new(0, 1.2f, 0), Slot: new(27, -23, 0), Width: 26),
    ];

    internal static void MoveApart(List<SceneObject> stars)
    {
        const float delay = 0.2f;
        // Upright there is less room beside them.
        var room = MathF.Min(Stage.Current.View.Aspect, 1);
        foreach (var (star, way) in stars.Zip(Ways))
        {
            var aside = way.Aside with { X = way.Aside.X * room };
            star.DoMove(aside, SpreadTime).SetRelative().SetDelay(delay).SetEase(Ease.Linear);
        }
    }

    /// <summary>Lets a star fly to its place on a level button, with a tail.</summary>
    /// <param name="index">0 for the first of the three.</param>
    internal static void FlyToLevel(SceneObject star, int index, SceneObject level)
    {
        var flight = star.GetOrAdd<StarFlight>();
        star.DoScale(new Vector3(Ways[index].Width), flight.TimeToTravel);
        flight.StartAnimation(star.Position, level.ToWorld(Ways[index].Slot) with { Z = star.Position.Z });
    }
}
