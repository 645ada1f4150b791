using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Sweets that carry a number of moves. If one is cleared, it flies to the player's moves and brings them more.
/// </summary>
public sealed class ExtraMoves : BoardThing
{
    /// <summary>
    /// For levels that don't say it. The level editor saves this number where designers leave it open.
    /// </summary>
    internal const int UsualMoves = 5;

    internal int MovesPerSweet { get; private set; } = UsualMoves;

    internal void Read(LevelDocument level) => MovesPerSweet = level.GetInt("MoveAddValue", MovesPerSweet);

    private void Make(SceneObject piece)
    {
        Board.SpecialAppearance.ApplyExtraMovesLook(piece);
        piece.SetKind(PieceKind.ExtraMoves);
    }

    private void Clear(PieceHit hit)
    {
        if (SweetCopies.ReplacePiece(hit, "_Fish_Moves") is { } flying)
            SendToMoves(flying);
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>A copy of the sweet flies to the player's moves, and brings the new ones as it lands.</summary>
    private void SendToMoves(SceneObject flying)
    {
        PendingFlights.Add(flying);
        var target = LevelScreen.Instance == null ? null : LevelScreen.Instance.MovesText;
        if (target == null)
            StartRoutine(Land(flying));
        else
            GoalFlights.FlyTo(flying, target.Object, () => StartRoutine(Land(flying)));
    }

    /// <param name="piece">The copy that has flown, which is used again later.</param>
    private IEnumerator<Wait> Land(SceneObject piece)
    {
        const float timeToShrink = 0.5f,
            timeToVanish = timeToShrink + 0.05f;
        PendingFlights.Land(piece);
        var isStillPlayed = IsUndecided && !Board.IsWinFinal;
        if (isStillPlayed)
            Board.MoveCredit.GiveMoves(MovesPerSweet);
        Tween.ScaleTo(
            piece,
            new TweenArgs
            {
                Scale = new Vector3(0, 0, 1),
                Time = timeToShrink,
                Ease = Ease.Linear,
            }
        );
        yield return Wait.Seconds(timeToVanish);
        if (piece == null)
            yield break;
        piece.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(piece);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(HammerProof | Sweet | BombPartner | ClearedByAll)
    {
        Hit = AtOnce((board, hit) => board.ExtraMoves.Clear(hit)),
        Picture = PieceLook.Coloured("_Fish_Moves"),
        Forms =
        [
            new(LevelId.ExtraMoves, "Candy_6_Fish_Moves", at => at.Board.ExtraMoves.Make(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.ExtraMoves)],
            },
        ],
    };
}
