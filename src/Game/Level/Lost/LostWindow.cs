using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of the windows that show the result of a lost level: what was left to do, and the button for another try.
/// When such a window closes, the player is back on the map.
/// </summary>
public abstract class LostWindow : Component, ICloseHandler, IWindow
{
    /// <summary>Seconds between the sound of the loss and the window's own music.</summary>
    private const float MusicDelay = 2;

    /// <summary>A hidden row for one goal, see <see cref="GoalsLeft.AddRows"/>.</summary>
    public SceneObject? ObjectiveTemplate;

    public TextView? TitleText;

    /// <summary>Says why the level was lost, or how close the player was.</summary>
    public TextView? RemarkText;

    /// <summary>The rows made from the template. They go when the window closes.</summary>
    private List<SceneObject> rows = [];

    /// <summary>What the map is told when the window has closed.</summary>
    protected FinishedLevel ResultForMap { get; set; } = new();

    bool IWindow.EndsLevel => true;

    FinishedLevel? IWindow.ResultForMap => ResultForMap;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    public bool OnCloseRequested() => true;

    /// <summary>
    /// Called first when the window opens. What a window adds to <see cref="ResultForMap"/> comes after it.
    /// </summary>
    protected void ShowResult()
    {
        // The window may be the one that was hidden after an earlier loss.
        ResultForMap = new FinishedLevel();
        ChangeMusic();
        // A heart flies away if the level has cost a life.
        if (Object.Find("LevelFailed-Content/MainContent/Top-Panel/level-fail-heart-fly") is { } heart)
            heart.SetActive(LifeController.Instance == null || LifeController.Instance.HasCostLife);
        ShowGoalsLeft();
        SetTitleText();
    }

    protected void ClearResult()
    {
        foreach (var row in rows)
            Destroy(row);
        rows.Clear();
    }

    private void ChangeMusic()
    {
        var screen = LevelScreen.Instance!;
        if (screen.Music != null)
            screen.Music.Stop();
        Object.PlaySound(BoardClips.Instance.LevelFailed);
        if (AudioManager.IsMusicOn && Object.GetSoundSource() is { } music)
            music.PlayDelayed(MusicDelay);
    }

    private void SetTitleText()
    {
        if (TitleText != null)
            TitleText.SetFormattedTextById("txt_levelFailed", UserProfile.CurrentLevel);
    }

    /// <summary>Does nothing if the place of the rows is hidden: the window shows something else there.</summary>
    private void ShowGoalsLeft()
    {
        if (ObjectiveTemplate is not { Parent.ActiveSelf: true })
            return;
        var goals = GoalsLeft.Find();
        rows = GoalsLeft.AddRows(ObjectiveTemplate, goals);
        if (ObjectiveTemplate.Parent!.Find("img-boss") is { } boss)
            ShowBoss(boss);
        if (RemarkText != null)
            RemarkText.SetTextById(ChooseRemark(goals));
    }

    private static void ShowBoss(SceneObject boss)
    {
        boss.SetActive(RemainingBossHealth.HasBoss);
        boss.Require("txt-health").Require<TextView>().Text = RemainingBossHealth.HealthText;
    }

    /// <returns>The id of a text.</returns>
    private static string ChooseRemark(List<GoalLeft> goals)
    {
        var reason = Board.Instance == null ? "" : Board.Instance.LossReason;
        if (reason.Length > 0)
            return reason;
        return GoalsLeft.WasClose(goals) ? "txt_soClose" : "txt_whatWasLeft";
    }

    // ---- Buttons ----

    /// <summary>Another try: back on the map, the window of the current level opens.</summary>
    public void OnReplayButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        ResultForMap = ResultForMap with { OpensLevelWindow = true };
        this.CloseWithTap(button);
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
