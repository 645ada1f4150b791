using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The card of the day: three cards lie face down, and the player turns one. Its reward is drawn and paid as the player
/// taps, whichever card it is. A player who then watches a clip gets the same reward once more.
/// </summary>
public sealed class DailyRewards : Component
{
    /// <summary>Seconds from the turned card to the buttons below it.</summary>
    private const float ButtonDelay = 0.6f;

    /// <summary>Seconds from the end of the clip to the window with the second reward.</summary>
    private const float DoubledCardDelay = 0.5f;

    /// <summary>The three cards, face down. See <see cref="DailyCardTable"/>.</summary>
    public SceneObject? CardContainer;

    /// <summary>The open card, with a picture for each reward: "icon" and its id.</summary>
    public SceneObject? ShownCard;

    /// <summary>Invites the player back tomorrow.</summary>
    public TextView? TomorrowText;

    public SceneObject? TapForRewardText,
        CloseButton,
        DoubleButton;
    public ShareOffer? ShareOffer;
    public string RewardSound = "",
        TurnSound = "";

    /// <summary>
    /// The id of the reward in <see cref="DailyCardRewards"/> that the player has got; 0 before a card is turned.
    /// </summary>
    private int pickedCard;

    /// <summary>Brings the same reward once more.</summary>
    private readonly AwaitedClip clip = new(AdMobController.AdPlacement.DoubleDailyRewards);

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("daily_rewards");
        DailyCard.Instance.MarkSeen();
        PowerStatus.UnlockForGifts();
        // The player may have come from the calendar, while the map still waits to open this window by itself.
        MapQueue.RemoveAll(entry => entry.Name == nameof(DailyRewards));
        if (TomorrowText != null)
            TomorrowText.SetTextById(Chance.Pick<string>(["txrDRTomorrow1", "txrDRTomorrow2"]));
        if (ShareOffer != null)
            ShareOffer.Prepare(CreateShareCard);
        clip.Listen(GiveRewardAgain);
    }

    protected override void OnDisable()
    {
        clip.StopListening();
        // The window may be closed before the card lies open.
        HiddenRewards.Show();
    }

    // ---- Turning a card ----

    public void OnCardPressed(Button clickedButton)
    {
        var isCardTurned = pickedCard != 0;
        // ShowButtons opens the input again.
        if (isCardTurned || !ButtonTaps.TryTap(clickedButton, inputPause: null))
            return;
        PickAndGiveReward();
        if (TapForRewardText != null)
            TapForRewardText.Require<Visual>().DoFade(0, DailyCardTable.FlightTime);
        StartRoutine(TurnCard(clickedButton.Object));
    }

    /// <summary>
    /// The reward is the player's at once, but the header does not count it before the card lies open.
    /// </summary>
    private void PickAndGiveReward()
    {
        pickedCard = DailyCardRewards.PickReward();
        HiddenRewards.Hide();
        DailyCardRewards.GiveReward(pickedCard);
        DailyCard.Instance.MarkTurned();
    }

    private IEnumerator<Wait> TurnCard(SceneObject card)
    {
        var table = new DailyCardTable(CardContainer!, ShownCard);
        Object.PlaySound(RewardSound);
        yield return table.MoveToMiddle(card);
        yield return table.TurnToEdge(card);
        Object.PlaySound(TurnSound);
        HiddenRewards.Show();
        table.TurnOpen(card, pickedCard);
        yield return Wait.Seconds(ButtonDelay);
        ShowButtons();
    }

    private void ShowButtons()
    {
        InputController.Instance.EnableInput();
        if (TomorrowText != null)
            TomorrowText.Object.SetActive(true);
        CloseButton.SetShown(true);
        DoubleButton.SetShown(true);
        if (ShareOffer != null)
            ShareOffer.Show(true);
    }

    // ---- The same reward once more, for a clip ----

    public void OnVideoButtonClicked(Button clickedButton)
    {
        if (clip.IsAwaited || !ButtonTaps.TryTap(clickedButton))
            return;
        if (!Internet.IsReachable)
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
        else if (!AdMobController.Instance.IsClipAvailable())
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg");
        else
            clip.Play();
    }

    private void GiveRewardAgain()
    {
        DailyCardRewards.GiveReward(pickedCard);
        DoubleButton.SetShown(false);
        InputController.Instance.DisableInputFor(DoubledCardDelay);
        CallLater(nameof(OpenDoubledCard), DoubledCardDelay);
    }

    public void OpenDoubledCard() => DoubleDailyRewards.Open(pickedCard);

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    private SharedNews CreateShareCard() =>
        SharedNews.FromTextIds("share_dailyTitle", "share_daily", $"daily_reward_banner_{pickedCard}.jpg");
}
