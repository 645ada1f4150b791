using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the board knows of a kind of piece. Each thing is a class in this folder, with its row, its fields, and what it does
/// when it is made, hit and collected; the table of all rows is in Kinds.cs.
/// </summary>
public partial class Board
{
    /// <summary>The colour of a hit that no match made.</summary>
    public const string NoColour = "0";

    /// <summary>A row of the table. Rows are properties: static fields of a class in many files are set in no fixed order.</summary>
    internal sealed record ThingRules(Trait Traits)
    {
        /// <summary>Its own cell is matched, blasted or struck. Without a rule it stays: others hit or remove it.</summary>
        internal HitRule? Hit { get; init; }

        /// <summary>A match beside it. Without a rule it only counts as hit.</summary>
        internal HitRule? HitBeside { get; init; }

        /// <summary>Whether a hit on a cell beside it, or on its own, is one for it. Its traits say which hits reach it at all.</summary>
        internal Func<CellHit, SceneObject, bool> ReactsTo { get; init; } = (_, _) => true;

        /// <summary>Its picture in a colour; null keeps the one it has. Without a rule it has no colour to change.</summary>
        internal Func<Board, int, string?>? Picture { get; init; }

        /// <summary>What levels can place and let in from the top.</summary>
        internal IReadOnlyList<Form> Forms { get; init; } = [];

        internal IReadOnlyList<Order> Orders { get; init; } = [];

        internal HitRule HitAnywhere
        {
            init => Hit = HitBeside = value;
        }
    }

    /// <summary>What is to be done, and if it takes time, its steps; the destruction waits for them.</summary>
    internal delegate IEnumerator<Wait>? HitRule(Board board, PieceHit hit);

    internal readonly record struct PieceHit(Cell Cell, SceneObject Piece)
    {
        public int SpecialCase { get; init; }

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

    internal static HitRule AtOnce(Action<Board, PieceHit> rule) => (board, hit) =>
    {
        rule(board, hit);
        return null;
    };

    /// <summary>After its own part the cell is emptied.</summary>
    internal static HitRule Clears(Action<Board, PieceHit> rule) => (board, hit) =>
    {
        rule(board, hit);
        board.ClearCell(hit.Cell, hit.Piece);
        return null;
    };
}
