using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says when the board is searched. Whoever hands it to the player calls <see cref="ResumeHints"/>. Then a first search
/// sees whether a move is left (<see cref="CheckForMove"/>). If the player waits, a move is shown
/// (<see cref="LookForHint"/>), and after it the next one (<see cref="ShowNextHint"/>), until something calls
/// <see cref="PauseHints"/>.
/// </summary>
public partial class HintFinder
{
    /// <summary>Seconds without a move before a hint, and between hints.</summary>
    private const float HintTime = 3;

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

    private static bool LevelIsOver => Board.Instance == null || Board.Instance.IsGameOver || Board.Instance.IsWon;

    // Windows that open anywhere call these three, too. Outside a level they do nothing.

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
        Instance.EndPointing();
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

    private void EndShownMove()
    {
        StopSearching();
        ClearHighlights();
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
