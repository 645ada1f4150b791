using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the gift box that the player has won, and pays what it holds. Arrows lead to the boxes ahead, which are still
/// locked.
/// </summary>
public sealed class LevelGiftEventWinner : OpeningBox, IWindow
{
    /// <summary>Seconds from the last reward to the arrow.</summary>
    private const float ArrowDelay = 1;

    /// <summary>Rewards of a box that is still locked are shown in grey.</summary>
    private static readonly Color Grey = new(0.62f, 0.56f, 0.66f);

    /// <summary>The boxes of wood, silver and gold.</summary>
    public SceneObject? WoodBox,
        SilverBox,
        GoldBox;

    public SceneObject? TimerContainer,
        LeftButton,
        RightButton;
    public TextView? TitleText,
        LevelText,
        RewardsText;

    /// <summary>Null if the window was asked for twice, and the box has been opened meanwhile.</summary>
    private LevelGiftBox? wonBox;

    /// <summary>The won box, and then those of later levels.</summary>
    private List<LevelGiftBox> boxesToShow = [];

    private int shownIndex;

    private GiftBoxPictures Pictures => new(WoodBox, SilverBox, GoldBox);

    /// <summary>The box of gold holds the most things.</summary>
    protected override float LargestRewardScale => wonBox?.GiftType == GiftBoxType.Gold ? 0.8f : 1;

    protected override void OnEnable()
    {
        var gifts = LevelGiftEventController.Instance;
        gifts.NoteRewardShown();
        wonBox = gifts.WonBox;
        if (wonBox is { } won)
            ClaimAndOpen(won, gifts);
    }

    private void ClaimAndOpen(LevelGiftBox won, LevelGiftEventController gifts)
    {
        // Taken before the claim, which takes the won box out of the event.
        boxesToShow = [.. gifts.GiftBoxes.Where(box => box.Level >= won.Level)];
        HiddenRewards.Hide();
        gifts.ClaimLevelGift();
        GiftReports.ReportOpened(won.GiftType);
        Pictures.ShowOnly(won.GiftType);
        Open(Pictures.Of(won.GiftType), won.Rewards);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (MapController.Instance != null)
            MapController.Instance.NextGift.Refresh();
    }

    void IWindow.OnStacked()
    {
        if (wonBox is null)
            OnClose();
    }

    protected override void OnAllOut() => CallLater(nameof(EnableNavigationButtons), ArrowDelay);

    public void EnableNavigationButtons()
    {
        if (RightButton != null)
            RightButton.SetActive(boxesToShow.Count > 1);
    }

    public void OnLeftButtonClicked(Button clickedButton) => Turn(clickedButton, -1);

    public void OnRightButtonClicked(Button clickedButton) => Turn(clickedButton, 1);

    private void Turn(Button button, int step)
    {
        if (!WindowTaps.TryTap(button))
            return;
        shownIndex = Math.Clamp(shownIndex + step, 0, boxesToShow.Count - 1);
        if (LeftButton != null)
            LeftButton.SetActive(shownIndex > 0);
        if (RightButton != null)
            RightButton.SetActive(shownIndex < boxesToShow.Count - 1);
        ShowRewards();
    }

    public void ShowRewards()
    {
        var box = boxesToShow[shownIndex];
        var isLocked = box != wonBox;
        GiftTexts.ShowLevel(LevelText, box.StandsOnLevel);
        Pictures.ShowOnly(box.GiftType);
        if (Pictures.Of(box.GiftType) is { } picture)
            picture.ShowPart("gift-locked", isLocked);
        ShowTextsAround(isLocked);
        if (Rewards == null)
            return;
        foreach (var icon in Rewards.Show(box.Rewards))
            icon.Require("Image/Image").Require<ImageView>().Color = isLocked ? Grey : Color.White;
    }

    /// <summary>A locked box shows its level and the time that is left, the won one what it has brought.</summary>
    private void ShowTextsAround(bool isLocked)
    {
        if (LevelText != null)
            LevelText.Object.SetActive(isLocked);
        if (TimerContainer != null)
            TimerContainer.SetActive(isLocked);
        if (RewardsText != null)
            RewardsText.Object.SetActive(!isLocked);
        if (TitleText != null)
            TitleText.SetTextById(isLocked ? "txt_giftTitle" : "txt_giftWon");
        if (ShareOffer != null)
            ShareOffer.Show(!isLocked);
    }

    protected override SharedNews ShareCard() =>
        SharedNews.OfTexts("txtRewardFbTitle", "txtRewardFbMsgGift", DrawBanner());
}
