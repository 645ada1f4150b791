using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flies to a cell, whose piece then becomes a special.</summary>
public abstract class SpecialFlight(float lowestBend, float highestBend)
    : CurvedFlight(seconds: 1, bendY: (lowestBend, highestBend))
{
    private Cell target = null!;
    private int special,
        colour;

    /// <param name="specialType">Of <see cref="SpecialType"/>.</param>
    /// <param name="pieceColour">The special gets this colour.</param>
    public void StartAnimation(Vector3 start, Vector3 end, Cell cell, int specialType, int pieceColour)
    {
        (target, special, colour) = (cell, specialType, pieceColour);
        StartAnimation(start, end);
    }

    protected override IEnumerator<Wait> Arrive()
    {
        var board = Board.Instance;
        if (board != null)
        {
            // Its new colour may stand in a line.
            board.Unsettled.AddToMatch(target);
            // On the board: this object goes back to its pool now.
            board.StartRoutine(board.Specials.TurnIntoSpecial(target, special, SpecialOrigin.Move, colour));
        }

        ParticleSpawner.ParticlePool.Despawn(Object);
        yield break;
    }
}

/// <summary>A special from the crown of those who win in a row.</summary>
public sealed class CrownSpecialFlight() : SpecialFlight(lowestBend: 2.5f, highestBend: 3)
{
    protected override IEnumerator<Wait> Arrive()
    {
        if (Board.Instance != null)
            Board.Instance.SpecialCreation.LetNextBeHeard();
        return base.Arrive();
    }
}

/// <summary>The special that a large thing leaves when it is completed.</summary>
public sealed class WonSpecialFlight() : SpecialFlight(lowestBend: 2, highestBend: 2.5f);
