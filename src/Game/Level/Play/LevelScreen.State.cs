using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells what goes on in the level: which one it is, and whether the player may do something.</summary>
public partial class LevelScreen
{
    // ---- Which level ----

    /// <summary>The name of the document that the level is read from; empty while there is no level.</summary>
    public string LevelName { get; private set; } = "";

    /// <summary>
    /// What the player's records call the form of the level, such as "Regular"; empty while there is no level.
    /// </summary>
    public string LevelForm { get; private set; } = "";

    /// <summary>The level will be read from this document.</summary>
    internal void NoteSource(LevelSource source) => (LevelName, LevelForm) = (source.Name, source.Form);

    /// <summary>The level only introduces the game. Its number is none of the road's.</summary>
    public static bool IsIntroLevel => UserProfile.CurrentLevel == Introduction.Level;

    /// <summary>The running level is played against the clock.</summary>
    internal static bool IsTimed => Board.Instance != null && Board.Instance.LevelClock.IsTimed;

    /// <summary>The level belongs to the road of the map, or to that of a season, and not to an event.</summary>
    internal static bool IsOrdinaryLevel =>
        UserProfile.PlayedEventName.Length == 0 || UserProfile.PlayedEventName == Seasons.Current;

    internal static bool IsSeasonLevel => MapController.Instance != null && MapController.Instance.State.IsSeason;

    // ---- How far it is ----

    /// <summary>There is a board on the screen.</summary>
    public bool IsLevelRunning { get; private set; }

    internal void OnBoardEnabled() => IsLevelRunning = true;

    internal void OnBoardDisabled() => IsLevelRunning = false;

    /// <summary>The board of the running level, once it has cells.</summary>
    internal static Board? BuiltBoard => Board.Instance == null || Board.Instance.Grid.IsEmpty ? null : Board.Instance;

    /// <summary>The board has slid in. From then on the layout decides where it stands.</summary>
    public bool IsBoardIn => boardEntrance.HasSlidIn;

    /// <summary>The level has opened, so that the back key, the pause button and the powers answer.</summary>
    public bool HasOpened { get; private set; }

    public void MarkOpened() => HasOpened = true;

    // ---- What keeps the player from making a move ----
    //
    // TakesTouches asks whether a touch on the board counts. HasFreeHand also asks for powers, help and the end of the
    // level: it is for offers, which should not come while the player is busy.

    /// <summary>
    /// A power is armed or at work, or the level is won. The player can use no other power, nor pause by the back key.
    /// </summary>
    public bool IsPowerInUse { get; private set; }

    public void ShutPowers() => IsPowerInUse = true;

    public void OpenPowers() => IsPowerInUse = false;

    /// <summary>A lesson or a help window has the player's attention.</summary>
    public bool IsHelpOpen { get; private set; }

    public void BeginHelp() => IsHelpOpen = true;

    public void EndHelp() => IsHelpOpen = false;

    /// <summary>Who makes the level wait. Windows over it and its end do so, too, but are not listed here.</summary>
    public Holds Pauses { get; } = new();

    public bool IsGamePaused =>
        Pauses.Any || (LevelController.Instance != null && LevelController.Instance.HasEnded) || IsHeldByWindow;

    /// <summary>A window over the level asks it to wait.</summary>
    private static bool IsHeldByWindow =>
        ScreenStack.Instance.WindowsOver(ScreenNames.Level).Any(one => one.Ask(window => window.HoldsLevel));

    /// <summary>Any window is open over the board, also one below which the level goes on.</summary>
    internal static bool IsCovered => ScreenStack.Instance.PeekScreenName() is not ("" or ScreenNames.Level);

    /// <summary>A touch on the board counts: it is at rest, and nothing lies over it.</summary>
    public bool TakesTouches =>
        InputController.IsInputEnabled
        && !IsGamePaused
        && CloudWait.AllowsTouch
        && Board.Instance != null
        && Board.Instance.AcceptsMoves
        && ScreenStack.Instance.PeekScreenName() == ScreenNames.Level;

    /// <summary>The board is at rest, and neither a power nor a lesson keeps the player busy.</summary>
    internal bool HasFreeHand => TakesTouches && !IsPowerInUse && !IsHelpOpen && !Board.Instance!.IsGameOver;
}
