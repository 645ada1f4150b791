using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Answers taps on the buttons that stand on the ground of the map: levels, the rewards of a tournament, and the
/// treasure of a season.
/// </summary>
public sealed class LevelButtons : Component
{
    private static MapController Map => MapController.Instance!;

    /// <summary>The player's pin is drawn above the buttons.</summary>
    protected override void OnStart()
    {
        if (MapController.Instance != null && Map.PlayerPin != null)
            Map.PlayerPin.Object.SetLastSibling();
    }

    // ---- Levels ----

    public void OnLevelButtonPressed(Button button)
    {
        var level = button.Object.NumberInName();
        var isOpen = Map.State.IsSeason ? level <= EventLevels.LastUnlocked : UserProfile.IsOpen(level);
        LogTap(button.Object, isOpen);
        if (!isOpen)
            return;
        GameUIController.Instance.PlayTapSound();
        MapScreen.Instance!.LevelOpener.SelectLevel(level);
    }

    /// <summary>A report of a crash tells what was tapped last.</summary>
    private static void LogTap(SceneObject button, bool isOpen)
    {
        var playedEvent = UserProfile.PlayedEventName;
        var isInEvent = playedEvent.Length > 0;
        // Open levels play the sound of a tap, which notes it by itself. But it does not name the event.
        var doesSoundNoteAll = isOpen && !isInEvent;
        if (doesSoundNoteAll)
            return;
        var place = isInEvent ? $"{playedEvent}_{button.Name}" : button.Name;
        CrashNotes.Add($"{ScreenStack.Instance.PeekScreenName()}_{place}");
    }

    // ---- What can be won in an event ----

    public void OnRewardsPressed(Button button)
    {
        const string ofFive = "LevelTournament_5_Rewards",
            ofTen = "LevelTournament_10_Rewards";
        const float inputPause = 1;
        if (LevelOpener.IsTournamentBusy)
            return;
        GameUIController.Instance.OnButtonTap(button);
        InputController.Instance.DisableInputFor(inputPause);
        var hasFiveLevels = UserProfile.PlayedEventName == nameof(TimedEventKind.Level_5);
        ScreenStack.Instance.OpenScreen(hasFiveLevels ? ofFive : ofTen);
    }

    public void OnSeasonTreasurePressed(Button button) =>
        TreasureTaps.OnTreasureTapped(button, Map.State.EpisodeNumber);
}
