using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Keeps the sweets that are off the board, and brings them back.</summary>
public sealed class SpareSweets : PartOfBoard
{
    /// <summary>Spare sweets, taken when one enters the board and given back when one is cleared.</summary>
    private List<SceneObject> spares = [];

    private List<SceneObject> staticSpares = [];

    internal IReadOnlyList<SceneObject> All => spares;

    internal void Add(SceneObject sweet) => spares.Add(sweet);

    internal void AddStatic(SceneObject sweet) => staticSpares.Add(sweet);

    internal void Mix() => Chance.Shuffle(spares);

    /// <summary>Objects that were cleared and are not among the spares yet.</summary>
    private readonly HashSet<SceneObject> goingToPool = [];

    /// <summary>The last spare stays as long as there are others.</summary>
    internal SceneObject? TakeSpare()
    {
        if (spares.Count == 0) return null;
        var at = Chance.Range(0, spares.Count - 1);
        if (spares[at] == null) at = spares.FindIndex(spare => spare != null);
        if (at < 0) return null;
        var taken = spares[at];
        spares.RemoveAt(at);
        return taken;
    }

    /// <summary>Seven equal runs of spare sweets, one for each colour; what is left over keeps its colour.</summary>
    internal void ResetColours()
    {
        var run = spares.Count / 7;
        for (var i = 0; i < spares.Count; i++)
        {
            var colour = run == 0 ? 1 : i / run + 1;
            if (colour > 7) return;
            if (spares[i] != null) ExchangeColour(spares[i], colour, true);
        }
    }

    /// <summary>Takes 0.25 s; the object has left its cell before. One that is already back, or on its way, is left alone.</summary>
    internal IEnumerator<Wait> RecyclePiece(SceneObject? piece, bool isAnimated)
    {
        if (piece == null || IsSpare(piece) || !goingToPool.Add(piece)) yield break;
        try
        {
            piece.Name = piece.PlainName();
            piece.SetKind(PieceKind.Sweet);
            piece.Layer = BoardLayer;
            Tween.Stop(piece);
            EffectPool.StopFollowing(piece);
            var picture = piece.Get<BoardSprite>();
            if (isAnimated)
            {
                var isDiamond = picture != null && picture.Sprite.Contains("_Diamond");
                Tween.ScaleTo(piece, new TweenArgs
                {
                    Scale = new Vector3(0.01f, 0.01f, 1),
                    Time = isDiamond ? 0.01f : 0.1f,
                    Ease = Ease.Linear,
                });
            }

            yield return Wait.Seconds(0.15f);
            if (piece == null) yield break;
            foreach (var part in piece.Children) Destroy(part);
            yield return Wait.Seconds(0.05f);
            SwitchLook(piece, picture, false);
            yield return Wait.Seconds(0.05f);
            if (piece != null) ReturnToSpares(piece, picture);
        }
        finally
        {
            goingToPool.Remove(piece!);
        }
    }

    private bool IsSpare(SceneObject piece) => !piece.ActiveSelf && spares.Contains(piece);

    private static void SwitchLook(SceneObject piece, BoardSprite? picture, bool on)
    {
        if (piece == null) return;
        if (picture != null) picture.Enabled = on;
        var frames = piece.Get<FrameAnimation>();
        if (frames != null) frames.Enabled = on;
    }

    private void ReturnToSpares(SceneObject piece, BoardSprite? picture)
    {
        SwitchLook(piece, picture, true);
        if (picture != null)
        {
            picture.SetSprite(Board.SweetPicture(piece.Colour()));
            picture.Color = Color.White;
        }

        // Whatever set it in motion meanwhile must not move it when it is on the board again.
        Tween.Stop(piece, withChildren: true);
        // One that was cleared as it came in would be hidden, too.
        if (piece.Get<EdgeClip>() is { } edge) edge.MoveOn(float.PositiveInfinity);
        piece.SetActive(false);
        piece.SetKind(PieceKind.Sweet);
        piece.SetLayer(BoardLayer, withChildren: false);
        spares.Add(piece);
        piece.SetParent(LevelController.Instance!.SpareRoot);
        piece.Position = CellMaker.SparePosition;
        piece.LocalScale = Vector3.One;
        piece.LocalAngles = Vector3.Zero;
    }
}
