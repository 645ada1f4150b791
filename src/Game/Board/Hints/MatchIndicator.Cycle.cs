using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// When the board is searched: as soon as play has settled, to see whether a move is left, and again while the player
/// waits, to show one. Whoever hands the board to the player calls <see cref="ResumeHints"/>.
/// </summary>
public partial class MatchIndicator
{
    /// <summary>Seconds without a move before a hint, and between hints.</summary>
    public float hintTime = 3;

    private static bool LevelIsOver =>
        GamePlay.instance == null || GamePlay.instance.gameOver || GamePlay.instance.gameComplete;

    /// <summary>Begins to look for a move anew. Windows that open anywhere call this too: outside a level it does nothing.</summary>
    public static void ResumeHints()
    {
        if (instance != null) instance.StartHint();
    }

    /// <summary>Ends a hint at once; none follows until they are resumed.</summary>
    public static void PauseHints()
    {
        if (instance != null) instance.StopHint();
    }

    /// <summary>Resumes them for a board that has just been opened.</summary>
    public static void StartHIntWithDelay()
    {
        if (instance != null) instance.CallLater(nameof(StartHint), 0.5f);
    }

    public void StartHint()
    {
        if (Object == null || LevelIsOver) return;
        StopCycle();
        StartRoutine(nameof(indicateMoveCall));
    }

    public void StopHint()
    {
        if (Object == null) return;
        StopRoutine(nameof(StopPossibleMoves));
        StartRoutine(nameof(StopPossibleMoves), false);
        EndPointing();
    }

    private void StopCycle()
    {
        StopRoutine(nameof(indicateMoveCall));
        StopRoutine(nameof(FindNextMovable));
        StopRoutine(nameof(showMatch));
    }

    public IEnumerator<Wait> indicateMoveCall()
    {
        if (Stage.Current.Find("colorDiamond") != null) yield return Wait.Seconds(3);
        while (!InputController.canInput) yield return Wait.Frame;
        if (!LevelIsOver) yield return StartRoutine(nameof(FindNextMovable), false);
        if (LevelIsOver) yield break;
        yield return Wait.Seconds(hintTime);
        while (!InputController.canInput) yield return Wait.Frame;
        if (!LevelIsOver) yield return StartRoutine(nameof(FindNextMovable), true);
    }

    /// <summary>Ends a hint; the next one follows if the player has let this one pass.</summary>
    public IEnumerator<Wait> StopPossibleMoves(bool animCompleted)
    {
        StopCycle();
        ClearHighlights();
        if (!animCompleted || LevelIsOver) yield break;
        yield return Wait.Seconds(hintTime);
        if (InputController.canInput && !LevelIsOver) yield return StartRoutine(nameof(FindNextMovable), true);
    }
}
