using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player on the tournament's map that its time is over. When this window closes, the road returns.
/// </summary>
public sealed class LevelTournamentClosed : Component, IWindow
{
    /// <summary>A picture for each kind of tournament; one of them is shown.</summary>
    public SceneObject? FiveLevelImage,
        TenLevelImage;

    protected override void OnEnable()
    {
        var kind = LevelTournamentManager.Instance.CurrentTournament.Kind;
        // Only says so to other windows and the road. The tournament ends when this window closes.
        LevelTournamentManager.AnnounceEnd(kind);
        if (FiveLevelImage != null)
            FiveLevelImage.SetActive(kind == TimedEventKind.Level_5);
        if (TenLevelImage != null)
            TenLevelImage.SetActive(kind != TimedEventKind.Level_5);
        if (MapController.Instance != null)
            MapController.Instance.ClearTournamentLevel();
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        LevelTournamentManager.Instance.End();
        EventExit.LeaveEvent();
    }
}
