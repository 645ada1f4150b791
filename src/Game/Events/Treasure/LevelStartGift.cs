using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small gift at the start of a level, around the time at which the store asks for stars: once at the first such level, and
/// once later on.
/// </summary>
public sealed class LevelStartGift : Component, IWindow
{
    private const string FirstKey = "isFirstRewardClaimed", SecondKey = "isSecondRewardClaimed";
    private const float ShakeTime = 1.8f, ShowTime = 0.6f;

    /// <summary>What it can bring, and as which power.</summary>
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

    /// <summary>The won power, with its picture in "icon" and its count in "coin/txt-value"; the coins have a count there, too.</summary>
    public SceneObject? Power, Coins;

    /// <summary>The box.</summary>
    public SceneObject? Box;

    public SceneObject? ClaimButton, GreatButton;
    public string ClaimSound = "", BoxOpenSound = "";

    private bool isClaimed;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    private static bool IsSecond => UserProfile.LastUnlockedLevel >= Remote.second_review_lv_no;

    private static string Key => IsSecond ? SecondKey : FirstKey;

    public static bool IsDue => !Settings.Has(Key) && (IsSecond || UserProfile.LastUnlockedLevel == Remote.first_review_lv_no);

    bool IWindow.HoldsLevel => true;

    public void OnClaimPressed(Button clickedButton)
    {
        if (isClaimed || !WindowTaps.TryTap(clickedButton)) return;
        isClaimed = true;
        Object.PlaySound(ClaimSound);
        var rewards = Claim();
        if (ClaimButton != null) ClaimButton.SetActive(false);
        StartRoutine(StartAnimation(rewards));
    }

    /// <summary>Pays once: the mark is stored with the gift.</summary>
    private static List<RewardItem> Claim()
    {
        if (!IsDue) return [];
        var text = IsSecond ? Remote.second_review_reward : Remote.first_review_reward;
        var rewards = Read(text);
        Settings.SetInt(Key, 1);
        foreach (var one in rewards)
        {
            if (one.Kind == GameRewardType.Coin) UserProfile.AddCoins(one.Value, source: "Free");
            else
            {
                var power = Powers[one.Kind];
                UserProfile.Instance.SetPowerCount(power, UserProfile.Instance.GetPowerCount(power) + one.Value);
                if (LevelScreen.Instance != null) LevelScreen.Instance.ShowPowerCount(power);
            }
        }

        return rewards;
    }

    private static List<RewardItem> Read(string rewards) =>
        CloudGateway.ReadRewards(rewards.Split(',')).FindAll(one => one.Value > 0 && (one.Kind == GameRewardType.Coin || Powers.ContainsKey(one.Kind)));

    /// <summary>Other windows know more rewards than this box has room for. An empty one would count as given all the same.</summary>
    internal static bool CanBring(string rewards) => Read(rewards).Count > 0;

    private IEnumerator<Wait> StartAnimation(List<RewardItem> rewards)
    {
        if (Box != null) Tween.RestartAll(Box, "Shake");
        yield return Wait.Seconds(ShakeTime);
        Object.PlaySound(BoxOpenSound);
        if (Box != null)
        {
            Box.ShowPart("closed", false);
            Box.ShowPart("open", true);
            Box.DoScale(0.5f, ShowTime).SetEase(Ease.OutQuad);
            Box.DoLocalMoveY(Box.LocalPosition.Y + 36, ShowTime);
        }

        Show(Coins, rewards.FindLast(one => one.Kind == GameRewardType.Coin));
        Show(Power, rewards.FindLast(one => one.Kind != GameRewardType.Coin));
        if (MessageText != null) MessageText.SetTextById("txtEvent_enjoyrewards");
        yield return Wait.Seconds(ShowTime);
        if (GreatButton != null) GreatButton.FadeIn(0.2f);
    }

    private static void Show(SceneObject? place, RewardItem? reward)
    {
        if (place == null || reward is null) return;
        place.Require("coin/txt-value").Require<TextView>().Text = reward.Value.ToString(CultureInfo.InvariantCulture);
        if (Powers.TryGetValue(reward.Kind, out var power)) place.Require("icon").Require<ImageView>().Sprite = "power-" + power.ToString(CultureInfo.InvariantCulture);
        place.SetActive(true);
        Tween.RestartAll(place, "Come");
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => HintFinder.ResumeHints();
}
