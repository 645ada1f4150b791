using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The result of a lost level: what was left to do, and the way to another try. It notes the attempt in the record.</summary>
public sealed class LevelFail : Component, INavigationController, IWindow
{
    private const string Tick = "cheak-mark";

    /// <summary>With fewer pieces left the player was close.</summary>
    private const int ManyPieces = 6;

    /// <summary>One row, kept hidden: picture, count left, tick.</summary>
    public SceneObject? ObjectiveTemplate;

    public TextView? title, remark;

    /// <summary>The level had a boss.</summary>
    public bool IsMoleEnabled;

    public LevelData? data;

    private readonly List<SceneObject> rows = [];

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("level_failed");
        var screen = GamePlayUI.instance!;
        screen.isGamePaused = true;
        screen.HasWatchedVideoInRescue = false;
        if (screen.gameplayBG != null) screen.gameplayBG.Stop();
        Object.audio_playOneShot(GamePlaySounds.instance.LevelFailedSound);
        if (Object.Find("LevelFailed-Content/MainContent/Top-Panel/level-fail-heart-fly") is { } heart)
            heart.SetActive(LifeController.instance == null || LifeController.instance!.CheckForInfiniteEnergyTimer() <= 0);
        ShowLevelObjective(screen);
        SetOtherData();
        CallLater(nameof(SetTitleText), 0.1f);
    }

    protected override void OnDisable()
    {
        CancelCalls(nameof(SetTitleText));
        foreach (var row in rows) Destroy(row);
        rows.Clear();
        IsMoleEnabled = false;
    }

    public bool OnBackButton() => true;

    bool IWindow.EndsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    public void SetTitleText()
    {
        var level = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);
        if (title != null) title.setFormattedTextWithID("txt_levelFailed", new TextFormation("###", level));
    }

    /// <summary>Counts the lost try, until the level is won for the first time. At once: the player may leave the game now.</summary>
    public void SetOtherData()
    {
        var records = GamePlayUI.IsMapSpecial ? UserProfile.ThemelevelDetails : UserProfile.LevelDetails;
        data = records.Find(record => record.LevelNo == UserProfile.CurrentLevel);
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
        if (Constants.AWSSync && Internet.IsReachable && EpisodeScreenManager.instance != null && !GamePlayUI.IsMapSpecial)
            DataBaseManager.instance.UpdateUserLevelData(data);
    }

    // ---- Buttons ----

    /// <summary>The map opens the window of the same level.</summary>
    public void OnReplayButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance!.EpisodeData._callBoostScreen = true;
        this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.OnBackButtonPressed(true);

    private void ShowLevelObjective(GamePlayUI screen)
    {
        if (ObjectiveTemplate == null || screen.ObjectiveRoot == null) return;
        var missing = 0;
        foreach (var from in screen.ObjectiveRoot.Children.Where(row => row.ActiveSelf))
        {
            var left = from.Require(ObjectiveRow.Count).Require<TextView>().Text.TryParseInt(0);
            missing += left;
            AddRow(from.Require(ObjectiveRow.Icon).Require<ImageView>().Sprite, left);
        }

        // Points have no row at the head of the screen.
        var board = GamePlay.instance;
        if (rows.Count == 0 && board != null && board.IsOpen(Objective.Score)) AddRow("star-small", board.targetScore - board.levelScore);

        IsMoleEnabled = screen.BossObjectiveContainer != null && screen.BossObjectiveContainer.Children.Any(row => row.ActiveSelf);
        if (ObjectiveTemplate.Parent!.Find("img-boss") is { } boss) boss.SetActive(IsMoleEnabled);
        if (remark != null) remark.setTextWithID(missing is > 0 and < ManyPieces && !IsMoleEnabled ? "txt_soClose" : "txt_whatWasLeft", false);
    }

    private void AddRow(string icon, int left)
    {
        var row = ObjectiveTemplate!.Copy(ObjectiveTemplate.Parent, active: true);
        rows.Add(row);
        row.LocalScale = Vector3.One;
        var picture = row.Children[0].Require<ImageView>();
        picture.Sprite = icon;
        row.Children[1].Require<TextView>().Text = left < 1 ? "" : left.ToString("##,#", CultureInfo.InvariantCulture);
        row.Children[2].SetActive(left < 1);
        row.Children[2].Require<ImageView>().Sprite = Tick;
    }
}
