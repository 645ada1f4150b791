using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Timer bombs are sweets with a number, which falls with every move. If one is not cleared before it reaches 0, the
/// level is lost. Here only written boards have any.
/// </summary>
public sealed class TimerBombs : BoardThing
{
    /// <summary>Moves that a new bomb leaves the player, unless the level says another number.</summary>
    private int bombMoves = 10;

    private readonly List<Fuse> fuses = [];

    /// <param name="number">The text on the bomb that shows the moves.</param>
    private sealed class Fuse(TextView number, int moves)
    {
        public SceneObject Part { get; } = number.Object;

        public int MovesLeft { get; private set; } = moves;

        public void Burn()
        {
            MovesLeft--;
            number.Text = FormatNumber(MovesLeft);
        }
    }

    internal void Read(LevelDocument level) => bombMoves = level.GetInt("BombCounter", bombMoves);

    /// <param name="moves">For this bomb; null for as many as the level says.</param>
    private void Make(SceneObject piece, int? moves)
    {
        var left = moves ?? bombMoves;
        var number = PieceNumbers.AddCountAt(piece, left, new Vector3(0, -0.03f, -0.1f));
        fuses.Add(new Fuse(number, left));
        SetPicture(piece, piece.PlainName() + "_Timer");
        piece.SetKind(PieceKind.TimerBomb);
        ResetPieceScale(piece);
    }

    /// <summary>After a move: at 0, a bomb ends the level.</summary>
    internal void CountDown()
    {
        // The number of a bomb that has gone otherwise is destroyed, and so equals null.
        var burning = fuses.FindAll(fuse => fuse.Part != null && fuse.MovesLeft > 0);
        foreach (var fuse in burning)
        {
            fuse.Burn();
            if (fuse.MovesLeft > 0)
                continue;
            // The move may have met the last goal. Then the level is won in time.
            if (Board.Goals.AreObjectivesMet())
                Board.Winning.Declare(lockOrientation: true);
            else
                Board.Outcome.Lose();
        }
    }

    private void Clear(PieceHit hit)
    {
        RemoveFuse(hit.Piece);
        ShowSplash(hit.Piece);
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>If the piece is a bomb, it loses its number, and no longer counts down.</summary>
    internal void RemoveFuse(SceneObject piece)
    {
        foreach (var part in piece.Children)
            if (fuses.RemoveAll(fuse => fuse.Part == part) > 0)
                Destroy(part);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(HammerProof | Sweet | BombPartner | ClearedByAll)
    {
        Hit = AtOnce((board, hit) => board.TimerBombs.Clear(hit)),
        Picture = PieceLook.Coloured("_Timer"),
        Forms =
        [
            new(ThingForm.NoLevelId, "", at => at.Board.TimerBombs.Make(at.Piece, at.Count)),
        ],
    };
}
