using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Five levels won in a row also bring points to the league's tournament and to that of the ghosts. They are paid at
/// once, and then the tournament's map shows how icons fly to the buttons of both.
/// </summary>
public sealed class RoundsPoints : Component
{
    /// <summary>The icons that fly; each is copied three times.</summary>
    public SceneObject? StarIcon,
        BlastIcon,
        GhostIcon;

    /// <summary>An icon turns towards the button, and arrives there.</summary>
    [Names(NameOf.Sound)]
    public string WhooshSound = "",
        HitSound = "";

    private LeagueButtons LeagueButtons => Object.Require<LeagueButtons>();

    private static bool IsLeagueRunning =>
        LeagueTournaments.Current is { IsRunning: true, EndClock.RemainingTime: > 0 };

    internal IEnumerator<Wait> Pay()
    {
        PointBank.HandOverAll();
        if (IsLeagueRunning)
            yield return StartRoutine(FlyToLeague());
        if (GhostTournamentController.Instance.IsRunning)
            yield return StartRoutine(FlyToGhosts());
    }

    private IEnumerator<Wait> FlyToLeague()
    {
        const float timeBefore = 1,
            timeAfter = 3;
        var (button, icon, placeName) =
            LeagueTournaments.Current is BlastTournamentController
                ? (LeagueButtons.BlastButton, BlastIcon, "btn-tournament")
                : (LeagueButtons.StarButton, StarIcon, "btn-startournament");
        if (button == null || icon == null || Object.Find("SafeArea/EventButtonsContainer") is not { } holder)
            yield break;

        var copy = LeagueButtonCopy.Show(button, holder, placeName);
        yield return Wait.Seconds(timeBefore);
        FlyThree(icon, copy.Find(LeagueFlights.PowerIcon) is { } power ? power : copy);
        yield return Wait.Seconds(timeAfter);
        Destroy(copy);
    }

    private IEnumerator<Wait> FlyToGhosts()
    {
        const float timeBefore = 1,
            timeAfter = 1;
        yield return Wait.Seconds(timeBefore);
        var button = Object.Require<GhostButton>().Button;
        if (button != null && GhostIcon != null)
            FlyThree(GhostIcon, button.Find("img-bg/img-ghost/img-power") is { } ghost ? ghost : button);
        yield return Wait.Seconds(timeAfter);
    }

    /// <summary>Three copies of an icon grow side by side in the middle of the map, and fly to a button.</summary>
    private void FlyThree(SceneObject icon, SceneObject target)
    {
        const float distance = 50;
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
                onArrival: () => Arrive(flying)
            );
        }
    }

    private void Arrive(SceneObject icon)
    {
        PulseStarButton();
        Object.PlaySound(HitSound);
        Destroy(icon);
    }

    private void PulseStarButton()
    {
        const float larger = 1.25f,
            time = 0.25f;
        if (LeagueButtons.StarButton == null)
            return;
        var button = LeagueButtons.StarButton;
        button
            .DoScale(button.LocalScale * larger, time)
            .SetEase(Ease.InElastic)
            .OnComplete(() => button.DoScale(1, time).SetEase(Ease.OutBounce));
    }
}
