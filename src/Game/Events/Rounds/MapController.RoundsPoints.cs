using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Five levels won in a row also bring points to the league's tournament and to that of the ghosts. They are paid at
/// once, and then the tournament's map shows how icons fly to the buttons of both.
/// </summary>
public partial class MapController
{
    /// <summary>The icons that fly; each is copied three times.</summary>
    public SceneObject? TournamentStarImage,
        TournamentBlastImage,
        TournamentGhostImage;

    private IEnumerator<Wait> PayTournaments()
    {
        LevelTournamentManager.HandOverPoints();
        if (IsLeagueRunning())
            yield return StartRoutine(FlyPointsToLeague());
        if (Ghosts.IsRunning)
            yield return StartRoutine(FlyGhostsToTournament());
    }

    /// <summary>
    /// The league's button is hidden on this map. A copy of it appears for a moment, and receives the icons.
    /// </summary>
    public IEnumerator<Wait> FlyPointsToLeague()
    {
        const float timeBefore = 1,
            timeAfter = 3;
        var isBlast = RunningLeague is BlastTournamentController;
        var button = isBlast ? BlastTournamentButton : StarTournamentButton;
        var icon = isBlast ? TournamentBlastImage : TournamentStarImage;
        if (button == null || icon == null || Object.Find("SafeArea/EventButtonsContainer") is not { } holder)
            yield break;

        var copy = CopyLeagueButton(button, holder);
        if (holder.Find(isBlast ? "btn-tournament" : "btn-startournament") is { } place)
            MoveTo(place, copy);
        copy.SetActive(true);
        yield return Wait.Seconds(timeBefore);
        FlyThree(icon, copy.Find(PowerIcon) is { } power ? power : copy);
        yield return Wait.Seconds(timeAfter);
        Destroy(copy);
    }

    /// <summary>The copy has no countdown, and stands upright in its full size.</summary>
    private static SceneObject CopyLeagueButton(SceneObject button, SceneObject holder)
    {
        button.ShowPart("img-timer-bg/Container-LeagueCountDown", false);
        button.ShowPart("img-timer-bg/Container-LeagueStart", true);
        button.SetActive(true);
        var copy = button.Copy(holder);
        copy.LocalScale = Vector3.One;
        copy.LocalAngle = 0;
        return copy;
    }

    private static void MoveTo(SceneObject place, SceneObject moved)
    {
        if (place.Rect is not { } target || moved.Rect is not { } rect)
            return;
        rect.AnchorMin = target.AnchorMin;
        rect.AnchorMax = target.AnchorMax;
        rect.Pivot = target.Pivot;
        rect.AnchoredPosition = target.AnchoredPosition;
    }

    public IEnumerator<Wait> FlyGhostsToTournament()
    {
        const float timeBefore = 1,
            timeAfter = 1;
        yield return Wait.Seconds(timeBefore);
        if (GhostTournamentButton != null && TournamentGhostImage != null)
        {
            var ghost = GhostTournamentButton.Find("img-bg/img-ghost/img-power");
            FlyThree(TournamentGhostImage, ghost != null ? ghost : GhostTournamentButton);
        }

        yield return Wait.Seconds(timeAfter);
    }

    /// <summary>Three copies of an icon grow side by side in the middle of the map, and fly to a button.</summary>
    private void FlyThree(SceneObject icon, SceneObject target)
    {
        const float distance = 50;
        for (var number = 1; number <= 3; number++)
        {
            var flying = icon.Copy(Object, active: false);
            var fromMiddle = number - 2;
            flying.LocalPosition = new Vector3(distance * fromMiddle, 0, -1);
            flying.LocalScale = Vector3.Zero;
            flying.SetActive(true);
            flying
                .GetOrAdd<TournamentStarFlight>()
                .StartAnimation(flying.Position, target.Position, number, pulsesButton: true);
        }
    }
}
