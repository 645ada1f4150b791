using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Stripes, wrappers and rocket squares hide their own picture, except stripes in the colour of a season. What the
/// player sees in its place is a part that hangs below the object: its look.
/// </summary>
public sealed class SpecialLooks : BoardPart
{
    /// <summary>
    /// The usual picture of a colour bomb. One with any other picture has taken the colour of a sweet.
    /// </summary>
    internal const string ColourlessBomb = "butterflyMain";

    /// <summary>The hidden part of a colour bomb that is seen when the bomb opens.</summary>
    internal const string BombBlast = "rainbow_blast";

    /// <summary>Name endings of the looks, which begin with the name of the sweet.</summary>
    internal const string VerticalStripe = "_V_Rocket",
        HorizontalStripe = "_H_Rocket",
        Wrapper = "_Bomb";

    private static readonly string[] ColouredLooks = [VerticalStripe, HorizontalStripe, Wrapper];

    /// <summary>Name endings of all parts that go when the special becomes something else.</summary>
    private static readonly string[] PartsOfSpecials = [.. ColouredLooks, RocketSquares.FigureName, BombBlast];

    /// <summary>Hides the object's own picture behind a look.</summary>
    internal void Add(SceneObject piece, string template, string picture, string ending)
    {
        ShowPicture(piece, isShown: false);
        var look = AddPart(piece, template, piece.Name + ending, new Vector3(0, 0, -0.001f));
        if (look == null)
            return;
        look.LocalScale = Vector3.One;
        SetPicture(look.Find("Power"), picture);
        Board.LiftedSpecials.LiftForAMoment(look);
    }

    /// <summary>Whether a stripe or a wrapper is seen on it, though its own picture is hidden.</summary>
    internal static bool HasColouredLook(SceneObject piece) =>
        piece.Children.Any(part => Array.Exists(ColouredLooks, part.Name.EndsWith));

    /// <summary>A stripe or wrapper has got another colour and name: its look gets them, too.</summary>
    internal static void RecolourLooks(SceneObject piece, string picture)
    {
        foreach (var look in piece.Children)
        {
            if (Array.Find(ColouredLooks, look.Name.EndsWith) is not { } ending)
                continue;
            look.Name = piece.Name + ending;
            SetPicture(look.Find("Power"), picture);
        }
    }

    /// <summary>Removes the parts that stood for what the object was: a number, or a look.</summary>
    internal void RemoveOldParts(SceneObject piece)
    {
        Board.TimerBombs.RemoveFuse(piece);
        var hasNumber = piece.Kind() is PieceKind.TimerBomb or PieceKind.ExtraTime or PieceKind.ExtraMoves;
        string[] partsOfNumber = hasNumber ? [LabelPart, LabelGroundPart] : [];
        foreach (var part in piece.Children)
            if (partsOfNumber.Contains(part.Name) || PartsOfSpecials.Any(part.Name.EndsWith))
                Destroy(part);
    }
}
