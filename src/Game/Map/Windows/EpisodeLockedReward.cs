/*
 * Fills a window with the contents of an episode's locked treasure. Whoever opens it has to set
 * EpisodeNumber before OnStart runs, as the rewards are looked up only there. They come from the
 * details of an episode added at runtime, or else from the "EpisodeRewards" table. Each reward is
 * then matched by its PowerId to an item that already exists in the window, which is moved into a
 * panel, given its count and switched on.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>So many of a power, or of what else its number stands for.</summary>
public sealed class Rewards
{
    /// <summary>Hours of endless lives, which stand among the powers.</summary>
    public const int EndlessLives = 20;

    /// <summary>
    /// Count is a number of pieces, but hours if PowerId is EndlessLives.
    /// </summary>
    public int PowerId, Count;
}

/// <summary>What the treasure at the end of an episode holds.</summary>
public sealed class EpisodeCompleteRewards
{
    public int EpisodeNumber;
    public List<Rewards> RewardList = [];

    /// <summary>Those of an episode that was added after release.</summary>
    public static List<Rewards> Of(RuntimeEpisodeDetails.UnlockReward reward)
    {
        // Two lists split at semicolons and paired by place. Zip stops at the shorter one: "4;7;9"
        // with "2;1" gives two rewards, 4 with 2 and 7 with 1.
        var (ids, counts) = (reward.RewardId.Split(';'), reward.RewardCount.Split(';'));
        return [.. ids.Zip(counts, (id, count) => new Rewards { PowerId = id.Trim().TryParseInt(0), Count = count.Trim().TryParseInt(0) })];
    }
}

/// <summary>Content of "EpisodeRewards".</summary>
public sealed class EpisodeRewardTable
{
    public List<EpisodeCompleteRewards> EpisodeRewardDetails = [];
}

/// <summary>Shows what a treasure holds that is still locked.</summary>
public sealed class EpisodeLockedReward : MapNotice
{
    private const string Items = "MainContent/Content/Objectives-Content", ThemeItems = Items + "-Theme", SecondPanel = "panel-2";
    private const int InOnePanel = 3;

    /// <summary>0 shows nothing.</summary>
    public int EpisodeNumber;

    /// <summary>
    /// Entries already present are used as they are; the table is loaded only while this is empty.
    /// </summary>
    public List<EpisodeCompleteRewards> EpisodeRewardDetails = [];

    protected override void OnEnable()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.isGamePaused = true;
    }

    protected override void OnStart()
    {
        if (EpisodeNumber == 0) return;
        var isTheme = UserProfile.RunningEvent.Length > 0;
        Object.ShowPart(Items, !isTheme);
        Object.ShowPart(ThemeItems, isTheme);
        // During an event the theme part is shown as it stands, and no rewards are looked up.
        if (isTheme || Object.Find(Items) is not { } container) return;
        var rewards = FindRewards();
        container.ShowPart(SecondPanel, rewards.Count > InOnePanel);
        // Four rewards put places 0 to 2 into panel-1 and place 3 into panel-2. A reward without
        // an item named after its PowerId is skipped, yet still uses up its place.
        for (var place = 0; place < rewards.Count; place++)
            if (container.Find($"MegaBonus-{rewards[place].PowerId}") is { } item)
                Place(item, container.Require(place < InOnePanel ? "panel-1" : SecondPanel), rewards[place]);
    }

    private List<Rewards> FindRewards()
    {
        // An added episode takes precedence; if none has this number, the table is searched, and
        // an unknown episode gives an empty list.
        if (UserProfile.isRuntimeEpisode && UpdateManager.instance.EpisodeDetails.Find(one => one.EpisodeNumber == EpisodeNumber) is { } added)
            return EpisodeCompleteRewards.Of(added.EpisodeCompleteReward);
        if (EpisodeRewardDetails.Count == 0) EpisodeRewardDetails = GameData.Load<EpisodeRewardTable>("EpisodeRewards")?.EpisodeRewardDetails ?? [];
        return EpisodeRewardDetails.Find(one => one.EpisodeNumber == EpisodeNumber)?.RewardList ?? [];
    }

    private static void Place(SceneObject item, SceneObject panel, Rewards reward)
    {
        item.SetParent(panel, false);
        if (reward.PowerId == Rewards.EndlessLives)
        {
            // Hours go through the localized text, which gets its number first and is then told to
            // refresh.
            var hours = item.Require("power_bg/ribbon/txt-value").Require<Textsetter_localize>();
            hours.PowerCount = reward.Count;
            hours.CallLocaleChanged();
        }
        else item.Require("icon/text").Require<TextView>().Text = reward.Count.ToString(CultureInfo.InvariantCulture);

        item.SetActive(true);
    }
}
