using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>One hit on a piece, and where it came from.</summary>
internal readonly record struct PieceHit(Cell Cell, SceneObject Piece)
{
    /// <summary>Another object's blast brought it.</summary>
    public bool FromBlast { get; init; }

    /// <summary>A match beside the object brought it, by a swap or not.</summary>
    public bool FromMatch { get; init; }

    /// <summary>A power of the bottom bar brought it.</summary>
    public bool ByPower { get; init; }

    /// <summary>The colour of the match beside the object; 0 if no match has hit it.</summary>
    public int MatchColour { get; init; }

    /// <summary>As it was when the hit began: the name may change later.</summary>
    public int Colour { get; } = Piece.Colour();

    public string ColourText => Colour.ToString(CultureInfo.InvariantCulture);
}
