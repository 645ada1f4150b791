using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One hit on a piece, and where it came from.</summary>
internal readonly record struct PieceHit(Cell Cell, SceneObject Piece)
{
    /// <summary>
    /// The blast of a single stripe, wrapper, wrapper-plus, cross or colour bomb brought it. False for all other
    /// blasts.
    /// </summary>
    public bool FromSingleSpecial { get; init; }

    /// <summary>
    /// A match beside the object brought it, by a swap or not, or a hit that counts as one
    /// (<see cref="HitCause.AsMatch"/>).
    /// </summary>
    public bool FromMatch { get; init; }

    /// <summary>The hammer brought it, or the rocket box in its lesson. Other powers hit like blasts.</summary>
    public bool ByHammer { get; init; }

    /// <summary>
    /// The colour of what was hit beside the object; 0 for things that every match hits, such as ovens.
    /// </summary>
    public int MatchColour { get; init; }

    /// <summary>As it was when the hit began: the name may change later.</summary>
    public int Colour { get; } = Piece.Colour();

    public string ColourText => Colour.ToString(CultureInfo.InvariantCulture);
}
