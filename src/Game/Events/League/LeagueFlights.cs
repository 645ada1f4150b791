using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows on the map what the last win has brought for the leagues' tournament. Blasts sink into the tournament's button
/// here; stars fly there in <see cref="StarFlights"/>.
/// </summary>
public sealed class LeagueFlights : Component
{
    /// <summary>The sign on a tournament's button, and what makes it shake. Map/EventButton has both.</summary>
    internal const string PowerIcon = "img-bg/img-power";

    private const string ShakeTrigger = "shakeAnim";

    /// <summary>The part of a tournament's button that is copied to show the blasts, and the text in it.</summary>
    private const string BlastSign = "blast_collect_tour",
        BlastSignText = "+5";

    private const float SwellTime = 0.25f;

    /// <summary>The last win has brought stars that have not flown to their tournament yet.</summary>
    private bool areStarsDue;

    /// <summary>Blasts of the last win that have not flown to their tournament yet.</summary>
    private int dueBlasts;

    /// <summary>
    /// The last win has brought points that have not landed yet. Until then the tournament's button shows the player's
    /// old place.
    /// </summary>
    internal static bool ArePointsDue { get; private set; }

    private SceneObject? BlastButton => Object.Require<LeagueButtons>().BlastButton;

    /// <param name="win">Null if the last level was not won.</param>
    internal void NoteWin(WonLevel? win)
    {
        if (win is null)
            return;
        areStarsDue |= win.ShowsStars;
        if (win.ShowsBlasts)
            dueBlasts = win.Blasts;

        var hasWonBlasts = win.ShowsBlasts && win.Blasts > 0;
        ArePointsDue |= win.ShowsStars || hasWonBlasts;
    }

    /// <summary>Lets all that is due fly, one tournament after the other.</summary>
    internal IEnumerator<Wait> FlyAll()
    {
        // The map of a level tournament has no buttons for the leagues.
        var isRoadShown = !MapController.Instance!.ShowsTournament;
        if (isRoadShown && BlastTournamentClock.Instance.RemainingTime > 0)
            yield return StartRoutine(FlyBlasts());
        if (isRoadShown && StarTournamentClock.Instance.RemainingTime > 0 && areStarsDue)
        {
            areStarsDue = false;
            if (CanFlyTo(StarTournamentController.Instance))
                yield return StartRoutine(Object.Require<StarFlights>().Fly());
        }

        // The tournament may have ended, and nothing has flown.
        Land();
    }

    /// <summary>From now on the tournament's button shows the player's new place.</summary>
    internal void Land()
    {
        if (!ArePointsDue)
            return;
        ArePointsDue = false;
        foreach (var place in Object.GetAllBelow<LeagueUserRank>())
            place.Refresh();
    }

    /// <summary>The player leaves the map. What has not flown by now is no news at the next return.</summary>
    protected override void OnDisable()
    {
        areStarsDue = false;
        dueBlasts = 0;
        Land();
    }

    /// <summary>The player is on the road, and takes part in the tournament or is getting into it.</summary>
    private static bool CanFlyTo(ISlotTournament tournament)
    {
        var isGettingIn = LeagueManager.Instance.Entry.IsOpen && LeagueManager.Running == tournament;
        var isTakingPart = tournament.EndClock.RemainingTime > 0 || isGettingIn;
        return isTakingPart && UserProfile.PlayedEventName.Length == 0;
    }

    // ---- Blasts ----

    /// <summary>
    /// Shows above the button of their tournament how many blasts the last win has brought, and lets the number sink
    /// into it.
    /// </summary>
    private IEnumerator<Wait> FlyBlasts()
    {
        const float readingTime = 1.1f,
            pause = 1;
        if (dueBlasts <= 0 || BlastButton == null || !CanFlyTo(BlastTournamentController.Instance))
            yield break;

        yield return Wait.Seconds(pause);
        if (BlastButton.Find(BlastSign) is not { } template)
            yield break;

        var sign = ShowBlastSign(template, BlastButton);
        try
        {
            yield return Wait.Seconds(readingTime);
            if (BlastButton.Find(PowerIcon) is { } icon)
            {
                Shake(icon);
                sign.DoMove(icon.Position, SwellTime).SetEase(Ease.InSine);
                sign.DoScale(0, SwellTime).SetEase(Ease.InSine);
            }

            Land();
            yield return Wait.Seconds(pause);
        }
        finally
        {
            Destroy(sign);
        }

        yield return Wait.Seconds(pause);
        dueBlasts = 0;
    }

    private SceneObject ShowBlastSign(SceneObject template, SceneObject button)
    {
        var sign = template.Copy(button);
        sign.LocalPosition = template.LocalPosition;
        sign.LocalScale = Vector3.Zero;
        sign.Require(BlastSignText).Require<TextView>().Text = "+" + dueBlasts.ToString(CultureInfo.InvariantCulture);
        sign.SetActive(true);
        sign.DoScale(1, SwellTime).SetEase(Ease.OutBack);
        return sign;
    }

    /// <summary>Something has arrived at a tournament's button.</summary>
    internal static void Shake(SceneObject icon)
    {
        if (icon.Get<StateAnimator>() is { } animator)
            animator.SetTrigger(ShakeTrigger);
    }
}
