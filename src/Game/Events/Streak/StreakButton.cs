using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's button for the event for wins in a row.</summary>
public sealed class StreakButton : Component
{
    public void OnTrophyTournamentPressed(Button button)
    {
        if (TrophyClock.Instance.RemainingTime <= 0 || !MapTaps.TryTap(null))
            return;
        MapTaps.HideBadge(button, TrophyTournamentManager.BadgeKey);
        if (!MapController.IsMapOnTop)
            return;
        var window = ScreenStack.Instance.OpenScreen("TrophyTournament");
        if (window != null)
            window.Require<TrophyTournamentScreen>().NameButtonContinue();
    }
}
