using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows on the map what the last win has brought for the leagues' tournament. Its blasts fly to the tournament's
/// button here, its stars in MapController.LeagueStars.
/// </summary>
public partial class MapController
{
    /// <summary>The sign on a tournament's button, and what makes it shake. Map/EventButton has both.</summary>
    private const string PowerIcon = "img-bg/img-power",
        ShakeTrigger = "shakeAnim";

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

    private void NotePoints(WonLevel? win)
    {
        if (win is null)
            return;
        areStarsDue |= win.ShowsStars;
        if (win.ShowsBlasts)
            dueBlasts = win.Blasts;

        var hasWonBlasts = win.ShowsBlasts && win.Blasts > 0;
        ArePointsDue |= win.ShowsStars || hasWonBlasts;
    }

    /// <summary>From now on the tournament's button shows the player's new place.</summary>
    private void LandPoints()
    {
        if (!ArePointsDue)
            return;
        ArePointsDue = false;
        foreach (var place in Object.GetAllBelow<LeagueUserRank>())
            place.Refresh();
    }

    /// <summary>The player leaves the map. What has not flown by now is no news at the next return.</summary>
    private void ForgetFlights()
    {
        areStarsDue = false;
        dueBlasts = 0;
        LandPoints();
    }

    /// <summary>The player takes part in the tournament, or is getting into it.</summary>
    private static bool IsTakingPart(ISlotTournament tournament) =>
        tournament.EndClock.RemainingTime > 0 || (Leagues.Entry.IsOpen && RunningLeague == tournament);

    /// <summary>
    /// Shows above the button of their tournament how many blasts the last win has brought, and lets the number sink
    /// into it.
    /// </summary>
    public IEnumerator<Wait> FlyBlasts()
    {
        const float readingTime = 1.1f,
            pause = 1;
        if (dueBlasts <= 0 || UserProfile.PlayedEventName.Length > 0)
            yield break;
        if (BlastTournamentButton == null || !IsTakingPart(BlastTournamentController.Instance))
            yield break;

        yield return Wait.Seconds(pause);
        if (BlastTournamentButton.Find(BlastSign) is not { } template)
            yield break;

        var sign = ShowBlastSign(template, BlastTournamentButton);
        try
        {
            yield return Wait.Seconds(readingTime);
            if (BlastTournamentButton.Find(PowerIcon) is { } icon)
            {
                Shake(icon);
                sign.DoMove(icon.Position, SwellTime).SetEase(Ease.InSine);
                sign.DoScale(0, SwellTime).SetEase(Ease.InSine);
            }

            LandPoints();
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

    private static void Shake(SceneObject icon)
    {
        if (icon.Get<StateAnimator>() is { } animator)
            animator.SetTrigger(ShakeTrigger);
    }
}
