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
        Tween.Value(0, 1, 0.2f, alpha => picture.Color = Color.White with { A = alpha }).SetEase(Ease.Linear);
    }

    public IEnumerator<Wait> PulsePieces(SceneObject first, SceneObject second)
    {
        yield return Wait.Seconds(0.1f);
        foreach (var piece in (SceneObject[])[first, second])
            if (piece != null)
                piece.DoScale(new Vector3(0.8f, 0.8f, 1), 0.5f).SetEase(Ease.Linear).SetLoops(-1, LoopKind.PingPong);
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

    /// <summary>Brings the bird in front of the darkness, or behind it.</summary>
    public void SetBirdSortingOrder(SceneObject piece, int order)
    {
        if (piece.Name == "princess" && piece.Get<SpriteView>() is { } picture)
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
