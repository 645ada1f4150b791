using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A part of the developer panel. It makes the map show what it rarely shows, such as a gift that falls or a new life,
/// and opens any window of its queue.
/// </summary>
public sealed class MapSection : DeveloperSection
{
    public override string Title => "Map";

    public override int SortOrder => 6;

    private static MapController Map => MapController.Instance!;

    public override IEnumerable<DeveloperLine> Lines()
    {
        if (!MapScreen.IsLoaded || !Map.Object.ActiveInTree)
        {
            yield return new DeveloperLine("The map is not shown", "look again");
            yield break;
        }

        yield return new DeveloperLine("The levels of a season", "show", SeasonOnMap.Show);
        yield return new DeveloperLine("The next level", "open", OpenNextLevel);
        yield return new DeveloperLine("The next episode", "turn", MapScreen.Instance!.Paging.ShowNext);
        yield return new DeveloperLine("The episode before", "turn", MapScreen.Instance.Paging.ShowPrevious);
        yield return new DeveloperLine("A new life", "fly", () => Map.Object.Require<NewLife>().Show());
        yield return new DeveloperLine("A gift two levels on", "fall", LetGiftFall);
        yield return new DeveloperLine("Level 1 as an introduction", "play", PlayIntroduction);
        yield return new DeveloperLine("The stars of an introduction", "land", LetStarsLand);
        yield return new DeveloperLine("The next land opens", "show", () => EpisodeUnlock.Open(Episode + 1));
        yield return new DeveloperLine("The treasure of this land", "show", () => LockedTreasureWindow.Open(Episode));
        yield return new DeveloperLine("Coins for an update", "queue", () => MapQueue.Enqueue(UpdateReward.Box));
        foreach (var window in MapQueueEntries.Windows)
            yield return new DeveloperLine(window, "queue", () => MapQueue.Enqueue(window, PopupPriority.Urgent));
    }

    private static int Episode => Map.State.EpisodeNumber;

    /// <summary>Unlocks the next level as a win does. The pin walks there.</summary>
    private static void OpenNextLevel()
    {
        var next = Math.Min(UserProfile.LastUnlockedLevel + 1, UserProfile.TotalLevels);
        var record = LevelRecords.Find(next, "") ?? NewLevelRecord.WithInventory(next, eventName: "");
        LevelRecords.Update(record);
        UserProfile.SetLastUnlockedLevel(next);
        Map.State.UnlockLevel();
        if (MapRoad.Instance != null)
            MapRoad.Instance.RedrawButtons(scrollsToPlayer: true);
        Map.RestartReturn();
    }

    /// <summary>The level ends with a show, after which its stars land on the map.</summary>
    private static void PlayIntroduction()
    {
        IntroductionProgress.Level = 1;
        UserProfile.SetCurrentLevel(1);
        LevelLaunch.Open(boosts: [], crownPowers: []);
    }

    /// <summary>The stars hover as at the end of that level, and land.</summary>
    private static void LetStarsLand()
    {
        IntroDecoration.Add();
        IntroductionProgress.StartOnMap();
        var stars = IntroductionStars.Instance!;
        stars.ShowHovering();
        stars.LandOnMap();
    }

    private static void LetGiftFall()
    {
        LevelGiftEventController.Instance.ShowSample(UserProfile.LastUnlockedLevel + 1);
        Map.GiftBoxes.Place(delay: 0, areNew: true);
    }
}
