/*
 * Fills the window with the rewards of one land, each shown by an item that the template already
 * has. Open sets the land only after the screen is created, and OnStart reads it, so OnStart has
 * to run later than that. Outside a season, ShowRewards spreads the items over one or two panels
 * and Place fills in their counts; the inherited buttons close the window.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows what a treasure holds that is still locked.</summary>
public sealed class LockedTreasureWindow : MapNotice
{
    private const string Items = "MainContent/Content/Objectives-Content",
        SeasonItems = Items + "-Theme",
        SecondPanel = "panel-2";

    /// <summary>So many rewards stand side by side.</summary>
    private const int RewardsPerPanel = 3;

    /// <summary>The land at whose end the treasure stands; 0 shows nothing.</summary>
    private int episode;

    public static void Open(int episode)
    {
        var window = ScreenStack.Instance.OpenScreen("TreasureBox_Locked");
        if (window != null && window.Get<LockedTreasureWindow>() is { } opened)
            opened.episode = episode;
    }

    protected override void OnStart()
    {
        if (episode == 0)
            return;
        // The treasure of a season always holds the same, which the template shows.
        var isSeason = UserProfile.PlayedEventName.Length > 0;
        Object.ShowPart(Items, !isSeason);
        Object.ShowPart(SeasonItems, isSeason);
        if (!isSeason && Object.Find(Items) is { } container)
            ShowRewards(container);
    }

    private void ShowRewards(SceneObject container)
    {
        var rewards = EpisodeRewards.Find(episode);
        container.ShowPart(SecondPanel, rewards.Count > RewardsPerPanel);
        // Of five rewards, places 0 to 2 go to the first panel, 3 and 4 to the second. A reward
        // without an item in the template is skipped but still uses up its place.
        for (var place = 0; place < rewards.Count; place++)
            if (container.Find($"MegaBonus-{rewards[place].PowerId}") is { } item)
                Place(item, container.Require(place < RewardsPerPanel ? "panel-1" : SecondPanel), rewards[place]);
    }

    private static void Place(SceneObject item, SceneObject panel, EpisodeReward reward)
    {
        item.SetParent(panel, keepWorldTransform: false);
        // Infinite lives have their count on a ribbon, in a text component that takes the number
        // itself.
        if (reward.PowerId == EpisodeReward.InfiniteLives)
            item.Require("power_bg/ribbon/txt-value").Require<LocaleCountText>().Count = reward.Count;
        else
            item.Require("icon/text").Require<TextView>().Text = reward.Count.ToString(CultureInfo.InvariantCulture);

        item.SetActive(true);
    }
}
