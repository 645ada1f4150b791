/*
 * Shows the ghosts' button on the map when the controller reports a tournament, and opens the list
 * when it is pressed.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The ghosts' button on the map.</summary>
public partial class EpisodeScreen
{
    public SceneObject? btn_CandyTournament;

    private void ListenToGhosts(bool listens)
    {
        // The event is static, so it holds on to this screen until the same handler is removed.
        if (listens) CandyTournamentController.OnTournamentDataFetched += CandyTournamentController_OnTournamentDataFetched;
        else CandyTournamentController.OnTournamentDataFetched -= CandyTournamentController_OnTournamentDataFetched;
    }

    public void CandyTournamentController_OnTournamentDataFetched(bool status) => Show(btn_CandyTournament, status);

    public void OnCandyTournamentPressed(Button button)
    {
        // The badge is forgotten only if Press accepts the tap.
        if (Press(button, GameUIController.ButtonTypes.Circlebutton_orange, nameof(OnCandyTournament))) ForgetBadge(button, CandyTournamentController.BadgeKeys);
    }

    public void OnCandyTournament()
    {
        if (!HasInternet()) return;
        var ghosts = CandyTournamentController.Instance;
        // The list is about to open by hand, so it need not be shown unasked as well.
        ghosts.doShowLeaderboardInEpisode = false;
        Open(ghosts.Windows.List);
    }
}
