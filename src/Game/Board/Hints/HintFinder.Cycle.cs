using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// When the board is searched: as soon as play has settled, to see whether a move is left, and again while the player
/// waits, to show one. Whoever hands the board to the player calls <see cref="ResumeHints"/>.
/// </summary>
public partial class HintFinder
{
    /// <summary>Seconds without a move before a hint, and between hints.</summary>
    private const float HintTime = 3;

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
        StopSearching();
        StartRoutine(nameof(SearchAndHint));
    }

    private void StopSearching()
    {
        StopRoutine(nameof(SearchAndHint));
        StopRoutine(nameof(CheckForMove));
        StopRoutine(nameof(LookForHint));
        StopRoutine(nameof(ShowMove));
    }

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
