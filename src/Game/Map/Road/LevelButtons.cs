using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Answers taps on the buttons that stand on the map: levels, the rewards of a tournament, and treasures.
/// </summary>
public sealed class LevelButtons : Component
{
    /// <summary>Names of buttons, or parts of them, in the grounds of content/templates/Map.</summary>
    private const string RewardsOfTournament = "RewardButton",
        Treasure = "Treasure";

    private static MapController Map => MapController.Instance!;

    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    /// <summary>The player's pin is drawn above the buttons.</summary>
    protected override void OnStart()
    {
        if (MapController.Instance != null && Map.PlayerPin != null)
            Map.PlayerPin.Object.SetLastSibling();
    }

    public void OnLevelButtonPressed(Button levelButton)
    {
        var button = levelButton.Object;
        var isOpen = IsOpenLevel(button);
        NoteTap(button, isOpen);
        if (button.Name == RewardsOfTournament && IsEvent)
            OpenRewards(levelButton);
        else if (isOpen)
        {
            GameUIController.Instance.PlayTapSound();
            MapScreen.Instance!.LevelOpener.Choose(button.NumberInName());
        }
        else if (button.ActiveSelf && button.Name.Contains(Treasure, StringComparison.Ordinal))
            TreasureTaps.OnTreasureTapped(levelButton, Map.State.EpisodeNumber);
    }

    private static bool IsOpenLevel(SceneObject button)
    {
        var level = button.NumberInName();
        var isUnlocked = Map.State.IsSeason ? level <= EventLevels.LastUnlocked : UserProfile.IsOpen(level);
        // On the road and in a season, a button without any parts stands for no level.
        var isInTournament = IsEvent && UserProfile.PlayedEventName != Seasons.Current;
        var isLevel = isInTournament || button.Children.Count > 0;
        return isUnlocked && isLevel;
    }

    /// <summary>
    /// A report of a crash tells what was tapped last. The sound of an open level notes the tap by itself, but without
    /// the event.
    /// </summary>
    private static void NoteTap(SceneObject button, bool isOpen)
    {
        if (!IsEvent && isOpen)
            return;
        var place = IsEvent ? $"{UserProfile.PlayedEventName}_{button.Name}" : button.Name;
        CrashNotes.Add($"{ScreenStack.Instance.PeekScreenName()}_{place}");
    }

    private static void OpenRewards(Button button)
    {
        if (LevelOpener.IsTournamentBusy)
            return;
        GameUIController.Instance.OnButtonTap(button);
        InputController.Instance.DisableInputFor(1);
        var isFive = UserProfile.PlayedEventName == nameof(TimedEventKind.Level_5);
        ScreenStack.Instance.OpenScreen(isFive ? "LevelTournament_5_Rewards" : "LevelTournament_10_Rewards");
    }
}
