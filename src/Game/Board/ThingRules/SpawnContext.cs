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
    /// What a written board says of the thing, such as its health. Levels have <see cref="StartCountSource"/>.
    /// </summary>
    public int? Count { get; init; }

    /// <summary>Makes a special of the form's colour. Without one, the sweet keeps its own.</summary>
    /// <param name="special">One of <see cref="SpecialType"/>.</param>
    public void TurnIntoSpecial(int special)
    {
        var origin = IsFromTop ? SpecialOrigin.Thing : SpecialOrigin.LevelStart;
        Board.StartRoutine(Board.Specials.TurnIntoSpecial(Cell, special, origin, Colour));
    }
}
