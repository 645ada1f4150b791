using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the new stars of the last win fly over the map, to the button of the tournament for stars.</summary>
public sealed class StarFlights : Component
{
    /// <summary>
    /// Settings key: how many new stars of the last win fly to the tournament. The win sets it, and each level that
    /// begins sets it back to 0.
    /// </summary>
    internal const string StarsKey = "StarsToAnimate";

    /// <summary>The part of the tournament's button that flashes when a star has landed.</summary>
    private const string LandingFlash = "basic_flash";

    public SceneObject? FlyingStarTemplate;

    /// <summary>The stars appear above this, which <see cref="Fly"/> puts at the player's newest level.</summary>
    public SceneObject? StarPosition;

    private SceneObject? TournamentButton => Object.Require<LeagueButtons>().StarButton;

    /// <summary>Lets the stars appear in a row, one after the other, and fly to the button.</summary>
    internal IEnumerator<Wait> Fly()
    {
        const int maxStars = 3;
        const float pauseBefore = 1,
            pauseBetweenStars = 0.1f;
        // The last star lands after 1.2 seconds, and flashes for 2. What comes next need not wait for the end of that.
        const float pauseAfter = 2.6f;

        if (FlyingStarTemplate == null || StarPosition == null)
            yield break;

        var stars = Math.Min(Settings.GetInt(StarsKey), maxStars);
        yield return Wait.Seconds(pauseBefore);
        // By now the road shows this level. The one that has brought the stars may lie far below.
        if (MapController.Instance!.FindLevelButton(LevelScreen.NewestLevel) is { } newest)
            StarPosition.Position = newest.Position;
        for (var number = 1; number <= stars; number++)
        {
            var star = ShowStar(FlyingStarTemplate, StarPosition, number);
            StartRoutine(FlyToButton(star));
            yield return Wait.Seconds(pauseBetweenStars);
        }

        yield return Wait.Seconds(pauseAfter);
    }

    /// <param name="number">1 to 3. The second star lies in the middle of the row.</param>
    private SceneObject ShowStar(SceneObject template, SceneObject place, int number)
    {
        const int distance = 50,
            height = 200;
        const float swellTime = 0.25f;

        var star = template.Copy(Object, active: false);
        star.LocalPosition = new Vector3(distance * (number - 2), place.LocalPosition.Y + height, -1);
        star.LocalScale = Vector3.Zero;
        star.SetActive(true);
        star.DoScale(1, swellTime).SetEase(Ease.OutBack);
        return star;
    }

    private IEnumerator<Wait> FlyToButton(SceneObject star)
    {
        const float restInRow = 0.5f,
            flashTime = 2;

        try
        {
            yield return Wait.Seconds(restInRow);
            if (TournamentButton == null || TournamentButton.Find(LeagueFlights.PowerIcon) is not { } icon)
                yield break;
            yield return Send(star, icon);
            TournamentButton.ShowPart(LandingFlash, true);
            yield return Wait.Seconds(flashTime);
        }
        finally
        {
            // If the map is left while the star flies, it never lands.
            if (star != null)
                Destroy(star);
            if (TournamentButton != null)
                TournamentButton.ShowPart(LandingFlash, false);
        }
    }

    /// <summary>The star grows until it is halfway, and shrinks again.</summary>
    private Wait Send(SceneObject star, SceneObject icon)
    {
        const float halfFlight = 0.35f,
            sizeHalfway = 1.5f,
            sizeAtEnd = 0.7f;
        star.DoScale(sizeHalfway, halfFlight).OnComplete(() => star.DoScale(sizeAtEnd, halfFlight));
        star.DoMove(icon.Position, 2 * halfFlight).OnComplete(() => Land(star, icon));
        return Wait.Seconds(2 * halfFlight);
    }

    private void Land(SceneObject star, SceneObject icon)
    {
        LeagueFlights.Shake(icon);
        Destroy(star);
        LeagueUserRank.ShowNewPlace(Object);
    }
}
