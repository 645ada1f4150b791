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
    public SceneObject? BoxContainer;

    /// <summary>The open card, with a picture for each kind: "icon" and its number.</summary>
    public SceneObject? AnimationObjs;

    /// <summary>Invites the player back tomorrow.</summary>
    public TextView? TomorrowTextAnim;

    public SceneObject? txtTapForReward, btnClose, btnDouble;
    public ShareOffer? FB_Share;
    public string rewardSound = "", turnSound = "";

    /// <summary>What the player has got; none before a card is turned.</summary>
    private int earnedRewardID = -1;

    private bool isClipAwaited;

    private static AdMobController Clips => AdMobController.Instance;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("daily_rewards");
        MegaBonusManager.Instance.NoteCardSeen();
        PowerStatus.Raise();
        // The calendar leads here, too, while the map still has the same card to tell of.
        EpisodeScreenManager.ForgetEntries(entry => entry.name == nameof(DailyRewards));
        if (TomorrowTextAnim != null) TomorrowTextAnim.setTextWithID(Chance.Range(1, 3) == 1 ? "txrDRTomorrow1" : "txrDRTomorrow2", false);
        if (FB_Share != null) FB_Share.Card = ShareCard;
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
    }

    protected override void OnDisable()
    {
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        OpeningBox.IsShut = false;
    }

    // ---- Turning a card ----

    public void OnBoxpressed(Button ClickedButton)
    {
        if (earnedRewardID > 0 || !this.TryTap(ClickedButton, GameUIController.ButtonTypes.None, null)) return;
        earnedRewardID = DrawCard();
        OpeningBox.IsShut = true;
        ProcessRewards(earnedRewardID);
        MegaBonusManager.Instance.ShowDailyBonus = false;
        if (txtTapForReward != null) txtTapForReward.Require<Visual>().DoFade(0, FlightTime);
        StartRoutine(BoxAnimation(ClickedButton.Object));
    }

    /// <summary>Drawn anew for every card, by weight.</summary>
    public static int DrawCard()
    {
        var open = Array.FindAll(Cards, card => card.Kind == GameRewardType.InfiniteLife || PowerStatus.IsRaised((int)card.Kind));
        var place = Chance.Range(0, open.Sum(card => card.Weight));
        return open.First(card => (place -= card.Weight) < 0).Id;
    }

    public static void ProcessRewards(int rewardID)
    {
        if (Array.Find(Cards, card => card.Id == rewardID) is { Id: > 0 } card) UserProfile.instance.UpdateCollectedRewards(card.Kind, card.Count, 0);
    }

    private IEnumerator<Wait> BoxAnimation(SceneObject card)
    {
        Object.audio_playOneShot(rewardSound);
        card.SetLastSibling();
        // The two change places. The middle one may be the card itself.
        var middle = BoxContainer!.Require("Card-2");
        var (place, middlePlace) = (card.LocalPosition, middle.LocalPosition);
        middle.DoLocalMove(place, FlightTime).SetEase(Ease.OutSine);
        card.DoLocalMove(middlePlace, FlightTime).SetEase(Ease.OutSine);
        card.DoScale(1.28f, FlightTime);
        yield return Wait.Seconds(FlightTime);
        foreach (var other in BoxContainer.Children)
            if (other != card && other.Get<GroupAlpha>() is { } group) group.DoFade(0.25f, TurnTime);
        card.DoScaleX(0, TurnTime).SetEase(Ease.InSine);
        yield return Wait.Seconds(TurnTime);
        Object.audio_playOneShot(turnSound);
        ShowOpenCard(card);
        yield return Wait.Seconds(ButtonDelay);
        EnableShareButton();
    }

    private void ShowOpenCard(SceneObject card)
    {
        OpeningBox.IsShut = false;
        card.SetActive(false);
        if (AnimationObjs == null) return;
        ShowIcon(AnimationObjs, earnedRewardID);
        AnimationObjs.SetActive(true);
        AnimationObjs.SetLastSibling();
        AnimationObjs.LocalScale = new Vector3(0.01f, 1, 1);
        AnimationObjs.DoScaleX(1, TurnTime).SetEase(Ease.OutBack);
    }

    internal static void ShowIcon(SceneObject card, int id)
    {
        foreach (var one in Cards) card.ShowPart("icon" + one.Id.ToString(CultureInfo.InvariantCulture), one.Id == id);
    }

    private void EnableShareButton()
    {
        InputController.instance.EnableInput();
        if (TomorrowTextAnim != null) TomorrowTextAnim.Object.SetActive(true);
        if (btnClose != null) btnClose.SetActive(true);
        if (btnDouble != null) btnDouble.SetActive(true);
        if (FB_Share != null) FB_Share.Show(true);
    }

    // ---- The same once more ----

    public void OnVideoButtonClicked(Button clickedButton)
    {
        if (isClipAwaited || !this.TryTap(clickedButton, GameUIController.ButtonTypes.Circlebutton_orange)) return;
        if (!Internet.IsReachable) StackManager.instance.ShowMessage("txt_error", "msg_internet", false);
        else if (!Clips.IsAdAvailable(AdMobController.AdPlacement.DoubleDailyRewards)) StackManager.instance.ShowMessage("txt_note", "txt_notVideoMsg", false);
        else
        {
            isClipAwaited = true;
            Clips.ShowRewardedVideo(AdMobController.AdPlacement.DoubleDailyRewards);
        }
    }

    private void OnAdVideoFailed() => isClipAwaited = false;

    private void OnAdVideoCompleted()
    {
        if (!isClipAwaited || Clips.currentAd != AdMobController.AdPlacement.DoubleDailyRewards) return;
        isClipAwaited = false;
        ProcessRewards(earnedRewardID);
        if (btnDouble != null) btnDouble.SetActive(false);
        InputController.instance.DisableInputForDelay(ClipDelay);
        CallLater(nameof(OnVideoCompleted), ClipDelay);
    }

    public void OnVideoCompleted()
    {
        var window = StackManager.instance.SpawnUIScreen(nameof(DouobleDailyRewards));
        if (window != null && window.Get<DouobleDailyRewards>() is { } popup) popup.rewardId = earnedRewardID;
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    private (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.instance.GetTextFromID("share_dailyTitle"), LocaleManager.instance.GetTextFromID("share_daily"), $"daily_reward_banner_{earnedRewardID}.jpg");
}

/// <summary>A clip has brought the card's reward a second time. Closing it closes the cards, too.</summary>
public sealed class DouobleDailyRewards : Component
{
    public SceneObject? AnimationObjs;

    /// <summary>The doubled card; its opener sets it.</summary>
    public int rewardId;

    protected override void OnStart()
    {
        if (AnimationObjs != null) DailyRewards.ShowIcon(AnimationObjs, rewardId);
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnGreatButtonPressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
