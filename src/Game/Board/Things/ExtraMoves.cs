using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Moves that the player gets in the middle of a level: from rewards, from the shop, and from sweets that carry a
/// number of moves.
/// </summary>
public sealed class ExtraMoves : ThingOnBoard
{
    internal static ThingRules Rules => new(HammerProof | Sweet | BombPartner | Taken)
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

    /// <summary>In a level against the clock a move is worth so many seconds.</summary>
    internal const int SecondsPerMove = 3;

    /// <summary>With more moves than these, the glow around their number ends.</summary>
    private const int FewMoves = 5;

    internal int MovesPerSweet { get; private set; } = 5;

    internal void Read(LevelDocument level) => MovesPerSweet = level.Int("MoveAddValue", MovesPerSweet);

    private void Make(SceneObject piece)
    {
        Board.SpecialDressing.DressExtraMoves(piece);
        piece.SetKind(PieceKind.ExtraMoves);
    }

    private void Clear(PieceHit hit)
    {
        if (SweetCopies.ReplaceLoad(hit, "_Fish_Moves") is { } flying)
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
        PendingFlights.Land(piece);
        var isStillPlayed = !Board.IsGameOver && !IsWon && !Board.IsWinSettled;
        if (isStillPlayed)
            Credit(MovesPerSweet);
        Tween.ScaleTo(
            piece,
            new TweenArgs
            {
                Scale = new Vector3(0, 0, 1),
                Time = 0.5f,
                Ease = Ease.Linear,
            }
        );
        yield return Wait.Seconds(0.55f);
        if (piece == null)
            yield break;
        piece.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(piece);
    }

    /// <summary>
    /// Gives the player moves: from sweets, rewards or the shop. In a level against the clock they are seconds.
    /// </summary>
    public void Credit(int moves)
    {
        if (Board.LevelClock.IsTimed)
        {
            Board.LevelClock.AddTime(moves * SecondsPerMove);
            return;
        }

        var screen = LevelScreen.Instance;
        if (screen == null)
            return;
        screen.AddMoves(moves);
        Board.BossStun.NoteNewMoves(moves);

        // A move that is under way is off the number already.
        var shown = screen.MovesLabel.Shown;
        screen.MovesLabel.Show(shown + moves);
        var werePanelsSentAway = shown == 0;
        if (werePanelsSentAway)
            screen.RestorePanels();
        if (screen.MovesLeft > FewMoves)
            Object.ShowPart("GamePlayUI/StarBar/turn activate effect Loop", false);
    }
}
