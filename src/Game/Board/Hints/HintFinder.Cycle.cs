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

    /// <summary>
    /// Begins to look for a move anew. Windows that open anywhere call this too: outside a level it does nothing.
    /// </summary>
    public static void ResumeHints()
    {
        if (Instance != null)
            Instance.StartCycle();
    }

    /// <summary>Ends a hint at once; none follows until they are resumed.</summary>
    public static void PauseHints()
    {
        if (Instance != null)
            Instance.StopHint();
    }

    /// <summary>For a board that has just been opened.</summary>
    public static void ResumeHintsLater()
    {
        if (Instance != null)
            Instance.CallLater(nameof(StartCycle), 0.5f);
    }

    public void StartCycle()
    {
        if (Object == null || LevelIsOver)
            return;
        StopCycle();
        StartRoutine(nameof(RunCycle));
    }

    public void StopHint()
    {
        if (Object == null)
            return;
        StopRoutine(nameof(EndHint));
        StartRoutine(nameof(EndHint), false);
        EndPointing();
    }

    private void StopCycle()
    {
        StopRoutine(nameof(RunCycle));
        StopRoutine(nameof(LookForMove));
        StopRoutine(nameof(ShowMove));
    }

    private IEnumerator<Wait> RunCycle()
    {
        // The gift of an ice bag is on its way, and may change the board.
        if (Stage.Current.Find(IceBags.FlyingGift) != null)
            yield return Wait.Seconds(3);
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        if (!LevelIsOver)
            yield return StartRoutine(nameof(LookForMove), false);
        if (LevelIsOver)
            yield break;
        yield return Wait.Seconds(HintTime);
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        if (!LevelIsOver)
            yield return StartRoutine(nameof(LookForMove), true);
    }

    /// <param name="hasPassed">The player has seen all of it and made no move: then the next one follows.</param>
    private IEnumerator<Wait> EndHint(bool hasPassed)
    {
        StopCycle();
        ClearHighlights();
        if (!hasPassed || LevelIsOver)
            yield break;
        yield return Wait.Seconds(HintTime);
        if (InputController.IsInputEnabled && !LevelIsOver)
            yield return StartRoutine(nameof(LookForMove), true);
    }
}
