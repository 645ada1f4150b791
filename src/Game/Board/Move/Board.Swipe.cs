using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's move: two neighbouring objects change places. What comes of it is in Board.SwapResolution.cs.
/// </summary>
public partial class Board
{
    private const float SwapTime = 0.3f,
        SwapFlightTime = 0.2f,
        SwapPulseTime = 0.15f,
        SwapPulseBackTime = 0.1f;
    private const float DraggedScale = 1.5f,
        PushedScale = 0.5f;

    public const int VerticalSwipe = 1;
    public const int HorizontalSwipe = 2;

    /// <summary>
    /// Axis of the last swap: <see cref="VerticalSwipe"/> or <see cref="HorizontalSwipe"/>. A special that it makes
    /// lies along it.
    /// </summary>
    public int SwipeAxis { get; private set; }

    /// <summary>Swaps two neighbours. Once they have passed each other, the swap is resolved.</summary>
    /// <param name="looksForMatches">False when a swap without a match is taken back: that ends the move.</param>
    public IEnumerator<Wait> SwapPieces(Cell start, Cell end, bool looksForMatches = true)
    {
        AdvanceLesson();
        BeginMove();
        SwipeAxis = start.Column == end.Column ? VerticalSwipe : HorizontalSwipe;
        ShowCrossing(start, end);
        // The grid is final from here on; the movement only shows it.
        (start.Piece, end.Piece) = (end.Piece, start.Piece);
        if (looksForMatches)
            StartClip(BoardClips.Instance.SweetsSwap);
        yield return Wait.Seconds(SwapTime);

        if (looksForMatches && start.Piece != null && end.Piece != null)
            StartRoutine(ResolveSwap([start, end]));
        else
            StartRoutine(EndMove(countMove: false));
    }

    /// <summary>The dragged sweet passes in front and grows, the other one shrinks behind it.</summary>
    private void ShowCrossing(Cell start, Cell end)
    {
        var (dragged, pushed) = (start.Piece!, end.Piece!);
        dragged.Position -= new Vector3(0, 0, 0.1f);
        Pulse(dragged, DraggedScale);
        Pulse(pushed, PushedScale);
        PieceMotion.Glide(dragged, end, SwapFlightTime);
        PieceMotion.Glide(pushed, start, SwapFlightTime);
    }

    private static void Pulse(SceneObject piece, float scale)
    {
        Tween.ScaleTo(
            piece,
            new TweenArgs
            {
                X = scale,
                Y = scale,
                Time = SwapPulseTime,
            }
        );
        Tween.ScaleTo(
            piece,
            new TweenArgs
            {
                X = 1,
                Y = 1,
                Time = SwapPulseBackTime,
                Delay = SwapPulseTime,
            }
        );
    }

    /// <summary>Shuts the input and forgets the last move; the end-of-move step opens the input again.</summary>
    public void BeginMove()
    {
        InputController.Instance.DisableInput();
        ofLastMove.Restore();
        Cascade.CountRefillsAnew();
    }
}
