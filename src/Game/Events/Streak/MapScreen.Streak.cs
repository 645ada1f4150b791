using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's button for the event for wins in a row.</summary>
public partial class MapScreen
{
    public void OnTrophyTournamentPressed(Button button)
    {
        if (TrophyClock.Instance.RemainingTime <= 0 || !Press(null))
            return;
        ForgetBadge(button, TrophyTournamentManager.BadgeKey);
        if (!MapController.IsMapOnTop)
            return;
        var window = Stack.OpenScreen("TrophyTournament");
        if (window != null)
            window.Require<TrophyTournamentScreen>().NameButtonContinue();
    }
}
