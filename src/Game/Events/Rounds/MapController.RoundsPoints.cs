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
        const string buttons = "SafeArea/EventButtonsContainer";
        var isBlast = RunningLeague is BlastTournamentController;
        var (button, icon) = isBlast
            ? (BlastTournamentButton, TournamentBlastImage)
            : (StarTournamentButton, TournamentStarImage);
        if (button == null || icon == null || Object.Find(buttons) is not { } holder)
            yield break;
        button.ShowPart("img-timer-bg/Container-LeagueCountDown", false);
        button.ShowPart("img-timer-bg/Container-LeagueStart", true);
        button.SetActive(true);
        var copy = button.Copy(holder);
        copy.LocalScale = Vector3.One;
        copy.LocalAngle = 0;
        if (
            Object.Find($"{buttons}/{(isBlast ? "btn-tournament" : "btn-startournament")}") is { Rect: { } place }
            && copy.Rect is { } rect
        )
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.AnchoredPosition) = (
                place.AnchorMin,
                place.AnchorMax,
                place.Pivot,
                place.AnchoredPosition
            );
        copy.SetActive(true);
        yield return Wait.Seconds(1);
        FlyThree(icon, copy.Find(PowerIcon) is { } power ? power : copy);
        yield return Wait.Seconds(3);
        Destroy(copy);
    }

    public IEnumerator<Wait> FlyGhostsToTournament()
    {
        yield return Wait.Seconds(1);
        if (GhostTournamentButton != null && TournamentGhostImage != null)
            FlyThree(
                TournamentGhostImage,
                GhostTournamentButton.Find("img-bg/img-ghost/img-power") is { } ghost ? ghost : GhostTournamentButton
            );
        yield return Wait.Seconds(1);
    }

    private void FlyThree(SceneObject icon, SceneObject target)
    {
        for (var i = 0; i < 3; i++)
        {
            var flying = icon.Copy(Object, active: false);
            flying.LocalPosition = new Vector3(50 * i - 50, 0, -1);
            flying.LocalScale = Vector3.Zero;
            flying.SetActive(true);
            flying
                .GetOrAdd<TournamentStarFlight>()
                .StartAnimation(flying.Position, target.Position, number: i + 1, pulsesButton: true);
        }
    }
}
