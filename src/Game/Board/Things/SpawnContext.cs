using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A sweet that is to become a thing: as a level begins, as it enters from the top, or on a written board.
/// </summary>
/// <param name="Piece">The sweet.</param>
/// <param name="Colour">The colour of the thing; 0 for forms without colours.</param>
public readonly record struct SpawnContext(Board Board, SceneObject Piece, int Colour)
{
    public required Cell Cell { get; init; }

    public bool IsFromTop { get; init; }

    /// <summary>
    /// What a written board says of the thing, such as its health. Levels have <see cref="LevelCounts"/>.
    /// </summary>
    public int? Count { get; init; }

    /// <summary>Makes a special of the form's colour, else of the sweet's own.</summary>
    public void BecomeSpecial(int special)
    {
        var colour = Colour > 0 || IsFromTop ? Colour : Piece.Colour();
        Board.StartRoutine(
            Board.Specials.TurnIntoSpecial(
                Cell,
                special,
                colour: colour,
                origin: IsFromTop ? SpecialOrigin.Thing : SpecialOrigin.LevelStart
            )
        );
    }
}
