using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The first half of <see cref="IntroShow"/>: ten sweets burst out of the board, and are drawn into the one in the
/// middle, which breaks.
/// </summary>
public sealed class IntroBurst : BoardPart
{
    private static readonly Vector3 UpLeft = new(-1, 1, 0),
        UpRight = new(1, 1, 0),
        DownLeft = new(-1, -1, 0),
        DownRight = new(1, -1, 0);

    /// <summary>
    /// Cells on the board of the introductory level, in the order in which their sweets burst, and where each flies.
    /// </summary>
    private static readonly (int Row, int Column, Vector3 Direction)[] Places =
    [
        (3, 2, UpRight),
        (2, 3, DownLeft),
        (0, 2, UpLeft),
        (0, 5, UpRight),
        (1, 0, UpLeft),
        (3, 0, UpLeft),
        (5, 0, DownLeft),
        (5, 3, DownLeft),
        (4, 5, DownRight),
        (2, 5, UpRight),
    ];

    /// <param name="middle">Its piece draws the others in, and breaks.</param>
    internal IEnumerator<Wait> Run(Cell middle)
    {
        const float timeToSeeBreak = 0.1f;
        var clips = BoardClips.Instance;
        PlaySound(clips.IntroBurst);
        PlaySound(clips.IntroMusic);
        var sweets = FindSweets(middle);
        yield return StartRoutine(BurstOut(sweets));

        var place = middle.Piece!.Position;
        ParticleSpawner.ParticlePool.Spawn("ice behind", position: place);
        yield return StartRoutine(DrawIn(sweets, place));

        PlaySound(clips.IntroBreak);
        ParticleSpawner.ParticlePool.Spawn("ice blast", position: place with { Z = Board.EffectDepth });
        yield return Wait.Seconds(timeToSeeBreak);
    }

    private List<(SceneObject Sweet, Vector3 Direction)> FindSweets(Cell middle)
    {
        List<(SceneObject, Vector3)> sweets = [];
        foreach (var (row, column, direction) in Places)
        {
            var cell = Grid.CellAt(row, column);
            if (cell is not null && cell != middle && cell.Piece != null)
                sweets.Add((cell.Piece, direction));
        }

        return sweets;
    }

    /// <summary>One sweet after the other grows and flies outwards.</summary>
    private static IEnumerator<Wait> BurstOut(List<(SceneObject Sweet, Vector3 Direction)> sweets)
    {
        const float interval = 0.02f,
            time = 0.5f,
            size = 2.2f,
            liftOverOthers = 0.2f;
        foreach (var (sweet, direction) in sweets)
        {
            yield return Wait.Seconds(interval);
            sweet.Position -= new Vector3(0, 0, liftOverOthers);
            sweet.DoScale(new Vector3(size, size, 1), time).SetEase(Ease.Linear);
            sweet.DoMove(sweet.Position + Scatter(direction, least: 0.5f, most: 1), time).SetEase(Ease.Linear);
        }
    }

    /// <summary>All sweets swing out a little more, and then shrink into the middle.</summary>
    private static IEnumerator<Wait> DrawIn(List<(SceneObject Sweet, Vector3 Direction)> sweets, Vector3 middle)
    {
        const float swingTime = 0.3f,
            returnTime = 0.3f,
            shrinkTime = 0.4f,
            size = 0.5f;
        foreach (var (sweet, direction) in sweets)
        {
            Tween.Stop(sweet);
            var outside = sweet.Position + Scatter(direction, least: 0.3f, most: 0.7f);
            sweet.DoMove(outside, swingTime).SetEase(Ease.Linear);
            sweet.DoMove(middle with { Z = sweet.Position.Z }, returnTime).SetDelay(swingTime).SetEase(Ease.InExpo);
            sweet.DoScale(new Vector3(size, size, 1), shrinkTime).SetDelay(swingTime).SetEase(Ease.InBack);
        }

        yield return Wait.Seconds(swingTime + returnTime);
    }

    /// <summary>A way in this direction. Chance draws how far it goes aside, and how far up or down.</summary>
    private static Vector3 Scatter(Vector3 direction, float least, float most) =>
        direction * new Vector3(Chance.Range(least, most), Chance.Range(least, most), 0);
}
