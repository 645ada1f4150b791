using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Answers taps on the bar of powers. As a rule a tapped power is armed; if the player has none left, its button may
/// offer a clip for one.
/// </summary>
internal sealed class PowerTaps(LevelScreen screen)
{
    internal void OnTap(Button button)
    {
        var board = Board.Instance;
        if (LevelController.Instance == null || board == null)
            return;
        var id = PowerOf(button);
        if (!IsTapAllowed(id, board))
            return;
        if (PowerButton.OffersClip(button.Object))
        {
            screen.RewardedClip.Request(button, AdMobController.AdPlacement.FreePower, id);
            return;
        }

        CrashNotes.Add($"{ScreenStack.Instance.PeekScreenName()}_{button.Object.Name}");
        screen.PowerBar.Reminder.Stop();
        GameUIController.Instance.Object.PlaySound(GameUIController.Instance.RoundButtonSound);
        board.PowerUse.TriggerPower(id);
        if (InputController.IsInputEnabled)
            InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
    }

    /// <summary>The button of power 3 is called "Power-3".</summary>
    private static int PowerOf(Button button)
    {
        var name = button.Object.Name;
        return name[(name.IndexOf('-') + 1)..].ToIntOrDefault(0);
    }

    /// <summary>Whether a tap on the button of this power counts now.</summary>
    private bool IsTapAllowed(int id, Board board)
    {
        // A second tap on the armed power puts it back. Until then the others do nothing.
        var isOtherInUse = screen.ArePowersDisabled && id != board.PowerUse.ArmedPower;
        if (isOtherInUse)
            return false;
        // A lesson shuts the input, and everything else but the power that it teaches.
        if (id == board.LessonCourse.TaughtPower)
            return true;
        var isBoardReady = InputController.IsInputEnabled && CloudWait.AllowsTouch && board.AcceptsMoves;
        var isBarOpen = screen.HasOpened && !screen.IsHelpOpen;
        return isBoardReady && isBarOpen && PowerStatus.IsUnlocked(id);
    }
}
