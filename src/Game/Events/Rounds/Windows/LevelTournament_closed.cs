/*
 * Announces the end of the tournament when the window is enabled, and carries it out in OnClosed,
 * after the window has closed.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time of the tournament is over. Closing it leads back to the road.</summary>
public sealed class LevelTournament_closed : Component, IWindow
{
    /// <summary>The pictures of both kinds.</summary>
    public SceneObject? img_level5, img_Level10;

    protected override void OnEnable()
    {
        // Read once before the close event is raised, so the pictures do not depend on what its
        // listeners change.
        var kind = LevelTournamentManager.Instance.CurrentTournamentDetails.tournamentType;
        LevelTournamentManager.Instance.InvokeTournamentCloseEvent(kind);
        if (img_level5 != null) img_level5.SetActive(kind == TournamentTypes.Level_5);
        // Whatever is not Level_5 gets this picture, so one of the two is always chosen.
        if (img_Level10 != null) img_Level10.SetActive(kind != TournamentTypes.Level_5);
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.ForgetReturn();
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed()
    {
        LevelTournamentManager.Instance.End();
        EpisodeScreen.LeaveEvent();
    }
}
