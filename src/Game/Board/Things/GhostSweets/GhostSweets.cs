using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ghosts are pieces for the tournament that counts them (<see cref="GhostCounts"/>). <see cref="GhostArrivals"/> says
/// when one enters. They match only with each other.
/// </summary>
public sealed class GhostSweets : BoardThing
{
    public void Make(SceneObject piece)
    {
        GhostFigure.AddTo(piece);
        piece.Name = NameOfFirstColour(",ghost");
        piece.SetKind(PieceKind.Ghost);
        SweetBadge.OutlineColourless(piece);
        SweetBadge.Remove(piece);
        ResetPieceScale(piece);
    }

    private void Collect(PieceHit hit)
    {
        // Gathered ghosts have been shown and heard as they gathered.
        if (!Board.GatheredSweets.WasGathered(hit.Cell))
        {
            ShowCollection(hit.Piece);
            // Matched ghosts are counted together. A power takes them one by one.
            if (ArePowersDisabled)
                Board.GhostCounts.Show(hit.Cell.Tile.Position, 1);
        }

        Board.GhostCounts.CountOne();
    }

    /// <summary>A ghost is collected, alone or with those that have gathered in it.</summary>
    internal void ShowCollection(SceneObject piece)
    {
        GhostFigure.ShowTrail(piece);
        PlaySound(BoardClips.Instance.EasterGoodiesCollect, oncePerStep: true);
    }

    /// <summary>A matched ghost flies into the special that its match makes.</summary>
    internal static void SendInto(Cell from, Cell to)
    {
        GhostFigure.RemoveFrom(from.Piece!);
        var pool = GhostParticleSpawner.ParticlePool;
        if (pool.Spawn("ghost", position: from.Tile.Position - new Vector3(0, 0, 0.1f)) is { } ghost)
            GatheringFlight.Start(ghost, to, pool);
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | ClearedByBlasts | ClearedByTwoBombs | HasBadge)
    {
        Hit = ThenClear((board, hit) => board.GhostSweets.Collect(hit)),
        Forms = [new(ThingForm.NoLevelId, "", at => at.Board.GhostSweets.Make(at.Piece))],
    };
}
