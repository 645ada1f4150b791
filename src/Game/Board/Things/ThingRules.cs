using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The row of a thing: all that the board knows of its kind of pieces. Each thing in this folder has such a row at its
/// top. Kinds.cs lists them all.
/// </summary>
public partial class Board
{
    /// <summary>The colour of a hit that no match made.</summary>
    public const string NoColour = "0";

    /// <summary>
    /// Things have their row as a property, not as a field: static fields of a class in many files are set in no fixed
    /// order.
    /// </summary>
    /// <param name="Traits">What it is like, where rules ask for more than one kind.</param>
    internal sealed record ThingRules(Trait Traits)
    {
        /// <summary>
        /// What happens when its own cell is matched, blasted or struck. Without a rule the piece stays where it is.
        /// </summary>
        internal HitRule? Hit { get; init; }

        /// <summary>What happens when a match lies beside it. Without a rule, it only counts as hit.</summary>
        internal HitRule? HitBeside { get; init; }

        /// <summary>
        /// Whether a hit on a cell beside it, or on its own, is one for it. Its traits say which hits reach it at all.
        /// </summary>
        internal Func<CellHit, SceneObject, bool> ReactsTo { get; init; } = (_, _) => true;

        /// <summary>
        /// Its picture in a colour; null keeps the one it has. Without a rule it has no colour to change.
        /// </summary>
        internal Func<Board, int, string?>? Picture { get; init; }

        /// <summary>What levels can place and let in from the top.</summary>
        internal IReadOnlyList<ThingForm> Forms { get; init; } = [];

        internal IReadOnlyList<Order> Orders { get; init; } = [];

        /// <summary>Sets both rules above.</summary>
        internal HitRule HitAnywhere
        {
            init => Hit = HitBeside = value;
        }
    }

    /// <summary>Does what a hit does to a piece.</summary>
    /// <returns>Steps that take time, for which the board waits; null if all is done.</returns>
    internal delegate IEnumerator<Wait>? HitRule(Board board, PieceHit hit);

    /// <summary>One hit on a piece, and where it came from.</summary>
    internal readonly record struct PieceHit(Cell Cell, SceneObject Piece)
    {
        /// <summary>Another object's blast brought it.</summary>
        public bool FromBlast { get; init; }

        /// <summary>A match beside the object brought it, by a swap or not.</summary>
        public bool FromMatch { get; init; }

        /// <summary>A power of the bottom bar brought it.</summary>
        public bool ByPower { get; init; }

        /// <summary>The colour of the match beside the object, as text.</summary>
        public string MatchColour { get; init; } = NoColour;

        /// <summary>As it was when the hit began: the name may change later.</summary>
        public int Colour { get; } = Piece.Colour();

        public string ColourText => Colour.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>A rule that takes no time.</summary>
    internal static HitRule AtOnce(Action<Board, PieceHit> rule) =>
        (board, hit) =>
        {
            rule(board, hit);
            return null;
        };

    /// <summary>A rule that takes no time, and after which the piece leaves its cell.</summary>
    internal static HitRule Clears(Action<Board, PieceHit> rule) =>
        (board, hit) =>
        {
            rule(board, hit);
            board.ClearCell(hit.Cell, hit.Piece);
            return null;
        };
}
