using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows two neighbouring pieces change places: the dragged one passes in front and grows, the other one shrinks behind
/// it.
/// </summary>
public sealed class SwapMotion : BoardPart
{
    /// <summary>
    /// Seconds until the swap is resolved: the two have passed each other, and were seen in their new places.
    /// </summary>
    internal const float Time = FlightTime + 0.1f;

    private const float FlightTime = 0.2f,
        PulseTime = 0.15f,
        PulseBackTime = 0.1f;

    private const float DraggedScale = 1.5f,
        PushedScale = 0.5f;

    internal void Show(Cell start, Cell end)
    {
        const float inFrontOfOthers = 0.1f;

        var (dragged, pushed) = (start.Piece!, end.Piece!);
        dragged.Position -= new Vector3(0, 0, inFrontOfOthers);
        Pulse(dragged, DraggedScale);
        Pulse(pushed, PushedScale);
        Board.PieceMotion.Glide(dragged, end, FlightTime);
        Board.PieceMotion.Glide(pushed, start, FlightTime);
    }

    private static void Pulse(SceneObject piece, float scale)
    {
        var there = new TweenArgs
        {
            X = scale,
            Y = scale,
            Time = PulseTime,
        };
        var back = new TweenArgs
        {
            X = 1,
            Y = 1,
            Time = PulseBackTime,
            Delay = PulseTime,
        };
        Tween.ScaleTo(piece, there);
        Tween.ScaleTo(piece, back);
    }
}
