/*
 * Logs the view as soon as the window is enabled, and fills in the level and the rewards 0.1
 * seconds later through a delayed call.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows what the gift box of a season holds before it is won.</summary>
public sealed class LevelGiftEventScreenTheme : Component
{
    private const float ShowDelay = 0.1f;

    public RewardStrip? Rewards;
    public TextView? LevelText;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("gift_tournament_tap_theme");
        CallLater(nameof(ShowRewards), ShowDelay);
    }

    public void ShowRewards()
    {
        GiftTexts.ShowWaitingGift(LevelText, Seasons.GiftLevel);
        // Without a strip, the season's gift is not read at all, while the level text above is
        // handed on even if null.
        if (Rewards != null)
            Rewards.Show(RewardTexts.Read(Seasons.Gift));
    }

    public void OnOkPressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
