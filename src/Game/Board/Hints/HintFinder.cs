using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Helps a player who waits: lets the sweets of a possible move wobble, and has the board shuffled when no move is
/// left. It works from <see cref="ResumeHints"/> until <see cref="PauseHints"/>. Windows that also open outside levels
/// call <see cref="ResumeHints"/> as they close; there it does nothing.
/// </summary>
public sealed class HintFinder : Component
{
    /// <summary>
    /// Seconds without a move before a hint, and between hints. Keep it well below 5: timed belts, as in level 1645,
    /// begin this wait anew.
    /// </summary>
    internal const float HintTime = 3;

    /// <summary>Seconds for which a hint is seen.</summary>
    internal const float ShowTime = 5;

    private const float DelayOnNewBoard = 0.5f;

    /// <summary>So much jelly is easy to see: it flashes a little later.</summary>
    private const int MuchJelly = 7,
        DelayOfMuchJelly = 2;

    public static HintFinder? Instance;

    private static bool IsLevelOver => Board.Instance == null || Board.Instance.IsGameOver || Board.Instance.IsWon;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
        {
            // Only the duplicate goes: the object carries the whole level.
            Log.Warn("A second hint finder was added while one is alive");
            Destroy(this);
            return;
        }

        Instance = this;
    }

    // ---- Beginning and ending ----

    /// <summary>The player has the board: a move is searched at once, and shown if he waits.</summary>
    public static void ResumeHints()
    {
        if (Instance != null)
            Instance.StartHelping();
    }

    /// <summary>For a board that has just been opened.</summary>
    public static void ResumeHintsLater()
    {
        if (Instance != null)
            Instance.CallLater(nameof(StartHelping), DelayOnNewBoard);
    }

    /// <summary>Ends a hint at once; none follows until they are resumed.</summary>
    public static void PauseHints()
    {
        if (Instance == null || Instance.Object == null)
            return;
        Instance.StopRoutine(nameof(HelpWaitingPlayer));
        if (Board.Instance == null)
            return;
        if (Instance.Object.ActiveInTree)
            Board.Instance.MoveHint.StopHint();
        Board.Instance.GoalPointer.StopPointing();
    }

    /// <summary>Takes away a hint from before. The next one comes when the player has had time to look.</summary>
    internal static void RestartHints()
    {
        PauseHints();
        ResumeHints();
    }

    private void StartHelping()
    {
        if (Object == null || IsLevelOver)
            return;
        StopRoutine(nameof(HelpWaitingPlayer));
        StartRoutine(nameof(HelpWaitingPlayer));
    }

    // ---- Helping ----

    /// <summary>
    /// Shuffles a board without a move as soon as the player may play, and gives him time to find one by himself. Then
    /// shows a move again and again, until he makes one.
    /// </summary>
    private IEnumerator<Wait> HelpWaitingPlayer()
    {
        const float timeForGift = 3;

        // The gift of an ice bag is on its way, and may change the board.
        if (Stage.Current.Find(IceBagGifts.FlyingGift) != null)
            yield return Wait.Seconds(timeForGift);
        yield return StartRoutine(WaitForInput());
        if (!IsLevelOver)
            yield return StartRoutine(EnsureMove());
        if (IsLevelOver)
            yield break;

        // Time to find a move by himself.
        yield return Wait.Seconds(HintTime);
        yield return StartRoutine(WaitForInput());

        // Time for hints.
        while (InputController.IsInputEnabled && !IsLevelOver)
        {
            var board = Board.Instance!;
            // The board may have changed by itself.
            yield return StartRoutine(EnsureMove());
            if (!TryShowMove())
                yield break;
            yield return Wait.Seconds(ShowTime);

            var isJellyWanted = board.Goals.IsOpen(Objective.Jelly);
            if (isJellyWanted && board.Jelly.LayersLeft >= MuchJelly)
                yield return Wait.Seconds(DelayOfMuchJelly);
            if (isJellyWanted)
                FlashJelly(board);
            board.GoalPointer.PointWhenMovesAreLow();

            board.MoveHint.StopHint();
            yield return Wait.Seconds(HintTime);
        }
    }

    private static IEnumerator<Wait> WaitForInput()
    {
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
    }

    /// <summary>Searches the board for moves, and has it shuffled if there is none.</summary>
    public IEnumerator<Wait> EnsureMove()
    {
        var board = Board.Instance!;
        board.MoveSearch.Search();
        // The shuffle calls PauseHints, and goes on alone.
        if (!board.MoveSearch.HasMove && !IsLevelOver)
            yield return StartRoutine(board.Shuffle.ShuffleBoard());
    }

    /// <returns>False if there is no move, or the player may not make one now.</returns>
    private static bool TryShowMove()
    {
        var board = Board.Instance!;
        var isLessonOpen = LevelScreen.Instance != null && LevelScreen.Instance.IsHelpOpen;
        if (!board.MoveSearch.HasMove || !InputController.IsInputEnabled || isLessonOpen)
            return false;
        // EnsureMove has just found the same moves. But a search also draws random numbers, and with one search less,
        // the same seed would bring other sweets.
        board.MoveSearch.Search();
        return board.MoveHint.TryShow();
    }

    private static void FlashJelly(Board board)
    {
        foreach (var cell in board.Grid)
            if (JellyFlash.FindOn(cell) is { } jelly)
                jelly.FlashAgain();
    }
}
