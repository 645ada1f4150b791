using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Lets a blast push what stands around it.</summary>
public sealed class BlastWaves : PartOfBoard
{
    private const float WaveStep = 0.02f, SugarWaveStep = 0.07f;

    /// <summary>Of the tweens that push a sweet away from its cell and back.</summary>
    internal const string PushId = "push";

    private float movepos = 0.15f, animTime = 0.5f, scaleTime = 1;

    /// <summary>Eases of the row and column blasts, and of candy bags on their way.</summary>
    private Ease easeString1 = Ease.InBack, easeString2 = Ease.Linear;

    /// <summary>Runs along the two rows at a distance from the cell, outwards from its column.</summary>
    internal IEnumerator<Wait> rowWaveEffect(BlockManager b, int No, float delay = 0, bool doFroze = false, bool doSuger = false) =>
        Wave(b, No, delay, doSuger, alongRows: true, Math.Min(Grid.ColumnCount, Grid.RowCount));

    /// <summary>Runs along the two columns at a distance from the cell, outwards from its row.</summary>
    internal IEnumerator<Wait> columnWaveEffect(BlockManager b, int No, float delay = 0, bool doFroze = false, bool doSuger = false) =>
        Wave(b, No, delay, doSuger, alongRows: false, Math.Min(Grid.RowCount, Grid.ColumnCount));

    private IEnumerator<Wait> Wave(BlockManager from, int distance, float delay, bool isSugar, bool alongRows, int steps)
    {
        yield return Wait.Seconds(delay);
        for (var i = 0; i < steps; i++)
        {
            yield return Wait.Seconds(isSugar ? SugarWaveStep : WaveStep);
            foreach (var side in (int[])[distance, -distance])
            {
                Push(from, side, -i, alongRows, isSugar);
                if (i > 0) Push(from, side, i, alongRows, isSugar);
            }
        }
    }

    private void Push(BlockManager from, int across, int along, bool alongRows, bool isSugar)
    {
        var (down, right) = alongRows ? (across, along) : (along, across);
        if (Grid.CellAt(from._RowID + down, from._ColumnID + right) is not { IsPlayable: true } cell || cell._Candy == null) return;
        var away = alongRows ? new Vector2(0, across > 0 ? -movepos : movepos) : new Vector2(across > 0 ? movepos : -movepos, 0);
        Bulge(cell._Candy, away, isSugar);
    }

    private void Bulge(SceneObject candy, Vector2 away, bool isSugar)
    {
        if (Tween.IsMoving(candy) || Trait.Heavy.Has(candy.Kind())) return;
        if (isSugar) ParticleSpawner.ParticlePool.Spawn("wave1", candy);
        // Relative to the board: the window may be turned meanwhile. Its depth stays free: a creature that sets out now comes to the front.
        var rest = candy.LocalPosition.AsVector2();
        candy.DoLocalMove(rest + away, animTime).SetEase(easeString1).SetId(PushId).OnComplete(() => SpringBack(candy, rest, rest + away));
        Tween.PunchScale(candy, new TweenArgs
        {
            Scale = new Vector3(0.2f, 0.2f, 0),
            Time = scaleTime,
            Ease = Ease.Linear,
        }).OnComplete(() => setCandyScale(candy));
    }

    /// <summary>What has fallen or was swapped meanwhile stays where it is now.</summary>
    private void SpringBack(SceneObject candy, Vector2 rest, Vector2 pushed)
    {
        if (candy == null || Tween.IsMoving(candy) || Vector2.Distance(candy.LocalPosition.AsVector2(), pushed) > 0.01f) return;
        candy.DoLocalMove(rest, animTime - 0.1f).SetEase(easeString2).SetId(PushId);
    }
}
