using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the stars that a level has brought land in the result's window, one after the other. The whole window bounces a
/// little with each of them.
/// </summary>
/// <param name="places">The places of the stars, in the order in which they fill.</param>
internal sealed class ResultStars(SceneObject window, SceneObject?[] places, string starSound)
{
    private const float BeforeStars = 0.5f,
        BetweenStars = 0.25f,
        StarTime = 0.3f,
        TimeToRead = 1.5f;

    /// <summary>A star comes in at this scale, and shrinks to its own until it lands.</summary>
    private const float FirstScale = 2.2f;

    private const float FadeInTime = 0.15f;

    /// <summary>Which child of its place is the star, counted from 0.</summary>
    private const int StarChild = 2;

    /// <summary>The id of the prepared tween in the template that lets the window bounce.</summary>
    private const string Bounce = "scaleAnim";

    /// <summary>The part of a star's place that sparkles when the star has landed.</summary>
    private const string Sparks = "star_levelComplete";

    /// <param name="whenRead">Called when the player has had time to read the result.</param>
    internal IEnumerator<Wait> Show(int won, Action whenRead)
    {
        Reset();
        yield return Wait.Seconds(BeforeStars);
        // Every win has a star.
        foreach (var number in Enumerable.Range(1, Math.Clamp(won, 1, places.Length)))
        {
            if (StarOf(places[number - 1]) is not { } star)
                continue;
            star.FadeIn(FadeInTime);
            star.LocalScale = new Vector3(FirstScale, FirstScale, 1);
            star.DoScale(1, StarTime).SetEase(Ease.InQuad).OnComplete(() => Land(number));
            yield return Wait.Seconds(BetweenStars);
        }

        yield return Wait.Seconds(StarTime + TimeToRead);
        whenRead();
    }

    internal void Reset()
    {
        foreach (var place in places)
        {
            if (StarOf(place) is not { } star)
                continue;
            Tween.Stop(star);
            star.LocalScale = Vector3.Zero;
            star.SetActive(false);
            place!.ShowPart(Sparks, false);
        }
    }

    private void Land(int number)
    {
        places[number - 1]!.ShowPart(Sparks, true);
        window.PlaySound(BoardClips.Rising(starSound, number, places.Length));
        Tween.RestartAll(window, Bounce);
    }

    private static SceneObject? StarOf(SceneObject? place) =>
        place == null || place.Children.Count <= StarChild ? null : place.Children[StarChild];
}
