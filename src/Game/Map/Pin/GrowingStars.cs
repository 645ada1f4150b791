using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the stars of a won level of a tournament or a season grow one after the other. The road's buttons have them in
/// their pictures.
/// </summary>
internal static class GrowingStars
{
    /// <summary>The part of a level button with "star_1" to "star_3". Only those that have been won are on.</summary>
    internal const string Container = "enable/star";

    /// <summary>Seconds in which a star grows, and after which the next one begins.</summary>
    private const float GrowTime = 0.35f,
        NextStar = 0.25f;

    /// <summary>Heard with each star of a season.</summary>
    private const string SeasonSound = "starAnim";

    private static MapController Map => MapController.Instance!;

    /// <param name="level">Its button, which still shows the stars from before the win.</param>
    internal static IEnumerator<Wait> ShowWonLevel(SceneObject level)
    {
        EventLevelButton.Show(level);
        if (level.Find(Container) is not { } container)
            yield break;
        if (LevelRecords.Find(level.NumberInName(), UserProfile.PlayedEventName) is { } record)
            EventLevelButton.SetStars(container, record.LevelStar);

        var stars = ShrinkStars(container);
        container.LocalScale = Vector3.One;
        container.SetActive(true);
        foreach (var (place, (star, size)) in stars.Index())
        {
            star.DoScale(size, GrowTime);
            yield return Wait.Seconds(NextStar);
            PlaySound(isFirst: place == 0);
        }
    }

    /// <returns>The stars that have been won, with the sizes that they had.</returns>
    private static List<(SceneObject Star, Vector3 Size)> ShrinkStars(SceneObject container)
    {
        List<(SceneObject, Vector3)> stars = [];
        for (var number = 1; number <= 3; number++)
        {
            if (container.Find($"star_{number}") is not { ActiveSelf: true } star)
                continue;
            stars.Add((star, star.LocalScale));
            star.LocalScale = Vector3.Zero;
        }

        return stars;
    }

    /// <summary>A tournament has one sound for all of them.</summary>
    private static void PlaySound(bool isFirst)
    {
        if (!Map.ShowsTournament)
            Map.Object.PlaySound(SeasonSound);
        else if (isFirst)
            Map.Object.PlaySound(Map.EventTickSound);
    }
}
