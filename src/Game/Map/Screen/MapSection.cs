using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows what the map rarely shows: the levels of a season, a gift that falls, a new life.</summary>
public sealed class MapSection : DeveloperSection
{
    public override string Title => "Map";

    public override int Place => 6;

    private static EpisodeScreenManager Map => EpisodeScreenManager.instance!;

    public override IEnumerable<DeveloperLine> Lines()
    {
        if (!EpisodeScreen.IsLoaded || !Map.Object.ActiveInTree)
        {
            yield return new DeveloperLine("The map is not shown", "look again");
            yield break;
        }

        yield return new DeveloperLine("The levels of a season", "show", () => Map.ShowTheme(UserProfile.CurrentTheme));
        yield return new DeveloperLine("The next level", "open", OpenNextLevel);
        yield return new DeveloperLine("A new life", "fly", () => EpisodeScreen.instance!.StartRoutine(nameof(EpisodeScreen.HeartAnim)));
        yield return new DeveloperLine("A gift two levels on", "fall", LetGiftFall);
        yield return new DeveloperLine("The stars of an introduction", "land", LetStarsLand);
        yield return new DeveloperLine("The next land opens", "show", () => Open<EpisodeUnlock>("EpisodeUnlockPopup", window => window.episodeToUnlock = Episode + 1));
        yield return new DeveloperLine("The treasure of this land", "show", () => Open<EpisodeLockedReward>("TreasureBox_Locked", window => window.EpisodeNumber = Episode));
        foreach (var window in MapEntries.Windows)
            yield return new DeveloperLine(window, "queue", () => EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(window, true, PopupPriority.RuntimeCondition)));
    }

    private static int Episode => Map.EpisodeData._currentEpisodeNumber;

    private static void Open<T>(string name, Action<T> prepare) where T : Component
    {
        var window = StackManager.instance.SpawnUIScreen(name);
        if (window != null && window.Get<T>() is { } component) prepare(component);
    }

    /// <summary>As after a win, with the marker's way.</summary>
    private static void OpenNextLevel()
    {
        var next = Math.Min(UserProfile.LastUnlokedLevel + 1, UserProfile.TotalLevels);
        UserProfile.instance.UpdateLevelData(UserProfile.instance.GetLevelData(next, "") ?? UserProfile.instance.NewRecord(next, ""), true, "");
        UserProfile.SetLastUnlokedLevel(next);
        Map.EpisodeData._unlockLevel = true;
        if (EpisodeScrollManager.Instance != null) EpisodeScrollManager.Instance.SyncMapProgress(true);
        Map.RestartReturn();
    }

    /// <summary>They hover as at the end of a level that is marked as introduction.</summary>
    private static void LetStarsLand()
    {
        var stars = Templates.Load("starfloat")!.Spawn(GameUIController.instance.UICanvas);
        for (var number = 1; number <= 3; number++)
        {
            var star = stars.Require($"star_float{number}");
            (star.Position, star.LocalScale) = (stars.Require($"state star{number}").Position, new Vector3(IntroShow.IntroStarWidth, IntroShow.IntroStarWidth, 1));
            star.SetActive(true);
        }

        EpisodeScreenManager.IntroAnimationRunning = true;
        Map.StartRoutine(nameof(EpisodeScreenManager.StarAnimationForIntroScreen));
    }

    private static void LetGiftFall()
    {
        LevelGiftEventController.Instance.lstLevelGiftDetails = [new() { Level = UserProfile.LastUnlokedLevel + 1, GiftType = GiftboxType.Gold }];
        LevelGiftEventController.Instance.doShowStartScreen = false;
        Map.SetLevelGiftboxes(0, doAnimateBoxes: true);
    }
}
