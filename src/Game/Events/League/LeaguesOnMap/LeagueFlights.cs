using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the points of the last win fly to the button of the leagues' tournament when the player returns to the map:
/// blasts by <see cref="BlastFlight"/>, stars by <see cref="StarFlights"/>. Until then they are remembered here.
/// </summary>
public sealed class LeagueFlights : Component
{
    /// <summary>The sign on a tournament's button, and what makes it shake. Map/EventButton has both.</summary>
    internal const string PowerIcon = "img-bg/img-power";

    private const string ShakeTrigger = "shakeAnim";

    /// <summary>The last win has brought stars. How many, <see cref="StarFlights"/> knows.</summary>
    private bool hasStarsToFly;

    /// <summary>Blasts that the last win has brought; 0 once they have flown.</summary>
    private int blastsToFly;

    /// <param name="win">Null if the last level was not won.</param>
    internal void RecordWin(WonLevel? win)
    {
        if (win is null)
            return;
        hasStarsToFly |= win.ShowsStars;
        if (win.ShowsBlasts)
            blastsToFly = win.Blasts;

        var hasWonBlasts = win.ShowsBlasts && win.Blasts > 0;
        if (win.ShowsStars || hasWonBlasts)
            LeagueUserRank.KeepOldPlace();
    }

    /// <summary>Lets the points fly that are due.</summary>
    internal IEnumerator<Wait> FlyAll()
    {
        // The map of a level tournament has no buttons for the leagues.
        var hasMapButtons = !MapController.Instance!.ShowsTournament;
        if (hasMapButtons && IsOnRoad && AreBlastsDue)
        {
            yield return StartRoutine(Object.Require<BlastFlight>().Fly(blastsToFly));
            // Only now: if the return to the map starts over meanwhile, they fly again.
            blastsToFly = 0;
        }

        if (hasMapButtons && AreStarsDue)
        {
            // On the map of a season they are forgotten without a flight.
            hasStarsToFly = false;
            if (IsOnRoad)
                yield return StartRoutine(Object.Require<StarFlights>().Fly());
        }

        // The tournament may have ended, and nothing has flown.
        LeagueUserRank.ShowNewPlace(Object);
    }

    /// <summary>The player goes on with the levels of the road, and plays no event.</summary>
    private static bool IsOnRoad => UserProfile.PlayedEventName.Length == 0;

    private bool AreBlastsDue => blastsToFly > 0 && BlastTournamentClock.Instance.RemainingTime > 0;

    private bool AreStarsDue => hasStarsToFly && StarTournamentClock.Instance.RemainingTime > 0;

    /// <summary>The player leaves the map. What has not flown by now does not fly at the next return either.</summary>
    protected override void OnDisable()
    {
        hasStarsToFly = false;
        blastsToFly = 0;
        LeagueUserRank.ShowNewPlace(Object);
    }

    /// <summary>Something has arrived at a tournament's button.</summary>
    internal static void Shake(SceneObject icon)
    {
        if (icon.Get<StateAnimator>() is { } animator)
            animator.SetTrigger(ShakeTrigger);
    }
}
