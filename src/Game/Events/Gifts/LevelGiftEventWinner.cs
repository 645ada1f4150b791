using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the gift box that the player has won, and pays what it holds. Then arrows lead to the boxes of later levels,
/// which are still locked.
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

    /// <summary>
    /// The won box first, and then the locked ones. Empty if the window was asked for twice, and the box has been opened
    /// meanwhile.
    /// </summary>
    private List<LevelGiftBox> boxes = [];

    private int shownIndex;

    private GiftBoxPictures Pictures => new(WoodBox, SilverBox, GoldBox);

    /// <summary>The box of gold holds the most things.</summary>
    protected override float LargestRewardScale => boxes is [{ GiftType: GiftBoxType.Gold }, ..] ? 0.8f : 1;

    protected override void OnEnable()
    {
        HiddenRewards.Hide();
        var gifts = LevelGiftEventController.Instance;
        if (gifts.ClaimLevelGift() is not { } won)
            return;
        boxes = [won, .. gifts.GiftBoxes.Where(box => box.Level > won.Level)];
        GiftReports.ReportOpened(won.GiftType);
        Pictures.ShowOnly(won.GiftType);
        Open(Pictures.Of(won.GiftType), won.Rewards);
    }

    void IWindow.OnStacked()
    {
        if (boxes.Count == 0)
            OnClose();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (MapController.Instance != null)
            MapController.Instance.NextGift.Refresh();
    }

    // ---- The boxes of later levels ----

    protected override void OnAllOut() => CallLater(nameof(EnableNavigationButtons), ArrowDelay);

    public void EnableNavigationButtons()
    {
        if (RightButton != null)
            RightButton.SetActive(boxes.Count > 1);
    }

    public void OnLeftButtonClicked(Button clickedButton) => Turn(clickedButton, -1);

    public void OnRightButtonClicked(Button clickedButton) => Turn(clickedButton, 1);

    private void Turn(Button button, int step)
    {
        if (!WindowTaps.TryTap(button))
            return;
        shownIndex = Math.Clamp(shownIndex + step, 0, boxes.Count - 1);
        if (LeftButton != null)
            LeftButton.SetActive(shownIndex > 0);
        if (RightButton != null)
            RightButton.SetActive(shownIndex < boxes.Count - 1);
        ShowBox(boxes[shownIndex], isLocked: shownIndex > 0);
    }

    private void ShowBox(LevelGiftBox box, bool isLocked)
    {
        Pictures.ShowOnly(box.GiftType);
        if (Pictures.Of(box.GiftType) is { } picture)
            picture.ShowPart("gift-locked", isLocked);
        ShowTexts(box, isLocked);
        if (Rewards == null)
            return;
        foreach (var icon in Rewards.Show(box.Rewards))
            icon.Require("Image/Image").Require<ImageView>().Color = isLocked ? Grey : Color.White;
    }

    /// <summary>A locked box shows its level and the time that is left, the won one what it has brought.</summary>
    private void ShowTexts(LevelGiftBox box, bool isLocked)
    {
        GiftTexts.ShowLevel(LevelText, box.StandsOnLevel);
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
