/*
 * Pays a one-time gift, whose contents come from a remote setting, and plays the opening of its
 * box. A tap on the claim button pays first and only then starts the routine that shows what was
 * paid, so the payment does not wait for the animation. The player's last unlocked level decides
 * which of two gifts is meant, and with it the settings key and the remote text that are used.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small gift at the start of a level, around the time at which the store asks for stars: once at the first such level, and
/// once later on.
/// </summary>
public sealed class InGameReviewRewards : Component, IWindow
{
    private const string FirstKey = "isFirstRewardClaimed", SecondKey = "isSecondRewardClaimed";
    /// <summary>
    /// Seconds. The box opens after ShakeTime, so a longer "Shake" would still be running then.
    /// ShowTime is both the length of the box's move and the wait before the last button fades in.
    /// </summary>
    private const float ShakeTime = 1.8f, ShowTime = 0.6f;

    /// <summary>What it can bring, and as which power.</summary>
    private static readonly Dictionary<GameRewardType, int> Powers = new()
    {
        [GameRewardType.HammerPower] = PowerIds.Hammer,
        [GameRewardType.FillTray] = PowerIds.FillTray,
        [GameRewardType.RocketBoxPower] = PowerIds.RocketBox,
        [GameRewardType.Rainbow] = PowerIds.Rainbow,
        [GameRewardType.PlusThreeMoves] = PowerIds.PlusThreeMoves,
        [GameRewardType.Rocket] = PowerIds.Rocket,
        [GameRewardType.Bomb] = PowerIds.Bomb,
    };

    public TextView? txtPowerText;

    /// <summary>The won power, with its picture in "icon" and its count in "coin/txt-value"; the coins have a count there, too.</summary>
    public SceneObject? Power, Coins;

    /// <summary>The box.</summary>
    public SceneObject? AnimObj;

    public SceneObject? btnClaim, btnGreat;
    public string btnClaimSound = "", boxOpenSound = "";

    private bool isClaimed;

    private static RemoteConfig Remote => FirebaseController.Instance.remoteConfig;

    /// <summary>
    /// From this level on the first gift can't be had any more, even if it was never claimed.
    /// </summary>
    private static bool IsSecond => UserProfile.LastUnlokedLevel >= Remote.second_review_lv_no;

    private static string Key => IsSecond ? SecondKey : FirstKey;

    /// <summary>
    /// The first gift needs the exact level, the second that level or a later one. With 20 and 50
    /// set, level 21 brings nothing, while level 57 still brings the second.
    /// </summary>
    public static bool IsDue => !Settings.Has(Key) && (IsSecond || UserProfile.LastUnlokedLevel == Remote.first_review_lv_no);

    bool IWindow.HoldsLevel => true;

    public void OnClaimPressed(Button clickedButton)
    {
        // A second press would play the opening again. Paying twice is prevented separately, by
        // the stored key.
        if (isClaimed || !this.TryTap(clickedButton, GameUIController.ButtonTypes.Green_button_type_1)) return;
        isClaimed = true;
        Object.audio_playOneShot(btnClaimSound);
        var rewards = Claim();
        if (btnClaim != null) btnClaim.SetActive(false);
        StartRoutine(StartAnimation(rewards));
    }

    /// <summary>Pays once: the mark is stored with the gift.</summary>
    private static List<RewardDetails> Claim()
    {
        if (!IsDue) return [];
        var text = IsSecond ? Remote.second_review_reward : Remote.first_review_reward;
        var rewards = Read(text);
        Settings.SetInt(Key, 1);
        foreach (var one in rewards)
        {
            if (one.Id == GameRewardType.Coin) UserProfile.AddCurrency(one.Value, goldType: "Free");
            else
            {
                // This lookup can't fail, because Read lets through only coins and the kinds in
                // Powers. A new kind has to be added there.
                var power = Powers[one.Id];
                UserProfile.instance.SetPowerCount(power, UserProfile.instance.GetPowerCount(power) + one.Value);
                if (GamePlayUI.instance != null) GamePlayUI.instance.setGamePowerTextCount(power);
            }
        }

        return rewards;
    }

    /// <summary>
    /// Drops entries with a count of zero or less, and kinds without a place here. Two entries of
    /// the same kind both stay, and both are paid.
    /// </summary>
    private static List<RewardDetails> Read(string rewards) =>
        DataBaseManager.GetRewardsList(rewards.Split(',')).FindAll(one => one.Value > 0 && (one.Id == GameRewardType.Coin || Powers.ContainsKey(one.Id)));

    /// <summary>Other windows know more rewards than this box has room for. An empty one would count as given all the same.</summary>
    internal static bool CanBring(string rewards) => Read(rewards).Count > 0;

    private IEnumerator<Wait> StartAnimation(List<RewardDetails> rewards)
    {
        if (AnimObj != null) Tween.RestartAll(AnimObj, "Shake");
        yield return Wait.Seconds(ShakeTime);
        Object.audio_playOneShot(boxOpenSound);
        if (AnimObj != null)
        {
            AnimObj.ShowPart("closed", false);
            AnimObj.ShowPart("open", true);
            AnimObj.DoScale(0.5f, ShowTime).SetEase(Ease.OutQuad);
            AnimObj.DoLocalMoveY(AnimObj.LocalPosition.Y + 36, ShowTime);
        }

        // There is one place for coins and one for a power. Of two powers the last is shown,
        // though both were paid. Without a match, Show leaves the place untouched.
        Show(Coins, rewards.FindLast(one => one.Id == GameRewardType.Coin));
        Show(Power, rewards.FindLast(one => one.Id != GameRewardType.Coin));
        if (txtPowerText != null) txtPowerText.setTextWithID("txtEvent_enjoyrewards", false);
        yield return Wait.Seconds(ShowTime);
        if (btnGreat != null) btnGreat.FadeIn(0.2f);
    }

    private static void Show(SceneObject? place, RewardDetails? reward)
    {
        if (place == null || reward is null) return;
        place.Require("coin/txt-value").Require<TextView>().Text = reward.Value.ToString(CultureInfo.InvariantCulture);
        // Coins are not in Powers, so their place needs no "icon".
        if (Powers.TryGetValue(reward.Id, out var power)) place.Require("icon").Require<ImageView>().Sprite = "power-" + power.ToString(CultureInfo.InvariantCulture);
        place.SetActive(true);
        Tween.RestartAll(place, "Come");
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed() => MatchIndicator.ResumeHints();
}
