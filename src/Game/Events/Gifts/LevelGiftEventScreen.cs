using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a box on the map holds, and the others that wait.</summary>
public sealed class LevelGiftEventScreen : Component
{
    public SceneObject? Giftbox_1, Giftbox_2, Giftbox_3, btnLeft, btnRight;
    public RewardRow? PowerContainer;
    public TextView? levelInfoText;

    /// <summary>The level of the tapped box; its opener sets it.</summary>
    public string levelNo = "";

    private int currentGiftIndex = -1;

    private static List<LevelGiftEventRewards> Boxes => LevelGiftEventController.Instance.lstLevelGiftDetails;

    /// <param name="level">The level whose win opens the box.</param>
    internal static void Open(string level)
    {
        if (EpisodeScreenManager.IsMapOnTop && StackManager.instance.SpawnUIScreen(nameof(LevelGiftEventScreen)) is { } window) window.Require<LevelGiftEventScreen>().levelNo = level;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("gift_tournament_tap");
        LevelGiftEventController.OnLevelGiftTimerStopped += OnClose;
    }

    protected override void OnDisable() => LevelGiftEventController.OnLevelGiftTimerStopped -= OnClose;

    protected override void OnStart()
    {
        DataBaseManager.instance.UpdateGiftButtonClick(LevelGiftEventController.StoredId);
        var level = levelNo.TryParseInt(0);
        currentGiftIndex = Boxes.FindIndex(box => box.Level == level);
        if (currentGiftIndex < 0) OnClose();
        else UpdateGiftbox();
    }

    public void UpdateGiftbox()
    {
        if (Boxes.Count == 0) return;
        currentGiftIndex = Math.Clamp(currentGiftIndex, 0, Boxes.Count - 1);
        if (btnLeft != null) btnLeft.SetActive(currentGiftIndex > 0);
        if (btnRight != null) btnRight.SetActive(currentGiftIndex < Boxes.Count - 1);
        SetGiftRewards();
    }

    public void SetGiftRewards()
    {
        var box = Boxes[currentGiftIndex];
        GiftTexts.WriteLevel(levelInfoText, "txtGiftEventScreen", "###", GiftTexts.LevelOf(box));
        GiftTexts.ShowBox(box.GiftType, Giftbox_1, Giftbox_2, Giftbox_3);
        if (PowerContainer != null) PowerContainer.Show(box.Rewards);
    }

    public void OnLeftButtonClicked(Button clickedButton) => Turn(clickedButton, -1);

    public void OnRightButtonClicked(Button clickedButton) => Turn(clickedButton, 1);

    private void Turn(Button button, int step)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1)) return;
        currentGiftIndex += step;
        UpdateGiftbox();
    }

    public void OnOkPressed(Button clickedButton) => this.Tap(clickedButton, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}

/// <summary>What the box on a level of a theme holds.</summary>
public sealed class LevelGiftEventScreenTheme : Component
{
    private const float ShowDelay = 0.1f;

    public RewardRow? PowerContainer;
    public TextView? levelInfoText;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("gift_tournament_tap_theme");
        CallLater(nameof(SetGiftRewards), ShowDelay);
    }

    public void SetGiftRewards()
    {
        var profile = UserProfile.instance;
        GiftTexts.WriteLevel(levelInfoText, "txtGiftEventScreen", "###", profile.themeRewardLevel.ToString(System.Globalization.CultureInfo.InvariantCulture));
        if (PowerContainer != null) PowerContainer.Show(RewardRow.Read(profile.themeRewards));
    }

    public void OnOkPressed(Button clickedButton) => this.Tap(clickedButton, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}

/// <summary>A panel for the treasure of a theme: says that it is locked as long as the newest level has been played but not passed.</summary>
public sealed class ThemeReward : Component
{
    public TextView? txtReward;

    protected override void OnStart()
    {
        var isPlayed = UserProfile.instance.GetLevelData(UserProfile.Theme_LastUnlokedLevel, UserProfile.instance.GetCurrentRunningSpecialTheme()) is not null;
        if (isPlayed && txtReward != null) txtReward.setTextWithID("txt_treasurebox_locked", false);
    }

    public void OnOkPressed(Button button) => this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1);

    public void OnClaimPressed(Button button) => this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1);

    public void OkClick(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
