using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// When the board is searched: as soon as play has settled, to see whether a move is left, and again while the player
/// waits, to show one. Whoever hands the board to the player calls <see cref="ResumeHints"/>.
/// </summary>
public partial class HintFinder
{
    /// <summary>Seconds without a move before a hint, and between hints.</summary>
    public float HintTime = 3;

    private static bool LevelIsOver =>
        Board.Instance == null || Board.Instance.IsGameOver || Board.Instance.IsWon;

    /// <summary>Begins to look for a move anew. Windows that open anywhere call this too: outside a level it does nothing.</summary>
    public static void ResumeHints()
    {
        if (Instance != null) Instance.StartCycle();
    }

    /// <summary>Ends a hint at once; none follows until they are resumed.</summary>
    public static void PauseHints()
    {
        if (Instance != null) Instance.StopHint();
    }

    /// <summary>Resumes them for a board that has just been opened.</summary>
    public static void ResumeHintsLater()
    {
        if (Instance != null) Instance.CallLater(nameof(StartCycle), 0.5f);
    }

    public void StartCycle()
    {
        if (Object == null || LevelIsOver) return;
        StopCycle();
        StartRoutine(nameof(RunCycle));
    }

    public void StopHint()
    {
        if (Object == null) return;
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

    public IEnumerator<Wait> RunCycle()
    {
        if (Stage.Current.Find("colorDiamond") != null) yield return Wait.Seconds(3);
        while (!InputController.IsInputEnabled) yield return Wait.Frame;
        if (!LevelIsOver) yield return StartRoutine(nameof(LookForMove), false);
        if (LevelIsOver) yield break;
        yield return Wait.Seconds(HintTime);
        while (!InputController.IsInputEnabled) yield return Wait.Frame;
        if (!LevelIsOver) yield return StartRoutine(nameof(LookForMove), true);
    }

    /// <summary>Ends a hint; the next one follows if the player has let this one pass.</summary>
    public IEnumerator<Wait> EndHint(bool animCompleted)
    {
        StopCycle();
        ClearHighlights();
        if (!animCompleted || LevelIsOver) yield break;
        yield return Wait.Seconds(HintTime);
        if (InputController.IsInputEnabled && !LevelIsOver) yield return StartRoutine(nameof(LookForMove), true);
    }
}
