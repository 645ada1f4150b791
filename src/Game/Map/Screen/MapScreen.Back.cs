namespace Pelloria.Game;

/// <summary>
/// The map is home and never closes: back closes the buttons of its gear, leads from the levels of an event to those of
/// the road, and from there out of the game. Nothing goes on before the player has agreed to the terms.
/// </summary>
public partial class MapScreen : IWindow
{
    /// <summary>Seconds of the loading picture on the way back to the road.</summary>
    private const float LeaveEventLoading = 2;

    public bool OnBackButton()
    {
        if (AsksForConsent)
            return false;
        if (Object.GetBelow<SettingsPanel>() is { IsOpen: true } panel)
            panel.PressMainButton();
        else if (IsEvent)
            LeaveEvent();
        else
            Open(ScreenNames.QuitConfirm);
        return false;
    }

    /// <summary>Shows the levels again that a level of a tournament has hidden.</summary>
    void IWindow.OnOpened()
    {
        if (Map != null && !Map.State.IsSeason && IsEvent)
            Show(Map.Ground, true);
    }

    /// <summary>Leads from the levels of a tournament or a season back to the road.</summary>
    internal static void LeaveEvent()
    {
        TournamentManager.Instance.Leave();
        GameUIController.Instance.ShowLoadingScreen(LeaveEventLoading, false);
        if (Map == null)
            return;
        // The pin may be on its way back to the first level, and the window of the next level about to open.
        Map.Object.Require<RoundsRewind>().Stop();
        Map.ForgetReturn();
        Map.State.LeaveSeason();
        Map.State.ShowNewestEpisode();
        Map.DropGround();
        Map.RestartReturn();
    }
}
