using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small gift at the start of a level, around the time when the player is asked for a review. There are two in a
/// player's life; the remote settings say at which levels, and what is in them. The template is called
/// "InGameReviewRewards".
/// </summary>
public sealed class LevelStartGift : Component, IWindow
{
    /// <summary>Settings keys: 1 once the first and the second gift have been claimed.</summary>
    private const string FirstKey = "isFirstRewardClaimed",
        SecondKey = "isSecondRewardClaimed";

    private const float ShakeTime = 1.8f,
        ShowTime = 0.6f;

    /// <summary>
    /// The powers that the box has room for, by the reward that stands for each. It can also bring coins.
    /// </summary>
    private static readonly Dictionary<GameRewardType, int> Powers = new()
    {
        [GameRewardType.HammerPower] = PowerIds.Hammer,
        [GameRewardType.FillTray] = PowerIds.FillTray,
        [GameRewardType.RocketBoxPower] = PowerIds.RocketBox,
        [GameRewardType.Rainbow] = PowerIds.ColourBomb,
        [GameRewardType.PlusThreeMoves] = PowerIds.PlusThreeMoves,
        [GameRewardType.Rocket] = PowerIds.Rocket,
        [GameRewardType.Bomb] = PowerIds.Bomb,
    };

    public TextView? MessageText;

    /// <summary>
    /// Places for a power and for coins. Both have their count in "coin/txt-value", and the power its picture in
    /// "icon".
    /// </summary>
    public SceneObject? Power,
        Coins;

    public SceneObject? Box;

    public SceneObject? ClaimButton,
        GreatButton;

    public string ClaimSound = "",
        BoxOpenSound = "";

    private bool isClaimed;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>The player has come as far as the second gift. The first can't be had any more.</summary>
    private static bool IsSecond => UserProfile.LastUnlockedLevel >= Remote.SecondReviewLevel;

    private static string ClaimedKey => IsSecond ? SecondKey : FirstKey;

    private static string RewardText => IsSecond ? Remote.SecondReviewGift : Remote.FirstReviewGift;

    public static bool IsDue =>
        !Settings.Has(ClaimedKey) && (IsSecond || UserProfile.LastUnlockedLevel == Remote.FirstReviewLevel);

    bool IWindow.HoldsLevel => true;

    public void OnClaimPressed(Button clickedButton)
    {
        if (isClaimed || !WindowTaps.TryTap(clickedButton))
            return;
        isClaimed = true;
        Object.PlaySound(ClaimSound);
        var rewards = Claim();
        if (ClaimButton != null)
            ClaimButton.SetActive(false);
        StartRoutine(StartAnimation(rewards));
    }

    /// <summary>Pays the gift, once: the mark that it is claimed is stored together with it.</summary>
    private static List<RewardItem> Claim()
    {
        if (!IsDue)
            return [];
        var rewards = Read(RewardText);
        Settings.SetInt(ClaimedKey, 1);
        foreach (var one in rewards)
        {
            if (one.Kind == GameRewardType.Coin)
                Wallet.Add(one.Value, source: "Free");
            else
                AddPower(Powers[one.Kind], one.Value);
        }

        return rewards;
    }

    private static void AddPower(int power, int count)
    {
        OwnedPowers.Add(power, count);
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.PowerBar.ShowCount(power);
    }

    /// <summary>Reads rewards such as "Coin_5,HammerPower_1", without those that the box has no room for.</summary>
    private static List<RewardItem> Read(string rewards) =>
        RewardTexts
            .ReadAll(rewards)
            .FindAll(one => one.Value > 0 && (one.Kind == GameRewardType.Coin || Powers.ContainsKey(one.Kind)));

    /// <summary>
    /// Whether a remote setting has any reward for this box. If not, it is not used: an empty box would count as given
    /// all the same.
    /// </summary>
    internal static bool CanBring(string rewards) => Read(rewards).Count > 0;

    private IEnumerator<Wait> StartAnimation(List<RewardItem> rewards)
    {
        if (Box != null)
            Tween.RestartAll(Box, "Shake");
        yield return Wait.Seconds(ShakeTime);
        Object.PlaySound(BoxOpenSound);
        if (Box != null)
            OpenBox(Box);
        Show(Coins, rewards.FindLast(one => one.Kind == GameRewardType.Coin));
        Show(Power, rewards.FindLast(one => one.Kind != GameRewardType.Coin));
        if (MessageText != null)
            MessageText.SetTextById("txtEvent_enjoyrewards");
        yield return Wait.Seconds(ShowTime);
        if (GreatButton != null)
            GreatButton.FadeIn(0.2f);
    }

    /// <summary>The box makes room for what was in it.</summary>
    private static void OpenBox(SceneObject box)
    {
        box.ShowPart("closed", false);
        box.ShowPart("open", true);
        box.DoScale(0.5f, ShowTime).SetEase(Ease.OutQuad);
        box.DoLocalMoveY(box.LocalPosition.Y + 36, ShowTime);
    }

    private static void Show(SceneObject? place, RewardItem? reward)
    {
        if (place == null || reward is null)
            return;
        place.Require("coin/txt-value").Require<TextView>().Text = reward.Value.ToString(CultureInfo.InvariantCulture);
        if (Powers.TryGetValue(reward.Kind, out var power))
            place.Require("icon").Require<ImageView>().Sprite = "power-" + power.ToString(CultureInfo.InvariantCulture);
        place.SetActive(true);
        Tween.RestartAll(place, "Come");
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => HintFinder.ResumeHints();
}
