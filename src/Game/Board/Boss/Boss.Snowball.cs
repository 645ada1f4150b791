using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The flight of a snowball from the boss's hand to the board, and the row and column that it covers with snow there.
/// </summary>
public sealed partial class Boss
{
    /// <summary>The lines that still have snow on them.</summary>
    private List<int> frozenRows = [];

    private List<int> frozenColumns = [];

    internal bool HasFrozenLines => frozenRows.Count + frozenColumns.Count > 0;

    /// <summary>
    /// The whole throw, until the board rests again. The end of the move waits for it: nobody swaps sweets under a
    /// flying snowball.
    /// </summary>
    private IEnumerator<Wait> Throw(List<Cell> targets)
    {
        var boss = BossFigure;
        // With every line frozen there is nothing left to aim at.
        if (targets is not [var target, ..] || boss == null)
        {
            attackMode = NoAttack;
            yield break;
        }

        // His lesson speaks of this cell.
        if (Board.ActsForLesson(BossStage) && Grid.Rows.ElementAtOrDefault(6)?.ElementAtOrDefault(4) is { } shown)
            target = shown;
        boss.PlayShot();
        yield return StartRoutine(ThrowSnowball(boss, target));
    }

    /// <param name="boss">The ball leaves his hand.</param>
    internal IEnumerator<Wait> ThrowSnowball(BossAnimations boss, Cell target)
    {
        if (IsWon)
            yield break;
        const float handEmpties = 0.3f,
            landing = 1,
            bow = 0.5f,
            depth = -5;
        yield return Wait.Seconds(handEmpties);
        var ball = Templates.Load("Effects/snowball")?.Spawn(Object);
        if (ball != null)
        {
            ball.SetLayer(FlightLayer, withChildren: true);
            ball.Position = (boss.Object.Find("figure/throw") is { } hand ? hand.Position : boss.Object.Position) with
            {
                Z = depth,
            };
            // Relative to the board: the window may be turned meanwhile.
            var (start, end) = (ball.LocalPosition, Object.ToLocal(target.Tile.Position with { Z = depth }));
            ball.DoLocalPath([(start + end) / 2 + new Vector3(bow, 0, 0), end], landing - handEmpties)
                .SetEase(Ease.InSine);
        }

        yield return Wait.Seconds(landing - handEmpties + 0.1f);
        var blast = ParticleSpawner.ParticlePool.Spawn(
            "yeti-magic-blast",
            position: target.Tile.Position with
            {
                Z = depth,
            }
        );
        if (blast != null)
            blast.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(blast, 2.5f);
        yield return Wait.Seconds(0.1f);
        Destroy(ball);
        yield return StartRoutine(FreezeLines(target));
        yield return StartRoutine(ClearQueuedCells());
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    /// <summary>The snowball has hit a cell: snow covers its row, its column, or both.</summary>
    internal IEnumerator<Wait> FreezeLines(Cell cell)
    {
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(boss.SnowballHitSound);
        List<Cell> frozen = [];
        if (attackMode is BothWays or Across)
        {
            frozenRows.Add(cell.Row);
            FreezeLine(Grid.Rows[cell.Row], frozen, PlayCentre with { Y = cell.Tile.Position.Y, Z = -1 }, angle: 0);
        }

        if (attackMode is BothWays or Down)
        {
            frozenColumns.Add(cell.Column);
            FreezeLine(
                Grid.Column(cell.Column),
                frozen,
                PlayCentre with
                {
                    X = cell.Tile.Position.X,
                    Z = -1,
                },
                angle: 90
            );
        }

        yield return Wait.Seconds(0.45f);
        Board.SnowOnBoard.Freeze(frozen);
        attackMode = NoAttack;
    }

    /// <summary>Shows the frost on a line, and adds its cells to those that the snow will cover.</summary>
    private static void FreezeLine(IEnumerable<Cell> line, List<Cell> frozen, Vector3 middle, float angle)
    {
        foreach (var cell in line)
        {
            if (cell.Code <= CellCode.HoleWithoutFrame || !frozen.AddOnce(cell))
                continue;
            ParticleSpawner.ParticlePool.Spawn("freeze", position: cell.Tile.Position with { Z = -7 });
        }

        ParticleSpawner.ParticlePool.Spawn("yeti_ice_stripe", position: middle, angle: angle);
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(boss.SnowballSpreadingSound);
    }

    /// <summary>The snow gets thinner after each move. A line without any can be frozen again.</summary>
    /// <param name="thaw">Thaws the cells of a line, and says whether any snow is left on it.</param>
    internal void ThawLines(Func<IEnumerable<Cell>, bool> thaw)
    {
        frozenRows.RemoveAll(row => !thaw(Grid.Rows[row]));
        frozenColumns.RemoveAll(column => !thaw(Grid.Column(column)));
    }
}
