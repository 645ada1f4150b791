using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flies to a cell, whose piece then becomes a special.</summary>
/// <param name="lowestBend">How far up the path bends. Chance picks a number between this and
/// <paramref name="highestBend"/>.</param>
/// <param name="isAlwaysHeard">Otherwise only the first special of a cascade step is heard as it arises.</param>
public abstract class SpecialFlight(float lowestBend, float highestBend, bool isAlwaysHeard)
    : CurvedFlight(seconds: FlightTime, bendY: (lowestBend, highestBend))
{
    internal const float FlightTime = 1;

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
            MakeSpecial(board);
        ParticleSpawner.ParticlePool.Despawn(Object);
        yield break;
    }

    private void MakeSpecial(Board board)
    {
        if (isAlwaysHeard)
            board.SpecialCreation.AllowNextSound();
        // Its new colour may stand in a line.
        board.Unsettled.AddToMatch(target);
        // The board runs this, because the flight ends now.
        board.StartRoutine(board.Specials.TurnIntoSpecial(target, special, SpecialOrigin.PlayerAction, colour));
    }
}

/// <summary>A special from the crown of those who win in a row.</summary>
public sealed class CrownSpecialFlight() : SpecialFlight(lowestBend: 2.5f, highestBend: 3, isAlwaysHeard: true);

/// <summary>A small bomb that a big bomb throws as it bursts. It makes a wrapper.</summary>
public sealed class BigBombFlight() : SpecialFlight(lowestBend: 2, highestBend: 2.5f, isAlwaysHeard: false);
