using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the stars of a won level of a tournament grow one after the other. The road's buttons have them in their
/// pictures.
/// </summary>
internal static class GrowingStars
{
    /// <summary>Seconds in which a star grows, and after which the next one begins.</summary>
    private const float GrowTime = 0.35f,
        NextStar = 0.25f;

    /// <param name="container">Holds "star_1" to "star_3"; only those that have been won are on.</param>
    internal static IEnumerator<Wait> Show(SceneObject container)
    {
        container.LocalScale = Vector3.One;
        var stars = Enumerable
            .Range(1, 3)
            .Select(number => container.Find($"star_{number}"))
            .OfType<SceneObject>()
            .Where(star => star.ActiveSelf)
            .Select(star => (Star: star, Size: star.LocalScale))
            .ToArray();
        foreach (var (star, _) in stars)
            star.LocalScale = Vector3.Zero;
        container.SetActive(true);

        foreach (var (star, size) in stars)
        {
            star.DoScale(size, GrowTime);
            yield return Wait.Seconds(NextStar);
            // One sound for all of them.
            var isFirst = star == stars[0].Star;
            if (isFirst)
                PlayTick(MapController.Instance!);
        }
    }

    private static void PlayTick(MapController map) => map.Object.PlaySound(map.EventTickSound);
}
