using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Turns pieces that have left the board into plain sweets, which come in again later (<see cref="SpareSweets"/>).
/// </summary>
public sealed class SweetRecycler : BoardPart
{
    /// <summary>Pieces that are still to be seen, and not among the spares yet.</summary>
    private readonly HashSet<SceneObject> recyclingPieces = [];

    /// <summary>
    /// Puts a piece that has left its cell among the spares. For the rules it is a plain sweet at once, but players see
    /// it vanish, which takes a quarter of a second. One that is already back, or on its way, is left alone.
    /// </summary>
    /// <param name="isAnimated">It is seen shrinking.</param>
    internal IEnumerator<Wait> Recycle(SceneObject? piece, bool isAnimated)
    {
        if (piece == null || IsSpare(piece) || !recyclingPieces.Add(piece))
            yield break;
        try
        {
            ResetToPlainSweet(piece);
            if (isAnimated)
                Shrink(piece);
            yield return StartRoutine(Vanish(piece));
            if (piece == null)
                yield break;

            ResetPicture(piece);
            MoveToSpares(piece);
        }
        finally
        {
            recyclingPieces.Remove(piece!);
        }
    }

    private bool IsSpare(SceneObject piece) => !piece.ActiveSelf && Board.SpareSweets.All.Contains(piece);

    /// <summary>Nothing is left of what it was. No animation moves it, and no effect follows it.</summary>
    private static void ResetToPlainSweet(SceneObject piece)
    {
        piece.Name = piece.PlainName();
        piece.SetKind(PieceKind.Sweet);
        piece.Layer = BoardLayer;
        Tween.Stop(piece);
        EffectPool.StopFollowing(piece);
    }

    private static void Shrink(SceneObject piece)
    {
        const float usualTime = 0.1f,
            timeOfIceBag = 0.01f;
        var picture = piece.Get<BoardSprite>();
        // The pictures of ice bags are called diamonds.
        var isIceBag = picture != null && picture.Sprite.Contains("_Diamond");
        Tween.ScaleTo(
            piece,
            new TweenArgs
            {
                Scale = new Vector3(0.01f, 0.01f, 1),
                Time = isIceBag ? timeOfIceBag : usualTime,
                Ease = Ease.Linear,
            }
        );
    }

    /// <summary>First its parts go, and then its picture.</summary>
    private static IEnumerator<Wait> Vanish(SceneObject piece)
    {
        const float timeToShrink = 0.15f,
            timeWithoutParts = 0.05f,
            timeUnseen = 0.05f;

        yield return Wait.Seconds(timeToShrink);
        if (piece == null)
            yield break;
        foreach (var part in piece.Children)
            Destroy(part);
        yield return Wait.Seconds(timeWithoutParts);
        SetVisible(piece, isVisible: false);
        yield return Wait.Seconds(timeUnseen);
    }

    private static void SetVisible(SceneObject piece, bool isVisible)
    {
        if (piece == null)
            return;
        var picture = piece.Get<BoardSprite>();
        if (picture != null)
            picture.Enabled = isVisible;
        var frames = piece.Get<FrameAnimation>();
        if (frames != null)
            frames.Enabled = isVisible;
    }

    /// <summary>The spares are hidden as a whole, so the picture can be switched on again.</summary>
    private void ResetPicture(SceneObject piece)
    {
        SetVisible(piece, isVisible: true);
        var picture = piece.Get<BoardSprite>();
        if (picture != null)
        {
            picture.SetSprite(Board.SeasonSweets.PictureOf(piece.Colour()));
            picture.Color = Color.White;
        }

        // One that was cleared as it came in would be hidden, too.
        if (piece.Get<EdgeClip>() is { } edge)
            edge.LeaveRingsFor(float.PositiveInfinity);
    }

    private void MoveToSpares(SceneObject piece)
    {
        // What was planned for the piece before it left, such as to swing back after a blast, may have come meanwhile.
        piece.SetKind(PieceKind.Sweet);
        piece.SetLayer(BoardLayer, withChildren: false);
        Tween.Stop(piece, withChildren: true);

        piece.SetActive(false);
        Board.SpareSweets.Add(piece);
        piece.SetParent(LevelController.Instance!.SpareRoot);
        piece.Position = SweetMaker.SparePosition;
        piece.LocalScale = Vector3.One;
        piece.LocalAngles = Vector3.Zero;
    }
}
