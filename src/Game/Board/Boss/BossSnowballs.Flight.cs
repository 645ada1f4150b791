using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The flight of a snowball from the boss's hand to the board, and the row and column that it covers with snow there.
/// </summary>
public sealed partial class BossSnowballs
{
    /// <summary>The lesson about the boss speaks of this cell, so his snowball has to hit it.</summary>
    private const int LessonRow = 6,
        LessonColumn = 4;

    private const float SnowballDepth = -5;

    /// <summary>The lines that still have snow on them.</summary>
    private List<int> frozenRows = [];

    private List<int> frozenColumns = [];

    internal bool HasFrozenLines => frozenRows.Count + frozenColumns.Count > 0;

    /// <summary>
    /// The whole throw, until the board rests again. The end of the move waits for it: nobody swaps sweets under a
    /// flying snowball.
    /// </summary>
    /// <param name="target">Null if there is nothing left to aim at.</param>
    private IEnumerator<Wait> Attack(Cell? target)
    {
        var boss = Boss.BossFigure;
        if (target is null || boss == null)
        {
            attackMode = NoAttack;
            yield break;
        }

        if (Board.ActsForLesson(BossStage))
            target = Grid.CellAt(LessonRow, LessonColumn) ?? target;
        boss.PlayShot();
        yield return StartRoutine(ThrowSnowball(boss, target));
    }

    /// <param name="boss">The ball leaves his hand.</param>
    internal IEnumerator<Wait> ThrowSnowball(BossAnimations boss, Cell target)
    {
        const float handOpens = 0.3f,
            flight = 0.7f;
        if (IsWon)
            yield break;
        yield return Wait.Seconds(handOpens);
        var ball = Templates.Load("Effects/snowball")?.Spawn(Object);
        if (ball != null)
            SendBall(ball, boss, target, flight);
        yield return Wait.Seconds(flight + 0.1f);
        ShowBurst(target);
        yield return Wait.Seconds(0.1f);
        Destroy(ball);

        yield return StartRoutine(FreezeLines(target));
        yield return StartRoutine(Board.ClearQueuedCells());
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    private void SendBall(SceneObject ball, BossAnimations boss, Cell target, float time)
    {
        ball.SetLayer(FlightLayer, withChildren: true);
        var hand = boss.Object.Find("figure/throw");
        var start = hand != null ? hand.Position : boss.Object.Position;
        ball.Position = start with { Z = SnowballDepth };

        // Relative to the board: the window may be turned meanwhile.
        var from = ball.LocalPosition;
        var to = Object.ToLocal(target.Tile.Position with { Z = SnowballDepth });
        var besideTheMiddle = (from + to) / 2 + new Vector3(0.5f, 0, 0);
        ball.DoLocalPath([besideTheMiddle, to], time).SetEase(Ease.InSine);
    }

    private static void ShowBurst(Cell target)
    {
        var place = target.Tile.Position with { Z = SnowballDepth };
        var burst = ParticleSpawner.ParticlePool.Spawn("yeti-magic-blast", position: place);
        if (burst != null)
            burst.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(burst, 2.5f);
    }

    /// <summary>The snowball has hit a cell: snow covers its row, its column, or both.</summary>
    internal IEnumerator<Wait> FreezeLines(Cell cell)
    {
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(BossSounds.SnowballHits);
        List<Cell> frozen = [];
        var place = cell.Tile.Position;
        if (attackMode is BothWays or Across)
        {
            frozenRows.Add(cell.Row);
            FreezeLine(Grid.Rows[cell.Row], frozen, PlayCentre with { Y = place.Y, Z = -1 }, angle: 0);
        }

        if (attackMode is BothWays or Down)
        {
            frozenColumns.Add(cell.Column);
            FreezeLine(Grid.Column(cell.Column), frozen, PlayCentre with { X = place.X, Z = -1 }, angle: 90);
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
            boss.PlaySound(BossSounds.SnowSpreads);
    }

    /// <summary>The snow gets thinner after each move. A line without any can be frozen again.</summary>
    /// <param name="thaw">Thaws the cells of a line, and says whether any snow is left on it.</param>
    internal void ThawLines(Func<IEnumerable<Cell>, bool> thaw)
    {
        frozenRows.RemoveAll(row => !thaw(Grid.Rows[row]));
        frozenColumns.RemoveAll(column => !thaw(Grid.Column(column)));
    }
}
