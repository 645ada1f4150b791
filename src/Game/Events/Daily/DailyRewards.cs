using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Today's cards lie face down; the player turns one. What is on it was drawn by then, and is the player's as it turns. A clip
/// brings the same again, once.
/// </summary>
public sealed class DailyRewards : Component
{
    private const float FlightTime = 0.3f, TurnTime = 0.35f, ButtonDelay = 0.6f, ClipDelay = 0.5f;

    /// <summary>What a card may hold, with its weight. Powers only for those who know them.</summary>
    // A new one also needs its picture, "icon" and its number, in DailyCard.tpl. If it is no power, say coins, DrawCard has to let it through.
    private static readonly (int Id, GameRewardType Kind, int Count, int Weight)[] Cards =
    [
        (1, GameRewardType.InfiniteLife, 1, 10), (2, GameRewardType.Rocket, 1, 13), (3, GameRewardType.Rainbow, 1, 15),
        (4, GameRewardType.HammerPower, 2, 14), (5, GameRewardType.PlusThreeMoves, 1, 10), (6, GameRewardType.BombStripe, 1, 5),
        (7, GameRewardType.BombPower, 1, 9), (8, GameRewardType.RocketBoxPower, 1, 13), (9, GameRewardType.FillTray, 1, 11),
    ];

    /// <summary>The cards, named "Card-" and a number.</summary>
    public SceneObject? CardContainer;

    /// <summary>The open card, with a picture for each kind: "icon" and its number.</summary>
    public SceneObject? ShownCard;

    /// <summary>Invites the player back tomorrow.</summary>
    public TextView? TomorrowText;

    public SceneObject? TapForRewardText, CloseButton, DoubleButton;
    public ShareOffer? ShareOffer;
    public string RewardSound = "", TurnSound = "";

    /// <summary>What the player has got; none before a card is turned.</summary>
    private int drawnCard = -1;

    private bool isClipAwaited;

    private static AdMobController Clips => AdMobController.Instance;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("daily_rewards");
        MegaBonusManager.Instance.NoteCardSeen();
        PowerStatus.NoteMetPowers();
        // The calendar leads here, too, while the map still has the same card to tell of.
        MapController.ForgetEntries(entry => entry.Name == nameof(DailyRewards));
        if (TomorrowText != null) TomorrowText.SetTextById(Chance.Range(1, 3) == 1 ? "txrDRTomorrow1" : "txrDRTomorrow2");
        if (ShareOffer != null) ShareOffer.Prepare(ShareCard);
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
    }

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        OpeningBox.CountRewards();
    }

    // ---- Turning a card ----

    public void OnCardPressed(Button clickedButton)
    {
        if (drawnCard > 0 || !WindowTaps.TryTap(clickedButton, null)) return;
        drawnCard = DrawCard();
        OpeningBox.HideRewards();
        GiveCardReward(drawnCard);
        MegaBonusManager.Instance.NoteCardTurned();
        if (TapForRewardText != null) TapForRewardText.Require<Visual>().DoFade(0, FlightTime);
        StartRoutine(TurnCard(clickedButton.Object));
    }

    /// <summary>Drawn anew for every card, by weight.</summary>
    public static int DrawCard()
    {
        var open = Array.FindAll(Cards, card => card.Kind == GameRewardType.InfiniteLife || PowerStatus.IsMet((int)card.Kind));
        var place = Chance.Range(0, open.Sum(card => card.Weight));
        return open.First(card => (place -= card.Weight) < 0).Id;
    }

    public static void GiveCardReward(int id)
    {
        if (Array.Find(Cards, card => card.Id == id) is { Id: > 0 } card) UserProfile.Instance.GiveReward(card.Kind, card.Count, 0);
    }

    private IEnumerator<Wait> TurnCard(SceneObject card)
    {
        Object.PlaySound(RewardSound);
        card.SetLastSibling();
        // The two change places. The middle one may be the card itself.
        var middle = CardContainer!.Require("Card-2");
        var (place, middlePlace) = (card.LocalPosition, middle.LocalPosition);
        middle.DoLocalMove(place, FlightTime).SetEase(Ease.OutSine);
        card.DoLocalMove(middlePlace, FlightTime).SetEase(Ease.OutSine);
        card.DoScale(1.28f, FlightTime);
        yield return Wait.Seconds(FlightTime);
        foreach (var other in CardContainer.Children)
            if (other != card && other.Get<GroupAlpha>() is { } group) group.DoFade(0.25f, TurnTime);
        card.DoScaleX(0, TurnTime).SetEase(Ease.InSine);
        yield return Wait.Seconds(TurnTime);
        Object.PlaySound(TurnSound);
        ShowOpenCard(card);
        yield return Wait.Seconds(ButtonDelay);
        ShowButtons();
    }

    private void ShowOpenCard(SceneObject card)
    {
        OpeningBox.CountRewards();
        card.SetActive(false);
        if (ShownCard == null) return;
        ShowIcon(ShownCard, drawnCard);
        ShownCard.SetActive(true);
        ShownCard.SetLastSibling();
        ShownCard.LocalScale = new Vector3(0.01f, 1, 1);
        ShownCard.DoScaleX(1, TurnTime).SetEase(Ease.OutBack);
    }

    internal static void ShowIcon(SceneObject card, int id)
    {
        foreach (var one in Cards) card.ShowPart("icon" + one.Id.ToString(CultureInfo.InvariantCulture), one.Id == id);
    }

    private void ShowButtons()
    {
        InputController.Instance.EnableInput();
        if (TomorrowText != null) TomorrowText.Object.SetActive(true);
        if (CloseButton != null) CloseButton.SetActive(true);
        if (DoubleButton != null) DoubleButton.SetActive(true);
        if (ShareOffer != null) ShareOffer.Show(true);
    }

    // ---- The same once more ----

    public void OnVideoButtonClicked(Button clickedButton)
    {
        if (isClipAwaited || !WindowTaps.TryTap(clickedButton)) return;
        if (!Internet.IsReachable) ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", false);
        else if (!Clips.IsAdAvailable()) ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", false);
        else
        {
            isClipAwaited = true;
            Clips.ShowRewardedVideo(AdMobController.AdPlacement.DoubleDailyRewards);
        }
    }

    private void OnAdVideoFailed() => isClipAwaited = false;

    private void OnAdVideoCompleted()
    {
        if (!isClipAwaited || Clips.CurrentPlacement != AdMobController.AdPlacement.DoubleDailyRewards) return;
        isClipAwaited = false;
        GiveCardReward(drawnCard);
        if (DoubleButton != null) DoubleButton.SetActive(false);
        InputController.Instance.DisableInputFor(ClipDelay);
        CallLater(nameof(OpenDoubledCard), ClipDelay);
    }

    public void OpenDoubledCard() => DoubleDailyRewards.Open(drawnCard);

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    private (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.Instance.GetText("share_dailyTitle"), LocaleManager.Instance.GetText("share_daily"), $"daily_reward_banner_{drawnCard}.jpg");
}

/// <summary>A clip has brought the card's reward a second time. Closing it closes the cards, too.</summary>
public sealed class DoubleDailyRewards : Component
{
    public SceneObject? Card;

    /// <summary>The number of the doubled card.</summary>
    private int doubledCard;

    internal static void Open(int card)
    {
        var window = ScreenStack.Instance.OpenScreen("DouobleDailyRewards");
        if (window != null && window.Get<DoubleDailyRewards>() is { } popup) popup.doubledCard = card;
    }

    protected override void OnStart()
    {
        if (Card != null) DailyRewards.ShowIcon(Card, doubledCard);
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnGreatButtonPressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
