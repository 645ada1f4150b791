using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the sweets of a level: one for each cell, and spare ones that come in later. On the board, each has two hidden
/// parts: a badge, which only doughnuts use, and the splash that is seen when the sweet is cleared.
/// </summary>
public sealed class SweetMaker : BoardPart
{
    /// <summary>The name of the part that splashes.</summary>
    internal const string Splash = "CandyBasicParticle";

    private const string ThemedSplash = "Prefabs/GamePlay/theme_basic_candy";

    /// <summary>Where spare sweets wait, beside the board.</summary>
    public static readonly Vector3 SparePosition = new(-3.8f, -5.4f, 0);

    private static readonly Vector3 SizeUnderWire = new(PieceLook.ScaleUnderWire, PieceLook.ScaleUnderWire, 1);

    internal SceneObject MakeOnBoard(int colour, Vector3 place, bool isWired)
    {
        var sweet = MakeSweet(colour, LevelController.Instance!.PieceRoot);
        sweet.LocalPosition = place;
        sweet.LocalScale = isWired ? SizeUnderWire : Vector3.One;
        AddHiddenParts(sweet);
        return sweet;
    }

    /// <summary>Makes a sweet that waits until one enters the board.</summary>
    public void AddSpare(int colour) => Board.SpareSweets.Add(MakeSpare(colour));

    public SceneObject MakeSpare(int colour)
    {
        var sweet = MakeSweet(colour, LevelController.Instance!.SpareRoot, isHidden: true);
        sweet.LocalScale = Vector3.One;
        sweet.Position = SparePosition;
        return sweet;
    }

    private SceneObject MakeSweet(int colour, SceneObject? parent, bool isHidden = false)
    {
        var name = PieceNames.SweetName(colour);
        // Templates of sweets are called like their pictures.
        var made = Templates.Load("Prefabs/GamePlay/" + Board.SeasonSweets.PictureOf(colour));
        // Null leaves it as the template has it.
        bool? isActive = isHidden ? false : null;
        // A board without sweets would be no board, so a missing template gives a bare one.
        var piece = made is null ? new SceneObject(name, parent) : made.Spawn(parent, active: isActive);
        piece.Name = name;
        piece.SetKind(PieceKind.Sweet);
        return piece;
    }

    /// <summary>Gives a piece its hidden badge and its splash, where it does not have them yet.</summary>
    public void AddHiddenParts(SceneObject piece)
    {
        SweetBadge.AddHidden(piece);
        AddSplash(piece);
    }

    /// <summary>Gives a sweet the splash of its present colour.</summary>
    public void AddSplash(SceneObject piece)
    {
        var path = HasThemedSplash(piece.Colour())
            ? ThemedSplash
            : "Prefabs/GamePlay/ice basic-new-" + piece.Colour().ToString(CultureInfo.InvariantCulture);
        var old = piece.Find(Splash);
        // The tag of a splash says from which template it was made.
        if (old != null && old.Tag == path)
            return;
        Destroy(old);

        var splash = Templates.Load(path)?.Spawn(piece, active: false);
        if (splash == null)
            return;
        splash.Name = Splash;
        splash.Tag = path;
        splash.LocalScale = Vector3.One;
        splash.LocalPosition = new Vector3(0, 0, -0.5f);
    }

    /// <summary>Only these two seasons have a splash of their own.</summary>
    private bool HasThemedSplash(int colour) =>
        Board.SeasonSweets.IsThemed(colour)
        && (Seasons.Current.Contains("Halloween") || Seasons.Current.Contains("Valentine"));
}
