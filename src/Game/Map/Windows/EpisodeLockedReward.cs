using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>So many of a power, or of what else its number stands for.</summary>
public sealed class Rewards
{
    public int PowerId, Count;
}

/// <summary>What the treasure at the end of an episode holds.</summary>
public sealed class EpisodeCompleteRewards
{
    public int EpisodeNumber;
    public List<Rewards> RewardList = [];
}

/// <summary>Shows what a treasure holds that is still locked.</summary>
public sealed class EpisodeLockedReward : MapNotice
{
    private const string Items = "MainContent/Content/Objectives-Content", ThemeItems = Items + "-Theme";
    private const int InOnePanel = 3;

    public int EpisodeNumber;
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
        if (isTheme || Object.Find(Items) is not { } container) return;
        var rewards = EpisodeRewardDetails.Find(one => one.EpisodeNumber == EpisodeNumber)?.RewardList ?? [];
        container.ShowPart("panel-2", rewards.Count > InOnePanel);
        for (var place = 0; place < rewards.Count; place++)
        {
            if (container.Find($"MegaBonus-{rewards[place].PowerId}") is not { } item) continue;
            item.SetParent(container.Require(place < InOnePanel ? "panel-1" : "panel-2"), false);
            item.Require("icon/text").Require<TextView>().Text = rewards[place].Count.ToString(CultureInfo.InvariantCulture);
            item.LocalPosition = Vector3.Zero;
            item.SetActive(true);
        }
    }
}
