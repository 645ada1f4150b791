using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows on the map what the last win has brought for the leagues' tournament: its stars or blasts fly to the
/// tournament's button.
/// </summary>
public partial class MapController
{
    /// <summary>
    /// Settings key: so many new stars of the last win fly to the tournament. The win sets it, and each new level sets
    /// it back to 0.
    /// </summary>
    internal const string StarsKey = "StarsToAnimate";

    /// <summary>The sign on a tournament's button, and what makes it shake. Map/EventButton has both.</summary>
    private const string PowerIcon = "img-bg/img-power",
        ShakeTrigger = "shakeAnim";

    private const float SwellTime = 0.25f;

    public SceneObject? FlyingStarTemplate,
        StarPosition;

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
        ArePointsDue |= win is { ShowsStars: true } or { ShowsBlasts: true, Blasts: > 0 };
    }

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
    private static bool CountsFor<T>(double timeLeft)
        where T : ISlotTournament => timeLeft > 0 || (Leagues.IsEntryOpen && RunningLeague is T);

    // ---- Stars ----

    /// <summary>
    /// Lets the new stars of the last win appear in a row, one after the other, and fly to the button of their
    /// tournament.
    /// </summary>
    public IEnumerator<Wait> FlyStars()
    {
        const int mostStars = 3,
            firstX = -50,
            distance = 50;
        areStarsDue = false;
        if (
            UserProfile.PlayedEventName.Length > 0
            || !CountsFor<StarTournamentController>(StarTournamentClock.Instance.RemainingTime)
        )
            yield break;
        if (FlyingStarTemplate == null || StarPosition == null)
            yield break;
        var stars = Math.Min(Settings.GetInt(StarsKey), mostStars);
        yield return Wait.Seconds(1);
        for (var star = 0; star < stars; star++)
        {
            var flying = FlyingStarTemplate.Copy(Object, active: false);
            flying.LocalPosition = new Vector3(firstX + star * distance, StarPosition.LocalPosition.Y + 200, -1);
            flying.LocalScale = Vector3.Zero;
            flying.SetActive(true);
            flying.DoScale(1, SwellTime).SetEase(Ease.OutBack);
            StartRoutine(FlyStar(flying));
            yield return Wait.Seconds(0.1f);
        }

        yield return Wait.Seconds(2.6f);
    }

    public IEnumerator<Wait> FlyStar(SceneObject star)
    {
        const float half = 0.35f;
        try
        {
            yield return Wait.Seconds(0.5f);
            if (StarTournamentButton == null || StarTournamentButton.Find(PowerIcon) is not { } icon)
                yield break;
            star.DoScale(1.5f, half).OnComplete(() => star.DoScale(0.7f, half));
            star.DoMove(icon.Position, 2 * half)
                .OnComplete(() =>
                {
                    Shake(icon);
                    Destroy(star);
                    LandPoints();
                });
            yield return Wait.Seconds(2 * half);
            StarTournamentButton.ShowPart("basic_flash", true);
            yield return Wait.Seconds(2);
        }
        finally
        {
            // The map may have been left on the way.
            Destroy(star);
            if (StarTournamentButton != null)
                StarTournamentButton.ShowPart("basic_flash", false);
        }
    }

    /// <summary>A star has arrived at its tournament's button, which gives a jump.</summary>
    public void PulseStarButton()
    {
        const float larger = 1.25f,
            time = 0.25f;
        if (StarTournamentButton == null)
            return;
        var button = StarTournamentButton;
        button
            .DoScale(button.LocalScale * larger, time)
            .SetEase(Ease.InElastic)
            .OnComplete(() => button.DoScale(1, time).SetEase(Ease.OutBounce));
    }

    // ---- Blasts ----

    /// <summary>
    /// Shows above the button of their tournament how many blasts the last win has brought, and lets the number sink
    /// into it.
    /// </summary>
    public IEnumerator<Wait> FlyBlasts()
    {
        if (dueBlasts <= 0 || UserProfile.PlayedEventName.Length > 0)
            yield break;
        if (
            BlastTournamentButton == null
            || !CountsFor<BlastTournamentController>(BlastTournamentClock.Instance.RemainingTime)
        )
            yield break;
        yield return Wait.Seconds(1);
        if (BlastTournamentButton.Find("blast_collect_tour") is not { } sign)
            yield break;
        var shown = sign.Copy(BlastTournamentButton);
        shown.LocalPosition = sign.LocalPosition;
        shown.LocalScale = Vector3.Zero;
        shown.Require("+5").Require<TextView>().Text = "+" + dueBlasts.ToString(CultureInfo.InvariantCulture);
        shown.SetActive(true);
        shown.DoScale(1, SwellTime).SetEase(Ease.OutBack);
        try
        {
            yield return Wait.Seconds(1.1f);
            if (BlastTournamentButton.Find(PowerIcon) is { } icon)
            {
                Shake(icon);
                shown.DoMove(icon.Position, SwellTime).SetEase(Ease.InSine);
                shown.DoScale(0, SwellTime).SetEase(Ease.InSine);
            }

            LandPoints();
            yield return Wait.Seconds(1);
        }
        finally
        {
            Destroy(shown);
        }

        yield return Wait.Seconds(1);
        dueBlasts = 0;
    }

    private static void Shake(SceneObject icon)
    {
        if (icon.Get<StateAnimator>() is { } animator)
            animator.SetTrigger(ShakeTrigger);
    }
}
