using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the results of lost levels have in common: what was left to do, the way to another try, and the attempt in the record.</summary>
public abstract class LostWindow : Component, IBackKeyHandler, IWindow
{
    /// <summary>One row, kept hidden: picture, count left, tick.</summary>
    public SceneObject? ObjectiveTemplate;

    public TextView? TitleText, RemarkText;

    private List<SceneObject> rows = [];

    public bool OnBackButton() => true;

    protected MapReturn Return { get; set; } = new();

    bool IWindow.EndsLevel => true;

    MapReturn? IWindow.Return => Return;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    protected void ShowResult()
    {
        Return = new MapReturn();
        var screen = LevelScreen.Instance!;
        if (screen.Music != null) screen.Music.Stop();
        Object.PlaySound(BoardClips.Instance.LevelFailed);
        if (AudioManager.IsMusicOn && Object.GetSoundSource() is { } music) music.PlayDelayed(2);
        if (Object.Find("LevelFailed-Content/MainContent/Top-Panel/level-fail-heart-fly") is { } heart)
            heart.SetActive(LifeController.Instance == null || LifeController.Instance.HasCostLife);
        ShowObjectives();
        SetTitleText();
    }

    protected void EndShow()
    {
        foreach (var row in rows) Destroy(row);
        rows.Clear();
    }

    public void SetTitleText()
    {
        var level = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);
        if (TitleText != null) TitleText.SetFormattedTextById("txt_levelFailed", new TextPlaceholder("###", level));
    }

    /// <summary>Does nothing if the place of the rows is hidden: the window shows something else there.</summary>
    public void ShowObjectives()
    {
        if (ObjectiveTemplate is not { Parent.ActiveSelf: true }) return;
        var goals = GoalRows.Remaining().ToList();
        rows = GoalRows.Fill(ObjectiveTemplate, goals);
        var (health, _) = GoalRows.BossHealth;
        if (ObjectiveTemplate.Parent!.Find("img-boss") is { } boss)
        {
            boss.SetActive(GoalRows.HasBoss);
            boss.Require("txt-health").Require<TextView>().Text = health;
        }

        var reason = Board.Instance == null ? "" : Board.Instance!.LossReason;
        if (RemarkText != null) RemarkText.SetTextById(reason.Length > 0 ? reason : GoalRows.WasClose(goals) ? "txt_soClose" : "txt_whatWasLeft");
    }

    // ---- The record ----

    /// <summary>Counts the lost try, until the level is won for the first time. At once: the player may leave the game now.</summary>
    public void CountLostTry()
    {
        if (UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, UserProfile.PlayedEventName) is not { } record) return;
        record.LevelType = LevelScreen.Instance!.LevelForm;
        if (record.LevelScore < 1)
        {
            record.LevelRetry++;
            record.CoinBalance = UserProfile.CoinBalance;
        }

        SaveRecord(record);
    }

    private static void SaveRecord(LevelRecord record)
    {
        // This writes the raised number of tries as well; counting it again in the file would count it twice.
        UserProfile.Instance.UpdateLevelRecord(record, true, UserProfile.PlayedEventName);
        // The cloud has rows for the levels of the road alone.
        if (!Constants.IsCloudEnabled || !Internet.IsReachable || MapController.Instance == null || UserProfile.PlayedEventName.Length > 0) return;
        CloudGateway.Instance.UpdateLevel(record);
        if (UserProfile.GetPurchaseCount() > 0) CloudGateway.Instance.UpdateProfile();
    }

    // ---- Buttons ----

    /// <summary>The map opens the window of the level to be played next.</summary>
    public void OnReplayButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled) return;
        Return = Return with { OpensLevelWindow = true };
        this.Tap(button, nameof(OnClose));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
