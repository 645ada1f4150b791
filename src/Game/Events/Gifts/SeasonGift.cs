using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The gift box on a level of a season, which templates call a theme. It has no time limit.</summary>
public sealed class LevelGiftButtonTheme : MapGift
{
    public override void OpenGiftScreen() => ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventScreenTheme));
}

/// <summary>Shows what the gift box of a season holds before it is won.</summary>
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
        GiftTexts.ShowLevel(LevelText, Seasons.GiftLevel);
        if (Rewards != null)
            Rewards.Show(RewardTexts.Read(Seasons.Gift));
    }

    public void OnOkPressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>
/// A panel for the treasure at the end of a season. Once the newest level has a record, it says that the treasure is
/// still locked.
/// </summary>
public sealed class ThemeReward : Component
{
    public TextView? RewardText;

    protected override void OnStart()
    {
        var isPlayed = LevelRecords.Find(EventLevels.LastUnlocked, UserProfile.PlayedEventName) is not null;
        if (isPlayed && RewardText != null)
            RewardText.SetTextById("txt_treasurebox_locked");
    }

    public void OnOkPressed(Button button) => WindowTaps.TryTap(button);

    public void OnClaimPressed(Button button) => WindowTaps.TryTap(button);

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>The gift box of a season has been won: opens it, and pays what it holds the first time.</summary>
public sealed class LevelGiftEventWinnerTheme : OpeningBox
{
    /// <summary>Settings key: 1 once the box has been paid.</summary>
    internal const string TakenKey = "ThemeRewardsClaimed";

    public SceneObject? Box;

    protected override void OnEnable()
    {
        var rewards = RewardTexts.Read(Seasons.Gift);
        if (Settings.GetInt(TakenKey) == 0)
        {
            Settings.SetInt(TakenKey, 1);
            HideRewards();
            RewardGiver.Give(rewards);
        }

        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Gift");
        Analytics.Instance.LogScreen("gift_tournament_rewards");
        Open(Box, rewards);
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (
            LocaleManager.Instance.GetText("txtFbHlownTitle"),
            LocaleManager.Instance.GetText("txtFbHlownMsg"),
            $"level_completed_banner_{Chance.Pick<int>([1, 3, 4])}.jpg"
        );
}
