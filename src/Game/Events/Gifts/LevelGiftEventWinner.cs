using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the box of a won level; the ones ahead can be looked at, locked.</summary>
public sealed class LevelGiftEventWinner : OpeningBox, IWindow
{
    private const float ArrowDelay = 1;
    private static readonly Color Grey = new(0.62f, 0.56f, 0.66f);

    /// <summary>The boxes of wood, silver and gold.</summary>
    public SceneObject? Giftbox_1, Giftbox_2, Giftbox_3;

    public SceneObject? timerContainer, btnLeft, btnRight;
    public TextView? title, levelInfoText, rewardsText;

    private LevelGiftEventRewards? levelGiftDetails;
    private List<LevelGiftEventRewards> levelGiftDetailsToDisplay = [];
    private int currentGiftIndex;

    protected override void OnEnable()
    {
        var gifts = LevelGiftEventController.Instance;
        gifts.doShowRewardScreen = false;
        gifts.NoteTold();
        levelGiftDetails = gifts.GetCompletedLevelRewardDetails("");
        if (levelGiftDetails is not { } won) return;
        levelGiftDetailsToDisplay = gifts.lstLevelGiftDetails.FindAll(box => box.Level >= won.Level);
        var number = (int)won.GiftType + 1;
        if (won.GiftType == GiftboxType.Gold)
        {
            const string countKey = "gift_Event_completed_count";
            Settings.CountUp(countKey);
            Analytics.Instance.SetUserProperty_New("gift", Settings.GetInt(countKey).ToString(System.Globalization.CultureInfo.InvariantCulture));
        }

        IsShut = true;
        gifts.ClaimLevelGift();
        Analytics.Instance.Gift_Achieved($"gift_{number}");
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Gift");
        Analytics.Instance.LogScreenName("gift_tournament_rewards");
        GiftTexts.ShowBox(won.GiftType, Giftbox_1, Giftbox_2, Giftbox_3);
        Open(BoxOf(won), won.Rewards, number);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.CheckForGiftEventStatus();
    }

    /// <summary>It was asked for, but the box has been opened meanwhile.</summary>
    void IWindow.OnStacked()
    {
        if (levelGiftDetails is null) OnClose();
    }

    protected override void OnAllOut() => CallLater(nameof(EnableNavigationButtons), ArrowDelay);

    public void EnableNavigationButtons()
    {
        if (btnRight != null) btnRight.SetActive(levelGiftDetailsToDisplay.Count > 1);
    }

    public void OnLeftButtonClicked(Button clickedButton) => Turn(clickedButton, -1);

    public void OnRightButtonClicked(Button clickedButton) => Turn(clickedButton, 1);

    private void Turn(Button button, int step)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.None)) return;
        currentGiftIndex = Math.Clamp(currentGiftIndex + step, 0, levelGiftDetailsToDisplay.Count - 1);
        if (btnLeft != null) btnLeft.SetActive(currentGiftIndex > 0);
        if (btnRight != null) btnRight.SetActive(currentGiftIndex < levelGiftDetailsToDisplay.Count - 1);
        SetGiftRewards();
    }

    public void SetGiftRewards()
    {
        var box = levelGiftDetailsToDisplay[currentGiftIndex];
        var isLocked = box != levelGiftDetails;
        GiftTexts.WriteLevel(levelInfoText, "txtGiftEventScreen", "###", GiftTexts.LevelOf(box));
        GiftTexts.ShowBox(box.GiftType, Giftbox_1, Giftbox_2, Giftbox_3);
        if (BoxOf(box) is { } picture) picture.ShowPart("gift-locked", isLocked);
        if (levelInfoText != null) levelInfoText.Object.SetActive(isLocked);
        if (timerContainer != null) timerContainer.SetActive(isLocked);
        if (rewardsText != null) rewardsText.Object.SetActive(!isLocked);
        if (title != null) title.setTextWithID(isLocked ? "txt_giftTitle" : "txt_giftWon", false);
        if (FB_Share != null) FB_Share.Show(!isLocked);
        if (PowerContainer == null) return;
        foreach (var icon in PowerContainer.Show(box.Rewards)) icon.Require("Image/Image").Require<ImageView>().Color = isLocked ? Grey : Color.White;
    }

    private SceneObject? BoxOf(LevelGiftEventRewards box) => box.GiftType switch
    {
        GiftboxType.Wood => Giftbox_1,
        GiftboxType.Silver => Giftbox_2,
        _ => Giftbox_3,
    };

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.instance.GetTextFromID("txtRewardFbTitle"), LocaleManager.instance.GetTextFromID("txtRewardFbMsgGift"),
            $"level_completed_banner_{Chance.Pick<int>([1, 3, 4])}.jpg");
}

/// <summary>The same for the reward on a level of a theme.</summary>
public sealed class LevelGiftEventWinnerTheme : OpeningBox
{
    /// <summary>Settings key: 1 once it has been given.</summary>
    internal const string TakenKey = "ThemeRewardsClaimed";

    public SceneObject? Giftbox_1;

    protected override void OnEnable()
    {
        var rewards = RewardRow.Read(UserProfile.instance.themeRewards);
        if (Settings.GetInt(TakenKey) == 0)
        {
            Settings.SetInt(TakenKey, 1);
            IsShut = true;
            RewardRow.Pay(rewards);
        }

        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Gift");
        Analytics.Instance.LogScreenName("gift_tournament_rewards");
        Open(Giftbox_1, rewards, 1);
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.instance.GetTextFromID("txtFbHlownTitle"), LocaleManager.instance.GetTextFromID("txtFbHlownMsg"),
            $"level_completed_banner_{Chance.Pick<int>([1, 3, 4])}.jpg");
}
