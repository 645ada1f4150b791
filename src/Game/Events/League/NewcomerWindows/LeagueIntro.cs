using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that explains the leagues. Before a player's first tournament it opens by itself, and the invitation to
/// that tournament follows.
/// </summary>
public sealed class LeagueIntro : Component, IWindow
{
    public SceneObject? TimerContainer;

    /// <summary>The time until the tournament ends is left out. <see cref="Open"/> sets this before OnStart.</summary>
    private bool hidesTimer;

    /// <summary>The invitation to the tournament follows.</summary>
    private bool leadsToEntry;

    internal static void Open(bool hidesTimer)
    {
        var window = ScreenStack.Instance.OpenScreen("League_Intro");
        if (window != null && window.Get<LeagueIntro>() is { } introduction)
            introduction.hidesTimer = hidesTimer;
    }

    protected override void OnEnable() => Analytics.Instance.LogScreen("league_info");

    protected override void OnStart()
    {
        if (NewcomerWindows.Introduction.IsDue)
        {
            NewcomerWindows.Introduction.MarkSeen();
            // A player who has won their way in meanwhile needs no invitation.
            leadsToEntry = LeagueManager.Instance.Entry.IsOpen;
        }

        // The time is that of the tournament in which the player has a place.
        var showsTimer = LeagueTournaments.HasPlace && !hidesTimer && !leadsToEntry;
        TimerContainer.SetShown(showsTimer);
    }

    public void OnOkButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (leadsToEntry)
            LeagueWindows.QueueInvitation(isNext: true);
    }
}
