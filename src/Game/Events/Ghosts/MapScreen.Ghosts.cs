/*
 * Keeps the ghost tournament's button visible only while the tournament runs, by following a
 * static event that ListenToGhosts joins and leaves. A press goes through Press, which gets the
 * name of the method that opens the list.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's button for the tournament of ghosts, which opens its list of players.</summary>
public partial class MapScreen
{
    public SceneObject? GhostTournamentButton;

    private void ListenToGhosts(bool listens)
    {
        if (listens)
            GhostTournamentController.OnRunningChanged += OnGhostTournamentChanged;
        else
            GhostTournamentController.OnRunningChanged -= OnGhostTournamentChanged;
    }

    public void OnGhostTournamentChanged(bool isRunning) => Show(GhostTournamentButton, isRunning);

    public void OnGhostTournamentPressed(Button button)
    {
        // The badge keys are forgotten only when Press returns true.
        if (Press(button, nameof(OpenGhostTournament)))
            ForgetBadge(button, GhostTournamentController.BadgeKeys);
    }

    public void OpenGhostTournament()
    {
        if (!RequireInternet())
            return;
        Open(GhostTournamentController.Instance.Windows.List);
    }
}
