/*
 * Turns pieces into butterflies of a colour, and counts and clears them when they are freed. The
 * board reaches this through the rules at the end: a reaction passes only if the hit has the
 * butterfly's own colour, and then leads to the hit handler, while a direct call by cell skips
 * that test. Both ways meet in one method that raises the tally, starts the flight if the level
 * orders butterflies, and clears the cell.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Butterflies sit in balls of glass, which never move. A match of their colour beside the ball sets them free, and
/// they fly to their goal.
/// </summary>
public sealed class Butterflies : BoardThing
{
    private const string FigureName = "Butterfly";

    private readonly OrderTally collectedButterflies = new();

    private void Make(SceneObject piece, int colour)
    {
        // Must come before the picture is replaced, since the template's name is built from the
        // piece's colour.
        Recolour(piece, colour);
        var look = ReplacePicture(piece, "GamePlay/Butterfly" + FormatNumber(piece.Colour()), FigureName, Vector3.Zero);
        if (look != null)
            look.Require("glass").GetOrAdd<GlassShine>();
        piece.SetKind(PieceKind.Butterfly);
        ResetPieceScale(piece);
    }

    private void Hit(PieceHit hit)
    {
        Board.StepHits.Remove(hit.Piece);
        Free(hit.Cell, hit.Piece);
    }

    /// <summary>
    /// Does nothing on an empty cell. The kind of the piece is not checked, so callers must pass a
    /// cell that holds a butterfly.
    /// </summary>
    internal void FreeAt(Cell cell)
    {
        if (cell.Piece != null)
            Free(cell, cell.Piece);
    }

    private void Free(Cell cell, SceneObject piece)
    {
        // Counted even when the level has no order for butterflies; only the flight depends on
        // that.
        collectedButterflies.Count++;
        if (IsOrdered(OrderId.Butterfly))
            SendToGoal(cell, piece);
        // Comes last because the flight still reads the piece's position and colour.
        ClearCell(cell, piece, shrinks: false);
    }

    private void SendToGoal(Cell cell, SceneObject piece)
    {
        ParticleSpawner.ParticlePool.Spawn("matal_glass_break", position: piece.Position with { Z = -9 });
        PlaySound(BoardClips.Instance.GlassBreak);
        var template = "butterflySmall" + FormatNumber(piece.Colour());
        var flight = new SmallFlight(cell, OrderId.Butterfly, template, GoalArrivals.EndHeavyFlight) { Time = 0.8f };
        var small = GoalFlights.SendSmall(flight);
        if (small != null)
        {
            FlightMotion.GrowAndShrink(small);
            // Without a flying copy the figure stays on the piece until the cell is cleared.
            piece.RemovePart(FigureName);
        }

        // Flying butterflies sound like flying ice cream.
        PlaySound(BoardClips.Instance.IceCreamMoving, 0.5f);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Post | HitWithoutStick)
    {
        Reaction = AtOnce((board, hit) => board.Butterflies.Hit(hit)),
        ReactsTo = (hit, butterfly) => butterfly.Colour() == hit.Colour,
        Forms =
        [
            new(LevelId.Butterflies, "Butterfly{c}", at => at.Board.Butterflies.Make(at.Piece, at.Colour))
            {
                HasColours = true,
            },
        ],
        Orders =
        [
            new(OrderId.Butterfly, "objButterflyObj", board => board.Butterflies.collectedButterflies)
            {
                FormId = LevelId.Butterflies,
                RocketTargetKind = PieceKind.Butterfly,
            },
        ],
    };
}
