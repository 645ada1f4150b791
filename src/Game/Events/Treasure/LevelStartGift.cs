using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window in which a <see cref="ReviewGift"/> opens at the start of a level. The template is called
/// "InGameReviewRewards".
/// </summary>
public sealed class LevelStartGift : Component, IWindow
{
    /// <summary>
    /// Seconds. The clip "Shake" in GiftBox.tpl has to end within <see cref="ShakeTime"/>.
    /// </summary>
    private const float ShakeTime = 1.8f,
        ShowTime = 0.6f,
        ButtonTime = 0.2f;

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

    bool IWindow.PausesLevel => true;

    public void OnClaimPressed(Button clickedButton)
    {
        if (isClaimed || !ButtonTaps.TryTap(clickedButton))
            return;
        isClaimed = true;
        Object.PlaySound(ClaimSound);
        var rewards = ReviewGift.Claim();
        if (ClaimButton != null)
            ClaimButton.SetActive(false);
        StartRoutine(StartAnimation(rewards));
    }

    private IEnumerator<Wait> StartAnimation(List<RewardItem> rewards)
    {
        if (Box != null)
            Tween.RestartAll(Box, "Shake");
        yield return Wait.Seconds(ShakeTime);
        Object.PlaySound(BoxOpenSound);
        if (Box != null)
            OpenBox(Box);
        // There is one place for each. Of two powers the last one is shown; both have been paid.
        Show(Coins, rewards.FindLast(one => one.Kind == GameRewardType.Coin));
        Show(Power, rewards.FindLast(one => one.Kind != GameRewardType.Coin));
        if (MessageText != null)
            MessageText.SetTextById("txtEvent_enjoyrewards");
        yield return Wait.Seconds(ShowTime);
        if (GreatButton != null)
            GreatButton.FadeIn(ButtonTime);
    }

    /// <summary>The box makes room for what was in it.</summary>
    private static void OpenBox(SceneObject box)
    {
        const float openSize = 0.5f,
            rise = 36;
        box.ShowPart("closed", false);
        box.ShowPart("open", true);
        box.DoScale(openSize, ShowTime).SetEase(Ease.OutQuad);
        box.DoLocalMoveY(box.LocalPosition.Y + rise, ShowTime);
    }

    private static void Show(SceneObject? place, RewardItem? reward)
    {
        if (place == null || reward is null)
            return;
        place.Require("coin/txt-value").Require<TextView>().Text = reward.Amount.ToString(CultureInfo.InvariantCulture);
        if (ReviewGift.PowerOf(reward) is { } power)
            place.Require("icon").Require<ImageView>().Sprite = "power-" + power.ToString(CultureInfo.InvariantCulture);
        place.SetActive(true);
        Tween.RestartAll(place, "Come");
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => HintFinder.ResumeHints();
}
