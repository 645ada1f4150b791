using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What players see of one of the <see cref="GiftBoxes"/>: a box in paper, which tears when it opens.
/// </summary>
internal static class GiftBoxLook
{
    /// <summary>The box, below its piece.</summary>
    internal const string Box = "giftPacking";

    /// <summary>The paper that is seen when the box has opened.</summary>
    private const string TornPaper = "giftBreak";

    /// <summary>Seconds in which a box swells before it opens.</summary>
    internal const float TimeToSwell = 0.15f;

    internal static void AddTo(SceneObject piece)
    {
        var colour = FormatNumber(piece.Colour());
        ReplacePicture(piece, "GamePlay/giftPacking" + colour, Box, Vector3.Zero);
        AddPart(piece, "GamePlay/gift_object_" + colour, TornPaper, new Vector3(0, 0, -0.1f));
        piece.ShowPart(TornPaper, false);
    }

    internal static void Swell(SceneObject piece) =>
        piece
            .DoScale(1.25f, TimeToSwell)
            .SetEase(Ease.InSine)
            .OnComplete(() => piece.DoScale(1, TimeToSwell).SetEase(Ease.OutSine));

    /// <summary>The box is gone. Its paper stays on the board while it falls apart.</summary>
    internal static void Tear(SceneObject piece, SceneObject board)
    {
        piece.RemovePart(Box);
        if (piece.Find(TornPaper) is { } paper)
        {
            paper.SetParent(board);
            paper.SetActive(true);
        }

        Tween.Stop(piece);
        piece.LocalScale = Vector3.One;
    }
}
