using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the stars that a level has brought land in the window, one after the other. The whole window bounces a little
/// with each of them.
/// </summary>
public abstract partial class WonWindow
{
    private const float BeforeStars = 0.5f,
        BetweenStars = 0.25f,
        StarTime = 0.3f,
        TimeToRead = 1.5f;

    /// <summary>The id of the prepared tween in the template that lets the window bounce.</summary>
    private const string Bounce = "scaleAnim";

    /// <summary>The part of a star's place that sparkles when the star has landed.</summary>
    private const string Sparks = "star_levelComplete";

    /// <summary>The places of the stars. The third child of each is the star itself.</summary>
    public SceneObject? Star1,
        Star2,
        Star3;

    [Names(NameOf.Sound)]
    public string StarSound = "";

    private SceneObject?[] StarPlaces => [Star1, Star2, Star3];

    public IEnumerator<Wait> ShowStars()
    {
        ResetStars();
        yield return Wait.Seconds(BeforeStars);
        var won = Math.Clamp(Win?.Stars ?? 1, 1, StarPlaces.Length);
        foreach (var place in StarPlaces.Take(won))
        {
            if (StarOf(place) is not { } star)
                continue;
            star.FadeIn(0.15f);
            star.LocalScale = new Vector3(2.2f, 2.2f, 1);
            star.DoScale(1, StarTime).SetEase(Ease.InQuad).OnComplete(() => Land(place!));
            yield return Wait.Seconds(BetweenStars);
        }

        yield return Wait.Seconds(StarTime + TimeToRead);
        TellOfPassedFriend();
    }

    /// <summary>
    /// Called when the player has had time to read the result. A window may tell then that the player has passed a
    /// friend on the road.
    /// </summary>
    public virtual void TellOfPassedFriend() { }

    public void ResetStars()
    {
        foreach (var place in StarPlaces)
        {
            if (StarOf(place) is not { } star)
                continue;
            Tween.Stop(star);
            star.LocalScale = Vector3.Zero;
            star.SetActive(false);
            place!.ShowPart(Sparks, false);
        }
    }

    private void Land(SceneObject place)
    {
        place.ShowPart(Sparks, true);
        var number = Array.IndexOf(StarPlaces, place) + 1;
        Object.PlaySound(BoardClips.Rising(StarSound, number, StarPlaces.Length));
        Tween.RestartAll(Object, Bounce);
    }

    private static SceneObject? StarOf(SceneObject? place) =>
        place == null || place.Children.Count < 3 ? null : place.Children[2];
}
