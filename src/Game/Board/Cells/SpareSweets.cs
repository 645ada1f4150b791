using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The sweets that wait beside the board. Each new sweet is one of them, and each that is cleared goes back to them: so
/// a level makes its sweets only once.
/// </summary>
public sealed class SpareSweets : PartOfBoard
{
    /// <summary>Seconds until a cleared sweet has shrunk away.</summary>
    private const float ShrinkTime = 0.1f;

    private readonly List<SceneObject> spares = [];

    /// <summary>Cleared sweets that are still to be seen, and not among the spares yet.</summary>
    private readonly HashSet<SceneObject> goingToPool = [];

    internal IReadOnlyList<SceneObject> All => spares;

    internal void Add(SceneObject sweet) => spares.Add(sweet);

    internal void Mix() => Chance.Shuffle(spares);

    /// <summary>Takes any of them, but the last one in the list only if there is no other.</summary>
    /// <returns>None if there is no spare sweet.</returns>
    internal SceneObject? TakeSpare()
    {
        if (spares.Count == 0)
            return null;
        var place = Chance.Range(0, spares.Count - 1);
        if (spares[place] == null)
            place = spares.FindIndex(spare => spare != null);
        if (place < 0)
            return null;
        var taken = spares[place];
        spares.RemoveAt(place);
        return taken;
    }

    /// <summary>
    /// Gives the spare sweets all seven colours, each to equally many. The few that are left over keep theirs.
    /// </summary>
    internal void ResetColours()
    {
        var sweetsPerColour = spares.Count / ColourBag.ColourCount;
        for (var i = 0; i < spares.Count; i++)
        {
            // Fewer than seven spares all get the first colour.
            var colour = sweetsPerColour == 0 ? 1 : i / sweetsPerColour + 1;
            if (colour > ColourBag.ColourCount)
                return;
            if (spares[i] != null)
                ExchangeColour(spares[i], colour, isSpare: true);
        }
    }

    /// <summary>
    /// Puts a piece that has left its cell among the spares, as a plain sweet. It takes a quarter of a second. One that
    /// is already back, or on its way, is left alone.
    /// </summary>
    /// <param name="isAnimated">It is seen shrinking.</param>
    internal IEnumerator<Wait> RecyclePiece(SceneObject? piece, bool isAnimated)
    {
        if (piece == null || IsSpare(piece) || !goingToPool.Add(piece))
            yield break;
        try
        {
            MakePlain(piece);
            if (isAnimated)
                Shrink(piece);
            yield return Wait.Seconds(0.15f);
            if (piece == null)
                yield break;

            foreach (var part in piece.Children)
                Destroy(part);
            yield return Wait.Seconds(0.05f);
            ShowPicture(piece, isShown: false);
            yield return Wait.Seconds(0.05f);
            if (piece != null)
                ReturnToSpares(piece);
        }
        finally
        {
            goingToPool.Remove(piece!);
        }
    }

    private bool IsSpare(SceneObject piece) => !piece.ActiveSelf && spares.Contains(piece);

    /// <summary>Makes it a plain sweet, which no animation moves and no effect follows.</summary>
    private static void MakePlain(SceneObject piece)
    {
        piece.Name = piece.PlainName();
        piece.SetKind(PieceKind.Sweet);
        piece.Layer = BoardLayer;
        Tween.Stop(piece);
        EffectPool.StopFollowing(piece);
    }

    private static void Shrink(SceneObject piece)
    {
        var picture = piece.Get<BoardSprite>();
        var isDiamond = picture != null && picture.Sprite.Contains("_Diamond");
        Tween.ScaleTo(
            piece,
            new TweenArgs
            {
                Scale = new Vector3(0.01f, 0.01f, 1),
                Time = isDiamond ? 0.01f : ShrinkTime,
                Ease = Ease.Linear,
            }
        );
    }

    private static void ShowPicture(SceneObject piece, bool isShown)
    {
        if (piece == null)
            return;
        var picture = piece.Get<BoardSprite>();
        if (picture != null)
            picture.Enabled = isShown;
        var frames = piece.Get<FrameAnimation>();
        if (frames != null)
            frames.Enabled = isShown;
    }

    private void ReturnToSpares(SceneObject piece)
    {
        ShowPicture(piece, isShown: true);
        var picture = piece.Get<BoardSprite>();
        if (picture != null)
        {
            picture.SetSprite(Board.SeasonSweets.PictureOf(piece.Colour()));
            picture.Color = Color.White;
        }

        // Whatever set it in motion meanwhile must not move it when it is on the board again.
        Tween.Stop(piece, withChildren: true);
        // One that was cleared as it came in would be hidden, too.
        if (piece.Get<EdgeClip>() is { } edge)
            edge.LeaveRingsFor(float.PositiveInfinity);

        piece.SetActive(false);
        piece.SetKind(PieceKind.Sweet);
        piece.SetLayer(BoardLayer, withChildren: false);
        spares.Add(piece);
        piece.SetParent(LevelController.Instance!.SpareRoot);
        piece.Position = SweetMaker.SparePosition;
        piece.LocalScale = Vector3.One;
        piece.LocalAngles = Vector3.Zero;
    }
}
