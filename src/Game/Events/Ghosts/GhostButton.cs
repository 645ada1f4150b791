/*
 * Shows or hides the map's button when OnRunningChanged is raised, and opens the list window on a
 * tap if RequireInternet allows it.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's button for the tournament of ghosts, which opens its list of players.</summary>
public sealed class GhostButton : MapListener
{
    public SceneObject? Button;

    protected override void Listen() => GhostTournamentController.OnRunningChanged += Show;

    protected override void StopListening() => GhostTournamentController.OnRunningChanged -= Show;

    internal void Show(bool isShown)
    {
        if (Button != null)
            Button.SetActive(isShown);
    }

    public void OnGhostTournamentPressed(Button button)
    {
        // The badge is hidden only if Tap returns true; otherwise it stays for the next tap.
        if (this.Tap(button, nameof(OpenList)))
            MapTaps.HideBadge(button, GhostTournamentController.BadgeKeys);
    }

    public void OpenList()
    {
        if (MapTaps.RequireInternet())
            MapTaps.OpenWindow(GhostTournamentController.Instance.Windows.List);
    }
}
