using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's move: two neighbouring objects change places. <see cref="SwapResolution"/> says what comes of it.
/// </summary>
public partial class Board
{
    private SwapResolution SwapResolution => field ??= Create<SwapResolution>();

    private SwapMotion SwapMotion => field ??= Create<SwapMotion>();

    public const int VerticalSwipe = 1;
    public const int HorizontalSwipe = 2;

    /// <summary>
    /// Axis of the last swap: <see cref="VerticalSwipe"/> or <see cref="HorizontalSwipe"/>; 0 before the first one. A
    /// special that it makes lies along it.
    /// </summary>
    public int SwipeAxis { get; private set; }

    /// <summary>Swaps two neighbours. Once they have passed each other, the swap is resolved.</summary>
    public IEnumerator<Wait> SwapPieces(Cell start, Cell end)
    {
        BeginSwapMove(start, end);
        PlaySound(BoardClips.Instance.SweetsSwap);
        yield return Wait.Seconds(SwapMotion.Time);
        // Something may have taken one of them meanwhile.
        if (start.Piece != null && end.Piece != null)
            StartRoutine(SwapResolution.Resolve(new Swap([start, end])));
        else
            StartRoutine(EndMove(countMove: false));
    }

    /// <summary>The swap has done nothing, and is taken back.</summary>
    internal IEnumerator<Wait> SwapBack(Swap swap)
    {
        const float pauseBeforeSwapBack = 0.1f;
        PlaySound(BoardClips.Instance.WrongMatch, pauseBeforeSwapBack);
        yield return Wait.Seconds(pauseBeforeSwapBack);
        BeginSwapMove(swap.Start, swap.Target);
        yield return Wait.Seconds(SwapMotion.Time);
        StartRoutine(EndMove(countMove: false));
    }

    /// <summary>
    /// Begins a move in which two objects change places. A swap that is taken back is one more such move.
    /// </summary>
    private void BeginSwapMove(Cell start, Cell end)
    {
        LessonCourse.Advance();
        StartMove();
        SwipeAxis = start.Column == end.Column ? VerticalSwipe : HorizontalSwipe;
        SwapMotion.Show(start, end);
        // The grid is final from here on; the movement only shows it.
        (start.Piece, end.Piece) = (end.Piece, start.Piece);
    }

    /// <summary>Shuts the input and forgets the last move; the end-of-move step opens the input again.</summary>
    public void StartMove()
    {
        InputController.Instance.DisableInput();
        fieldsOfLastMove.Reset();
        Cascade.ResetRefills();
    }
}
