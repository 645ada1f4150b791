using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a possible move to a player who waits, and has the board shuffled when none is left. Whoever hands the board
/// to the player calls <see cref="ResumeHints"/>. Then a first search sees whether a move is left
/// (<see cref="CheckForMove"/>). If the player waits, a move is shown (<see cref="LookForHint"/>), and after it the
/// next one (<see cref="ShowNextHint"/>), until something calls <see cref="PauseHints"/>.
/// </summary>
public sealed class HintFinder : Component
{
    /// <summary>Seconds without a move before a hint, and between hints.</summary>
    private const float HintTime = 3;

    private const float ShowTime = 5;

    /// <summary>So much jelly is easy to see: it flashes a little later.</summary>
    private const int MuchJelly = 7;

    /// <summary>
    /// All that a search and its hint run in. They are started by name and stopped one by one, for none ends with the
    /// routine that has started it. <see cref="ShowNextHint"/> is not among them: it stops these itself, and would end
    /// with them.
    /// </summary>
    private static readonly string[] SearchRoutines =
    [
        nameof(SearchAndHint),
        nameof(CheckForMove),
        nameof(LookForHint),
        nameof(ShowMove),
    ];

    public static HintFinder? Instance;

    private static bool LevelIsOver => Board.Instance == null || Board.Instance.IsGameOver || Board.Instance.IsWon;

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

    // ---- Beginning and ending. Windows that open anywhere call these three, too. Outside a level they do nothing. ----

    /// <summary>Searches for a move from the start, and shows one if the player waits.</summary>
    public static void ResumeHints()
    {
        if (Instance != null)
            Instance.StartSearching();
    }

    /// <summary>For a board that has just been opened.</summary>
    public static void ResumeHintsLater()
    {
        if (Instance != null)
            Instance.CallLater(nameof(StartSearching), 0.5f);
    }

    /// <summary>Ends a hint at once; none follows until they are resumed.</summary>
    public static void PauseHints()
    {
        if (Instance == null || Instance.Object == null)
            return;
        Instance.StopRoutine(nameof(ShowNextHint));
        if (Instance.Object.ActiveInTree)
            Instance.EndShownMove();
        if (Board.Instance != null)
            Board.Instance.GoalPointer.End();
    }

    private void StartSearching()
    {
        if (Object == null || LevelIsOver)
            return;
        // A search may be under way already.
        StopSearching();
        StartRoutine(nameof(SearchAndHint));
    }

    private void StopSearching()
    {
        foreach (var routine in SearchRoutines)
            StopRoutine(routine);
    }

    private void EndShownMove()
    {
        StopSearching();
        if (Board.Instance != null)
            Board.Instance.MoveHint.End();
    }

    // ---- Searching ----

    /// <summary>Searches for a move at once, and shows one if the player has not moved some seconds later.</summary>
    private IEnumerator<Wait> SearchAndHint()
    {
        // The gift of an ice bag is on its way, and may change the board.
        if (Stage.Current.Find(IceBagGifts.FlyingGift) != null)
            yield return Wait.Seconds(3);

        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        if (!LevelIsOver)
            yield return StartRoutine(nameof(CheckForMove));
        if (LevelIsOver)
            yield break;

        yield return Wait.Seconds(HintTime);
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        if (!LevelIsOver)
            yield return StartRoutine(nameof(LookForHint));
    }

    /// <summary>Searches the board, and has it shuffled if there is no move.</summary>
    public IEnumerator<Wait> CheckForMove()
    {
        var search = Board.Instance!.MoveSearch;
        search.Search();
        if (!search.HasMove && !LevelIsOver)
            yield return StartShuffle();
    }

    /// <summary>
    /// Not started by name: the shuffle begins by ending the search and all that it has started by name.
    /// </summary>
    private Routine StartShuffle() => StartRoutine(Board.Instance!.Shuffle.ShuffleBoard(byPower: false));

    /// <summary>Searches the board again, and shows a move to the player if there is one.</summary>
    private IEnumerator<Wait> LookForHint()
    {
        var search = Board.Instance!.MoveSearch;
        search.Search();
        if (!search.HasMove)
        {
            if (!LevelIsOver)
                yield return StartShuffle();
            yield break;
        }

        var isLessonOpen = LevelScreen.Instance != null && LevelScreen.Instance.IsHelpOpen;
        if (!InputController.IsInputEnabled || isLessonOpen)
            yield break;
        // The board is the same as a moment ago. But a search draws random numbers, and recorded play counts on both.
        search.Search();
        yield return StartRoutine(nameof(ShowMove));
    }

    // ---- Showing ----

    /// <summary>
    /// Shows a move for a while. Then the jelly flashes that is still to be cleared, and the next hint begins.
    /// </summary>
    private IEnumerator<Wait> ShowMove()
    {
        var board = Board.Instance!;
        if (!board.MoveHint.TryShow())
            yield break;
        yield return Wait.Seconds(ShowTime);

        if (board.Goals.IsOpen(Objective.Jelly))
        {
            if (board.Jelly.Left >= MuchJelly)
                yield return Wait.Seconds(2);
            foreach (var cell in board.Grid)
                if (JellyFlash.On(cell) is { } jelly)
                    jelly.FlashAgain();
        }

        board.GoalPointer.PointIfFewMovesAreLeft();
        yield return StartRoutine(nameof(ShowNextHint));
    }

    /// <summary>The player has seen a whole hint and made no move.</summary>
    private IEnumerator<Wait> ShowNextHint()
    {
        EndShownMove();
        if (LevelIsOver)
            yield break;
        yield return Wait.Seconds(HintTime);
        if (InputController.IsInputEnabled && !LevelIsOver)
            yield return StartRoutine(nameof(LookForHint));
    }
}
