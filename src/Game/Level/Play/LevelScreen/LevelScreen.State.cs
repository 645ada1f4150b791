namespace Pelloria.Game;

/// <summary>
/// Tells what keeps the player from acting in a level. <see cref="AcceptsTouches"/> asks whether a touch on the board
/// counts. <see cref="CanPlayerAct"/> asks for more: whether this is a moment for an offer.
/// </summary>
public partial class LevelScreen
{
    // ---- How far the level is: these become true one after the other ----

    /// <summary>There is a board on the screen.</summary>
    public bool IsLevelRunning { get; private set; }

    internal void OnBoardEnabled() => IsLevelRunning = true;

    internal void OnBoardDisabled() => IsLevelRunning = false;

    /// <summary>The board has slid in. From then on the layout decides where it stands.</summary>
    public bool HasBoardEntered => BoardEntrance.HasSlidIn;

    /// <summary>From now on the back key, the pause button and the powers answer.</summary>
    public bool HasOpened { get; private set; }

    public void MarkOpened() => HasOpened = true;

    // ---- Powers and help, which others switch on and off ----

    /// <summary>
    /// The player can use no other power now, nor pause by the back key: a power is armed or at work, or the level is
    /// won.
    /// </summary>
    public bool ArePowersDisabled { get; private set; }

    public void DisablePowers() => ArePowersDisabled = true;

    public void EnablePowers() => ArePowersDisabled = false;

    /// <summary>A lesson or a help window has the player's attention, or the level is still opening.</summary>
    public bool IsHelpOpen { get; private set; }

    public void StartHelp() => IsHelpOpen = true;

    public void EndHelp() => IsHelpOpen = false;

    // ---- Does the level wait? ----

    /// <summary>Who makes the level wait, besides its end and the windows over it.</summary>
    public Holds Pauses { get; } = new();

    public bool IsGamePaused
    {
        get
        {
            var hasEnded = LevelController.Instance != null && LevelController.Instance.HasEnded;
            if (hasEnded || Pauses.Any)
                return true;
            var windows = ScreenStack.Instance.WindowsAbove(ScreenNames.Level);
            return windows.Any(static one => one.Query(static window => window.PausesLevel));
        }
    }

    /// <summary>A window is open over the board. The level goes on below some of them.</summary>
    internal static bool IsCovered => ScreenStack.Instance.PeekScreenName() is not ("" or ScreenNames.Level);

    // ---- May the player act? ----

    /// <summary>A touch on the board counts: it is at rest, and nothing lies over it.</summary>
    public bool AcceptsTouches =>
        InputController.IsInputEnabled
        && !IsGamePaused
        && CloudWait.AllowsTouch
        && Board.Instance != null
        && Board.Instance.AcceptsMoves
        && ScreenStack.Instance.PeekScreenName() == ScreenNames.Level;

    /// <summary>The board is at rest, and neither a power nor a lesson keeps the player busy.</summary>
    internal bool CanPlayerAct => AcceptsTouches && !ArePowersDisabled && !IsHelpOpen && !Board.Instance!.IsGameOver;
}
