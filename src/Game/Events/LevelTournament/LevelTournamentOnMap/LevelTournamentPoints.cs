using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tournament over five levels also brings points to the leagues and to the tournament of ghosts, but only at its
/// end. Pays them, and lets icons fly over its map to the buttons of both.
/// </summary>
public sealed class LevelTournamentPoints : Component
{
    /// <summary>The icons that fly; each is copied three times.</summary>
    public SceneObject? StarIcon,
        BlastIcon,
        GhostIcon;

    /// <summary>An icon turns towards the button, and arrives there.</summary>
    [Names(NameOf.Sound)]
    public string WhooshSound = "",
        HitSound = "";

    private static bool IsLeagueRunning =>
        LeagueTournaments.Current is { IsRunning: true, EndClock.RemainingTime: > 0 };

    /// <summary>Ten levels have brought their points one by one: nothing is left to pay for them.</summary>
    internal IEnumerator<Wait> PayOut()
    {
        if (!TimedEvents.Instance.HasFiveLevels)
            yield break;
        PointBanks.PayOut();
        if (IsLeagueRunning)
            yield return StartRoutine(FlyToLeague());
        if (GhostTournamentController.Instance.IsRunning)
            yield return StartRoutine(FlyToGhosts());
    }

    // ---- Icons fly to a button ----

    private IEnumerator<Wait> FlyToLeague()
    {
        const float pauseBefore = 1,
            pauseAfter = 0.75f;
        var buttons = Object.Require<LeagueButtons>();
        var isBlast = LeagueTournaments.CurrentKind == LeagueTournamentType.Blast;
        var (button, icon, placeName) = isBlast
            ? (buttons.BlastButton, BlastIcon, "btn-tournament")
            : (buttons.StarButton, StarIcon, "btn-startournament");
        if (button == null || icon == null || Object.Find("SafeArea/EventButtonsContainer") is not { } holder)
            yield break;

        var copy = LeagueButtonCopy.Show(button, holder, placeName);
        yield return Wait.Seconds(pauseBefore);
        FlyThree(icon, copy);
        yield return Wait.Seconds(TournamentIconFlight.WholeTime + pauseAfter);
        Destroy(copy);
    }

    private IEnumerator<Wait> FlyToGhosts()
    {
        const float pauseBefore = 1,
            pauseAfter = 1;
        yield return Wait.Seconds(pauseBefore);
        var button = Object.Require<GhostButton>().Button;
        if (button != null && GhostIcon != null)
            FlyThree(GhostIcon, button);
        yield return Wait.Seconds(pauseAfter);
    }

    /// <summary>Three copies of an icon grow side by side in the middle of the map, and fly to a button.</summary>
    private void FlyThree(SceneObject icon, SceneObject button)
    {
        const float distance = 50;
        var target = button.Find(LeagueFlights.PowerIcon) is { } sign ? sign : button;
        for (var fromMiddle = -1; fromMiddle <= 1; fromMiddle++)
        {
            var flying = icon.Copy(Object, active: false);
            flying.LocalPosition = new Vector3(distance * fromMiddle, 0, -1);
            flying.LocalScale = Vector3.Zero;
            flying.SetActive(true);
            TournamentIconFlight.Start(
                flying,
                target.Position,
                fromMiddle,
                onTurn: () => Object.PlaySound(WhooshSound),
                onArrival: () => Arrive(flying, button)
            );
        }
    }

    private void Arrive(SceneObject icon, SceneObject button)
    {
        Object.PlaySound(HitSound);
        Destroy(icon);
        if (button != null)
            Pulse(button);
    }

    private static void Pulse(SceneObject button)
    {
        const float larger = 1.25f,
            time = 0.25f;
        button
            .DoScale(larger, time)
            .SetEase(Ease.InElastic)
            .OnComplete(() => button.DoScale(1, time).SetEase(Ease.OutBounce));
    }
}
