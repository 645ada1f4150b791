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
    /// The won box first, and then the locked ones. Empty if the window was asked for twice, and the box has been
    /// opened meanwhile.
    /// </summary>
    private List<LevelGiftBox> boxes = [];

    /// <summary>Which of <see cref="boxes"/> is shown.</summary>
    private int shownIndex;

    private bool IsLockedBoxShown => shownIndex > 0;

    private GiftBoxPictures Pictures => new(WoodBox, SilverBox, GoldBox);

    /// <summary>The box of gold holds the most things.</summary>
    protected override float LargestRewardScale => boxes is [{ GiftType: GiftBoxType.Gold }, ..] ? 0.8f : 1;

    protected override void OnEnable()
    {
        var gifts = LevelGiftEventController.Instance;
        if (gifts.WonBox is not { } won)
            return;
        // The box is paid now, while it is still shut. The map's header counts its rewards when all have landed.
        HiddenRewards.Hide();
        gifts.ClaimLevelGift();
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

    protected override void OnAllReleased() => CallLater(nameof(EnableNavigationButtons), ArrowDelay);

    public void EnableNavigationButtons() => RightButton.SetShown(boxes.Count > 1);

    public void OnLeftButtonClicked(Button clickedButton) => Turn(clickedButton, -1);

    public void OnRightButtonClicked(Button clickedButton) => Turn(clickedButton, 1);

    private void Turn(Button button, int step)
    {
        if (!ButtonTaps.TryTap(button))
            return;
        shownIndex = Math.Clamp(shownIndex + step, 0, boxes.Count - 1);
        LeftButton.SetShown(shownIndex > 0);
        RightButton.SetShown(shownIndex < boxes.Count - 1);
        ShowBox(boxes[shownIndex]);
    }

    private void ShowBox(LevelGiftBox box)
    {
        Pictures.ShowOnly(box.GiftType);
        if (Pictures.Of(box.GiftType) is { } picture)
            picture.ShowPart("gift-locked", IsLockedBoxShown);
        ShowTexts(box);
        if (Rewards == null)
            return;
        foreach (var icon in Rewards.Show(box.Rewards))
            icon.Require("Image/Image").Require<ImageView>().Color = IsLockedBoxShown ? Grey : Color.White;
    }

    private void ShowTexts(LevelGiftBox box)
    {
        if (TitleText != null)
            TitleText.SetTextById(IsLockedBoxShown ? "txt_giftTitle" : "txt_giftWon");
        GiftTexts.ShowWaitingGift(LevelText, box.StandsOnLevel);

        // A locked box has a level and a time.
        if (LevelText != null)
            LevelText.Object.SetActive(IsLockedBoxShown);
        TimerContainer.SetShown(IsLockedBoxShown);

        // The won one has brought something, of which the player can tell others.
        if (RewardsText != null)
            RewardsText.Object.SetActive(!IsLockedBoxShown);
        if (ShareOffer != null)
            ShareOffer.Show(!IsLockedBoxShown);
    }

    protected override SharedNews CreateShareCard() =>
        SharedNews.FromTextIds("txtRewardFbTitle", "txtRewardFbMsgGift", PickBanner());
}
