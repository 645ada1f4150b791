using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the results of lost levels have in common: what was left to do, the way to another try, and the attempt in the record.</summary>
public abstract class LostWindow : Component, INavigationController, IWindow
{
    /// <summary>One row, kept hidden: picture, count left, tick.</summary>
    public SceneObject? ObjectiveTemplate;

    public TextView? title, remark;

    /// <summary>The level had a boss.</summary>
    public bool IsMoleEnabled;

    public LevelData? data;

    private List<SceneObject> rows = [];

    public bool OnBackButton() => true;

    protected MapReturn Return { get; set; } = new();

    bool IWindow.EndsLevel => true;

    MapReturn? IWindow.Return => Return;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    protected void ShowResult()
    {
        Return = new MapReturn();
        var screen = GamePlayUI.instance!;
        screen.HasWatchedVideoInRescue = false;
        if (screen.gameplayBG != null) screen.gameplayBG.Stop();
        Object.audio_playOneShot(GamePlaySounds.instance.LevelFailedSound);
        if (AudioManager.MusicStatus && Object.audioSource() is { } music) music.PlayDelayed(2);
        if (Object.Find("LevelFailed-Content/MainContent/Top-Panel/level-fail-heart-fly") is { } heart)
            heart.SetActive(LifeController.instance == null || LifeController.instance.HasCostLife);
        ShowLevelObjective();
        SetTitleText();
    }

    protected void EndShow()
    {
        foreach (var row in rows) Destroy(row);
        rows.Clear();
        IsMoleEnabled = false;
    }

    public void SetTitleText()
    {
        var level = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);
        if (title != null) title.setFormattedTextWithID("txt_levelFailed", new TextFormation("###", level));
    }

    /// <summary>Does nothing if the place of the rows is hidden: the window shows something else there.</summary>
    public void ShowLevelObjective()
    {
        if (ObjectiveTemplate is not { Parent.ActiveSelf: true }) return;
        var goals = GoalRows.Remaining().ToList();
        rows = GoalRows.Fill(ObjectiveTemplate, goals);
        var (health, _) = GoalRows.BossHealth;
        IsMoleEnabled = GoalRows.HasBoss;
        if (ObjectiveTemplate.Parent!.Find("img-boss") is { } boss)
        {
            boss.SetActive(IsMoleEnabled);
            boss.Require("txt-health").Require<TextView>().Text = health;
        }

        var reason = GamePlay.instance == null ? "" : GamePlay.instance!.LossReason;
        if (remark != null) remark.setTextWithID(reason.Length > 0 ? reason : GoalRows.WasClose(goals) ? "txt_soClose" : "txt_whatWasLeft", false);
    }

    // ---- The record ----

    /// <summary>Counts the lost try, until the level is won for the first time. At once: the player may leave the game now.</summary>
    public void SetOtherData()
    {
        data = UserProfile.instance.GetLevelData(UserProfile.CurrentLevel, UserProfile.RunningEvent);
        if (data is null) return;
        data.LevelType = GamePlayUI.instance!.levelType;
        if (data.LevelScore < 1)
        {
            data.LevelRetry++;
            data.CoinBalance = UserProfile.CurrencyBalance;
        }

        UpdateData();
    }

    public void UpdateData()
    {
        if (data is null) return;
        // This writes the raised number of tries as well; counting it again in the file would count it twice.
        UserProfile.instance.UpdateLevelData(data, true, UserProfile.RunningEvent);
        // The cloud has rows for the levels of the road alone.
        if (!Constants.AWSSync || !Internet.IsReachable || EpisodeScreenManager.instance == null || UserProfile.RunningEvent.Length > 0) return;
        DataBaseManager.instance.UpdateUserLevelData(data);
        if (UserProfile.GetTotalInAppCount() > 0) DataBaseManager.instance.UpdateUserProfileData();
    }

    // ---- Buttons ----

    /// <summary>The map opens the window of the level to be played next.</summary>
    public void OnReplayButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        Return = Return with { OpensLevelWindow = true };
        this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
