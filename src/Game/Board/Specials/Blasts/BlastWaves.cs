using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a blast run over the board as a wave: the sweets beside it are pushed away for a moment, and spring back.
/// </summary>
public sealed class BlastWaves : BoardPart
{
    /// <summary>Seconds from one cell to the next; the waves of a won level are slower.</summary>
    private const float WaveStep = 0.02f,
        WinWaveStep = 0.07f;

    /// <summary>
    /// Id of the tweens here. A sweet that only swings counts as lying still when matches are looked for.
    /// </summary>
    internal const string PushId = "push";

    private const float PushDistance = 0.15f,
        PushTime = 0.5f,
        SpringBackTime = PushTime - 0.1f;

    /// <summary>Runs outwards from a cell in rings. Each begins a little later than the one before.</summary>
    internal void Spread(Cell centre, int rings, float betweenRings, bool isForWin = false)
    {
        for (var ring = 1; ring <= rings; ring++)
        {
            var delay = (ring - 1) * betweenRings;
            StartRoutine(Wave(centre, alongRows: false, ring, delay, isForWin));
            StartRoutine(Wave(centre, alongRows: true, ring, delay, isForWin));
        }
    }

    /// <summary>Pushes what stands beside a row that is blasted.</summary>
    internal void RunBesideRow(Cell start) => StartRoutine(Wave(start, alongRows: true, distance: 1));

    /// <summary>Pushes what stands beside a column that is blasted.</summary>
    internal void RunBesideColumn(Cell start) => StartRoutine(Wave(start, alongRows: false, distance: 1));

    /// <summary>
    /// Runs along the two rows, or the two columns, that lie at a distance from a cell: first beside it, then to both
    /// sides.
    /// </summary>
    private IEnumerator<Wait> Wave(Cell from, bool alongRows, int distance, float delay = 0, bool isForWin = false)
    {
        var steps = Math.Min(Grid.ColumnCount, Grid.RowCount);
        yield return Wait.Seconds(delay);
        for (var step = 0; step < steps; step++)
        {
            yield return Wait.Seconds(isForWin ? WinWaveStep : WaveStep);
            foreach (var place in PlacesOfStep(step, distance, alongRows))
                if (place.From(from) is { IsPlayable: true } cell && cell.Piece != null)
                    Push(cell.Piece, AwayFromMiddle(place, alongRows) * PushDistance, isForWin);
        }
    }

    // A wave along rows, at a distance of 1 from the middle X. The numbers are its steps:
    //
    //     3 2 1 0 1 2 3
    //     . . . X . . .
    //     3 2 1 0 1 2 3

    /// <summary>Where the wave is after so many steps, seen from the cell in the middle.</summary>
    private static IEnumerable<Offset> PlacesOfStep(int step, int distance, bool alongRows)
    {
        // Both directions begin at the same place.
        int[] reached = step == 0 ? [0] : [-step, step];
        foreach (var side in (int[])[distance, -distance])
            foreach (var along in reached)
                yield return alongRows ? new Offset(Row: side, Column: along) : new Offset(Row: along, Column: side);
    }

    /// <summary>Rows are counted from the top, heights from the bottom.</summary>
    private static Vector2 AwayFromMiddle(Offset place, bool alongRows) =>
        alongRows ? new Vector2(0, -Math.Sign(place.Row)) : new Vector2(Math.Sign(place.Column), 0);

    /// <summary>Lets a piece swell and swing away from the blast, and back.</summary>
    private void Push(SceneObject piece, Vector2 away, bool isForWin)
    {
        if (Tween.IsMoving(piece) || Trait.ResistsBlastWaves.Has(piece.Kind()))
            return;
        if (isForWin)
            ParticleSpawner.ParticlePool.Spawn("wave1", piece);
        // Relative to the board: the window may be turned meanwhile. Its depth stays free: a creature that sets out now
        // comes to the front.
        var rest = piece.LocalPosition.AsVector2();
        piece
            .DoLocalMove(rest + away, PushTime)
            .SetEase(Ease.InBack)
            .SetId(PushId)
            .OnComplete(() => SpringBack(piece, rest, rest + away));
        var swelling = new TweenArgs
        {
            Scale = new Vector3(0.2f, 0.2f, 0),
            Time = 1,
            Ease = Ease.Linear,
        };
        Tween.PunchScale(piece, swelling).OnComplete(() => ResetPieceScale(piece));
    }

    /// <summary>What has fallen or was swapped meanwhile stays where it is now.</summary>
    private void SpringBack(SceneObject piece, Vector2 rest, Vector2 pushed)
    {
        const float tolerance = 0.01f;
        if (piece == null || Tween.IsMoving(piece))
            return;
        var hasMovedOn = Vector2.Distance(piece.LocalPosition.AsVector2(), pushed) > tolerance;
        if (hasMovedOn)
            return;
        piece.DoLocalMove(rest, SpringBackTime).SetEase(Ease.Linear).SetId(PushId);
    }
}
