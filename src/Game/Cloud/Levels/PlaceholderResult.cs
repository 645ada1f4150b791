using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes up a result for a level that was won though no record says how: any score that brings a star, and the stars
/// that go with it.
/// </summary>
internal static class PlaceholderResult
{
    /// <summary>Up to this level the player is taken to have won three stars.</summary>
    private const int LastEasyLevel = 20;

    /// <returns>0 and 0 if the level has no file, or that does not say which scores bring stars.</returns>
    internal static (int Score, int Stars) Generate(int level)
    {
        // The scores for one, two and three stars are written like "15500,27000,33500".
        var file = MapContentLoader.Instance.LoadNormalLevel($"Level-{level}");
        var scores = file?.Root?.Element("Star")?.Value.Split(',');
        if (scores is not [var one, var two, var three, ..])
            return (0, 0);

        var (forOne, forTwo, forThree) = (one.ToIntOrDefault(0), two.ToIntOrDefault(0), three.ToIntOrDefault(0));
        if (forOne <= 0 || forTwo <= 0 || forThree <= 0)
            return (0, 0);

        // From the lowest score for three stars to three times as much.
        if (level <= LastEasyLevel)
            return (Chance.Range(forThree, 3 * forThree), 3);

        // From the lowest score for one star to half as much again as three stars need.
        var score = (int)Chance.Range((float)forOne, 1.5f * forThree);
        if (score >= forThree)
            return (score, 3);
        return (score, score >= forTwo ? 2 : 1);
    }
}
