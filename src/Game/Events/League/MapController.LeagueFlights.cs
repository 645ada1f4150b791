using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Stars and blasts of the last level fly to their tournaments.</summary>
public partial class MapController
{
    private const string PowerIcon = "img-bg/img-power", ShakeTrigger = "shakeAnim";
    private const float SwellTime = 0.25f;

    /// <summary>Settings key: stars of the last win that fly to the tournament.</summary>
    internal const string StarsKey = "StarsToAnimate";

    public SceneObject? FlyingStarTemplate, StarPosition;

    /// <summary>The last win has brought stars that have not flown to their tournament yet.</summary>
    private bool areStarsDue;

    /// <summary>Blasts of the last win that have not flown to their tournament yet.</summary>
    private int dueBlasts;

    /// <summary>The last win has brought points that have not landed yet. Until then the button of their tournament keeps the old place.</summary>
    internal static bool ArePointsDue { get; private set; }

    private void NotePoints(WonLevel? win)
    {
        if (win is null) return;
        areStarsDue |= win.ShowsStars;
        if (win.ShowsBlasts) dueBlasts = win.Blasts;
        ArePointsDue |= win is { ShowsStars: true } or { ShowsBlasts: true, Blasts: > 0 };
    }

    private void LandPoints()
    {
        if (!ArePointsDue) return;
        ArePointsDue = false;
        foreach (var place in Object.GetAllBelow<LeagueUserRank>()) place.Refresh();
    }

    public IEnumerator<Wait> FlyStars()
    {
        areStarsDue = false;
        var counts = StarTournamentClock.Instance.RemainingTime > 0
            || (Leagues.IsEntryOpen && RunningLeague is StarTournamentController);
        if (UserProfile.PlayedEventName.Length > 0 || !counts || FlyingStarTemplate == null || StarPosition == null) yield break;
        var stars = Settings.GetInt(StarsKey);
        yield return Wait.Seconds(1);
        var x = -50;
        for (var star = Math.Max(4 - stars, 1); star <= 3; star++, x += 50)
        {
            var flying = FlyingStarTemplate.Copy(Object, active: false);
            flying.LocalPosition = new Vector3(x, StarPosition.LocalPosition.Y + 200, -1);
            flying.LocalScale = Vector3.Zero;
            flying.SetActive(true);
            flying.DoScale(1, SwellTime).SetEase(Ease.OutBack);
            StartRoutine(FlyStar(flying));
            yield return Wait.Seconds(0.1f);
        }

        yield return Wait.Seconds(2.6f);
    }

    public IEnumerator<Wait> FlyStar(SceneObject tournamentStar)
    {
        const float half = 0.35f;
        try
        {
            yield return Wait.Seconds(0.5f);
            if (StarTournamentButton == null || StarTournamentButton.Find(PowerIcon) is not { } icon) yield break;
            tournamentStar.DoScale(1.5f, half).OnComplete(() => tournamentStar.DoScale(0.7f, half));
            tournamentStar.DoMove(icon.Position, 2 * half).OnComplete(() =>
            {
                Shake(icon);
                Destroy(tournamentStar);
                LandPoints();
            });
            yield return Wait.Seconds(2 * half);
            StarTournamentButton.ShowPart("basic_flash", true);
            yield return Wait.Seconds(2);
        }
        finally
        {
            // The map may have been left on the way.
            Destroy(tournamentStar);
            if (StarTournamentButton != null) StarTournamentButton.ShowPart("basic_flash", false);
        }
    }

    public IEnumerator<Wait> FlyBlasts()
    {
        var counts = BlastTournamentClock.Instance.RemainingTime > 0
            || (Leagues.IsEntryOpen && RunningLeague is BlastTournamentController);
        if (dueBlasts <= 0 || UserProfile.PlayedEventName.Length > 0 || !counts || BlastTournamentButton == null) yield break;
        yield return Wait.Seconds(1);
        if (BlastTournamentButton.Find("blast_collect_tour") is not { } sign) yield break;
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

    /// <summary>What has not flown by the time the map is left is no news at the next return.</summary>
    private void ForgetFlights()
    {
        areStarsDue = false;
        dueBlasts = 0;
        LandPoints();
    }

    private static void Shake(SceneObject icon)
    {
        if (icon.Get<StateAnimator>() is { } animator) animator.SetTrigger(ShakeTrigger);
    }

    /// <summary>A star has arrived: its button gives a jump.</summary>
    public void PulseStarButton()
    {
        const float larger = 1.25f, time = 0.25f;
        if (StarTournamentButton == null) return;
        var button = StarTournamentButton;
        button.DoScale(button.LocalScale * larger, time).SetEase(Ease.InElastic).OnComplete(() => button.DoScale(1, time).SetEase(Ease.OutBounce));
    }
}
