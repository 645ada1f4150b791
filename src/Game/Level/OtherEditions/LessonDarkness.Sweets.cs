using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lights up single sweets while a lesson darkens the board. Only the lessons of other editions call this. In this one
/// <see cref="LessonLight"/> does it.
/// </summary>
public sealed partial class LessonDarkness
{
    /// <summary>A bright sweet lies so far in front of the others.</summary>
    private const float SpotDepth = -3;

    private const float FadeInTime = 0.2f;

    /// <summary>
    /// A pulse makes a sweet smaller and big again. This is its smallest size, as a part of the usual one.
    /// </summary>
    private const float SmallestInPulse = 0.8f;

    /// <summary>Seconds until the pulse begins, and in which a sweet gets smaller or big again.</summary>
    private const float PulseDelay = 0.1f,
        PulseTime = 0.5f;

    /// <summary>Levels call their birds "princess".</summary>
    private const string BirdName = "princess";

    /// <summary>Shows the objects of these cells and no others.</summary>
    public void ShowOnly(List<Cell> cells)
    {
        foreach (var cell in CellsWithPieces())
        {
            if (!cells.Contains(cell))
            {
                PutDown(cell.Piece!);
                continue;
            }

            cell.Piece.SetLayerRecursively(SceneLayers.Lifted);
            StartRoutine(LiftAfterFrame(cell.Piece!));
        }
    }

    public void DarkenAll()
    {
        foreach (var cell in CellsWithPieces())
            PutDown(cell.Piece!);
    }

    public IEnumerator<Wait> LiftAfterFrame(SceneObject piece)
    {
        yield return Wait.Frame;
        if (piece != null)
            piece.LocalPosition = piece.LocalPosition with { Z = SpotDepth };
    }

    public void FadeIn(SceneObject piece)
    {
        var picture = piece.Require<SpriteView>();
        Tween.Value(0, 1, FadeInTime, alpha => picture.Color = Color.White with { A = alpha }).SetEase(Ease.Linear);
    }

    public IEnumerator<Wait> PulsePieces(SceneObject first, SceneObject second)
    {
        var smallest = new Vector3(SmallestInPulse, SmallestInPulse, 1);
        yield return Wait.Seconds(PulseDelay);
        foreach (var piece in (SceneObject[])[first, second])
            if (piece != null)
                piece.DoScale(smallest, PulseTime).SetEase(Ease.Linear).LoopForever(LoopKind.PingPong);
    }

    public void StopPulsing(SceneObject? first, SceneObject? second)
    {
        foreach (var piece in (SceneObject?[])[first, second])
        {
            if (piece == null)
                continue;
            Tween.Stop(piece);
            piece.LocalScale = Vector3.One;
        }
    }

    /// <summary>Brings a bird in front of the darkness, or behind it. Other pieces stay where they are.</summary>
    public void SetBirdSortingOrder(SceneObject piece, int order)
    {
        if (piece.Name == BirdName && piece.Get<SpriteView>() is { } picture)
            picture.SortingOrder = order;
    }

    private static IEnumerable<Cell> CellsWithPieces() =>
        Board.Instance!.Grid.Where(cell => !cell.IsHole && cell.Piece != null);

    private static void PutDown(SceneObject piece)
    {
        piece.SetLayerRecursively(SceneLayers.Board);
        piece.LocalPosition = piece.LocalPosition with { Z = 0 };
    }
}
