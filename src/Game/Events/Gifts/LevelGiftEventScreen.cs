using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a box on the map holds, and the others that wait.</summary>
public sealed class LevelGiftEventScreen : Component
{
    public SceneObject? WoodBox, SilverBox, GoldBox, LeftButton, RightButton;
    public RewardStrip? Rewards;
    public TextView? LevelText;

    /// <summary>The level whose win opens the tapped box.</summary>
    internal string TappedLevel { get; private set; } = "";

    private int currentGiftIndex = -1;

    private static IReadOnlyList<LevelGiftBox> Boxes => LevelGiftEventController.Instance.GiftBoxes;

    /// <param name="level">The level whose win opens the box.</param>
    internal static void Open(string level)
    {
        if (MapController.IsMapOnTop && ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventScreen)) is { } window) window.Require<LevelGiftEventScreen>().TappedLevel = level;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("gift_tournament_tap");
        LevelGiftEventController.OnLevelGiftTimerStopped += OnClose;
    }

    protected override void OnDisable() => LevelGiftEventController.OnLevelGiftTimerStopped -= OnClose;

    protected override void OnStart()
    {
        CloudGateway.Instance.CountGiftButtonTap(LevelGiftEventController.StoredId);
        var level = TappedLevel.ToIntOrDefault(0);
        currentGiftIndex = Boxes.ToList().FindIndex(box => box.Level == level);
        if (currentGiftIndex < 0) OnClose();
        else ShowCurrentBox();
    }

    public void ShowCurrentBox()
    {
        if (Boxes.Count == 0) return;
        currentGiftIndex = Math.Clamp(currentGiftIndex, 0, Boxes.Count - 1);
        if (LeftButton != null) LeftButton.SetActive(currentGiftIndex > 0);
        if (RightButton != null) RightButton.SetActive(currentGiftIndex < Boxes.Count - 1);
        ShowRewards();
    }

    public void ShowRewards()
    {
        var box = Boxes[currentGiftIndex];
        GiftTexts.WriteLevel(LevelText, "txtGiftEventScreen", "###", GiftTexts.LevelOf(box));
        GiftTexts.ShowBox(box.GiftType, WoodBox, SilverBox, GoldBox);
        if (Rewards != null) Rewards.Show(box.Rewards);
    }

    public void OnLeftButtonClicked(Button clickedButton) => Turn(clickedButton, -1);

    public void OnRightButtonClicked(Button clickedButton) => Turn(clickedButton, 1);

    private void Turn(Button button, int step)
    {
        if (!WindowTaps.TryTap(button)) return;
        currentGiftIndex += step;
        ShowCurrentBox();
    }

    public void OnOkPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>What the box on a level of a theme holds.</summary>
public sealed class LevelGiftEventScreenTheme : Component
{
    private const float ShowDelay = 0.1f;

    public RewardStrip? Rewards;
    public TextView? LevelText;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("gift_tournament_tap_theme");
        CallLater(nameof(ShowRewards), ShowDelay);
    }

    public void ShowRewards()
    {
        var profile = UserProfile.Instance;
        GiftTexts.WriteLevel(LevelText, "txtGiftEventScreen", "###", UserProfile.ThemeRewardLevel.ToString(System.Globalization.CultureInfo.InvariantCulture));
        if (Rewards != null) Rewards.Show(RewardStrip.Read(profile.ThemeRewards));
    }

    public void OnOkPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>A panel for the treasure of a theme: says that it is locked as long as the newest level has been played but not passed.</summary>
public sealed class ThemeReward : Component
{
    public TextView? RewardText;

    protected override void OnStart()
    {
        var isPlayed = UserProfile.Instance.GetLevelRecord(UserProfile.LastUnlockedEventLevel, UserProfile.PlayedEventName) is not null;
        if (isPlayed && RewardText != null) RewardText.SetTextById("txt_treasurebox_locked");
    }

    public void OnOkPressed(Button button) => WindowTaps.TryTap(button);

    public void OnClaimPressed(Button button) => WindowTaps.TryTap(button);

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
