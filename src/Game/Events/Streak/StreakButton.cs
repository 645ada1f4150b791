using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map's button for the event for wins in a row, which templates and the cloud call the trophy tournament. It opens
/// the event's window.
/// </summary>
public sealed class StreakButton : Component
{
    public void OnTrophyTournamentPressed(Button button)
    {
        var isRunning = TrophyClock.Instance.RemainingTime > 0;
        if (!isRunning || !ButtonTaps.TryTap(button: null))
            return;
        MapTaps.HideBadge(button, TrophyTournamentManager.BadgeKey);

        // Another window may have opened by itself.
        if (!MapController.IsMapOnTop)
            return;
        var window = ScreenStack.Instance.OpenScreen("TrophyTournament");
        if (window != null)
            window.Require<TrophyTournamentScreen>().OfferToContinue();
    }
}
