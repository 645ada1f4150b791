namespace Pelloria.Game;

/// <summary>
/// The map is home and never closes: back closes the buttons of its gear, leads from the levels of an event to those of the
/// road, and from there out of the game. Nothing goes on before the player has agreed to the terms.
/// </summary>
public partial class MapScreen : IWindow
{
    private const float LeaveEventLoading = 2;

    public bool OnBackButton()
    {
        if (AsksForConsent) return false;
        if (Object.GetBelow<SettingsPanel>() is { IsOpen: true } panel) panel.PressMainButton();
        else if (IsEvent) LeaveEvent();
        else Open(ScreenNames.QuitConfirm);
        return false;
    }

    /// <summary>A tournament had hidden the map's levels.</summary>
    void IWindow.OnOpened()
    {
        if (Map != null && !Map.State.IsTheme && IsEvent) Show(Map.Ground, true);
    }

    internal static void LeaveEvent()
    {
        TournamentManager.Instance.Leave();
        GameUIController.Instance.ShowLoadingScreen(LeaveEventLoading, false);
        if (Map == null) return;
        // The way back to its first level, or the window of the next one, may have been under way.
        Map.StopRoutine(nameof(MapController.RewindEvent));
        Map.ForgetReturn();
        Map.State.LeaveTheme();
        Map.State.ShowNewestEpisode();
        Map.DropGround();
        Map.RestartReturn();
    }
}
