using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the box of a won level; the ones ahead can be looked at, locked.</summary>
public sealed class LevelGiftEventWinner : OpeningBox, IWindow
{
    private const float ArrowDelay = 1;
    private static readonly Color Grey = new(0.62f, 0.56f, 0.66f);

    /// <summary>The boxes of wood, silver and gold.</summary>
    public SceneObject? WoodBox, SilverBox, GoldBox;

    public SceneObject? TimerContainer, LeftButton, RightButton;
    public TextView? TitleText, LevelText, RewardsText;

    private LevelGiftBox? wonBox;
    private List<LevelGiftBox> boxesToShow = [];
    private int shownIndex;

    protected override void OnEnable()
    {
        var gifts = LevelGiftEventController.Instance;
        gifts.NoteRewardShown();
        wonBox = gifts.GetWonBox("");
        if (wonBox is not { } won) return;
        boxesToShow = [.. gifts.GiftBoxes.Where(box => box.Level >= won.Level)];
        var number = (int)won.GiftType + 1;
        if (won.GiftType == GiftBoxType.Gold)
        {
            const string countKey = "gift_Event_completed_count";
            Settings.CountUp(countKey);
            Analytics.Instance.SendUserProperty("gift", Settings.GetInt(countKey).ToString(System.Globalization.CultureInfo.InvariantCulture));
        }

        HideRewards();
        gifts.ClaimLevelGift();
        Analytics.Instance.LogGift($"gift_{number}");
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Gift");
        Analytics.Instance.LogScreen("gift_tournament_rewards");
        GiftTexts.ShowBox(won.GiftType, WoodBox, SilverBox, GoldBox);
        Open(BoxOf(won), won.Rewards, number);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (MapController.Instance != null) MapController.Instance.ShowNextGift();
    }

    /// <summary>It was asked for, but the box has been opened meanwhile.</summary>
    void IWindow.OnStacked()
    {
        if (wonBox is null) OnClose();
    }

    protected override void OnAllOut() => CallLater(nameof(EnableNavigationButtons), ArrowDelay);

    public void EnableNavigationButtons()
    {
        if (RightButton != null) RightButton.SetActive(boxesToShow.Count > 1);
    }

    public void OnLeftButtonClicked(Button clickedButton) => Turn(clickedButton, -1);

    public void OnRightButtonClicked(Button clickedButton) => Turn(clickedButton, 1);

    private void Turn(Button button, int step)
    {
        if (!WindowTaps.TryTap(button)) return;
        shownIndex = Math.Clamp(shownIndex + step, 0, boxesToShow.Count - 1);
        if (LeftButton != null) LeftButton.SetActive(shownIndex > 0);
        if (RightButton != null) RightButton.SetActive(shownIndex < boxesToShow.Count - 1);
        ShowRewards();
    }

    public void ShowRewards()
    {
        var box = boxesToShow[shownIndex];
        var isLocked = box != wonBox;
        GiftTexts.WriteLevel(LevelText, "txtGiftEventScreen", "###", GiftTexts.LevelOf(box));
        GiftTexts.ShowBox(box.GiftType, WoodBox, SilverBox, GoldBox);
        if (BoxOf(box) is { } picture) picture.ShowPart("gift-locked", isLocked);
        if (LevelText != null) LevelText.Object.SetActive(isLocked);
        if (TimerContainer != null) TimerContainer.SetActive(isLocked);
        if (RewardsText != null) RewardsText.Object.SetActive(!isLocked);
        if (TitleText != null) TitleText.SetTextById(isLocked ? "txt_giftTitle" : "txt_giftWon");
        if (ShareOffer != null) ShareOffer.Show(!isLocked);
        if (Rewards == null) return;
        foreach (var icon in Rewards.Show(box.Rewards)) icon.Require("Image/Image").Require<ImageView>().Color = isLocked ? Grey : Color.White;
    }

    private SceneObject? BoxOf(LevelGiftBox box) => box.GiftType switch
    {
        GiftBoxType.Wood => WoodBox,
        GiftBoxType.Silver => SilverBox,
        _ => GoldBox,
    };

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.Instance.GetText("txtRewardFbTitle"), LocaleManager.Instance.GetText("txtRewardFbMsgGift"),
            $"level_completed_banner_{Chance.Pick<int>([1, 3, 4])}.jpg");
}

/// <summary>The same for the reward on a level of a theme.</summary>
public sealed class LevelGiftEventWinnerTheme : OpeningBox
{
    /// <summary>Settings key: 1 once it has been given.</summary>
    internal const string TakenKey = "ThemeRewardsClaimed";

    public SceneObject? Box;

    protected override void OnEnable()
    {
        var rewards = RewardStrip.Read(UserProfile.Instance.ThemeRewards);
        if (Settings.GetInt(TakenKey) == 0)
        {
            Settings.SetInt(TakenKey, 1);
            HideRewards();
            RewardStrip.Pay(rewards);
        }

        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Gift");
        Analytics.Instance.LogScreen("gift_tournament_rewards");
        Open(Box, rewards, 1);
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.Instance.GetText("txtFbHlownTitle"), LocaleManager.Instance.GetText("txtFbHlownMsg"),
            $"level_completed_banner_{Chance.Pick<int>([1, 3, 4])}.jpg");
}
