using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the gift box of a season, as soon as the player has reached its level. What it holds is paid the first time
/// only. Templates call a season a theme.
/// </summary>
public sealed class LevelGiftEventWinnerTheme : OpeningBox
{
    /// <summary>Settings key: 1 once the box has been paid.</summary>
    internal const string TakenKey = "ThemeRewardsClaimed";

    public SceneObject? Box;

    protected override void OnEnable()
    {
        var rewards = RewardTexts.Read(Seasons.Gift);
        if (Settings.GetInt(TakenKey) == 0)
        {
            Settings.SetInt(TakenKey, 1);
            HiddenRewards.Hide();
            RewardGiver.Give(rewards);
        }

        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Gift");
        Analytics.Instance.LogScreen("gift_tournament_rewards");
        Open(Box, rewards);
    }

    protected override SharedNews CreateShareCard() => SharedNews.FromTextIds("txtFbHlownTitle", "txtFbHlownMsg", PickBanner());
}
