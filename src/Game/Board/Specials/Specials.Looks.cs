using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Stripes, wrappers and rocket squares hide their own picture. What the player sees in its place is a part that hangs
/// below the object: its look.
/// </summary>
public sealed partial class Specials
{
    /// <summary>Name endings of the parts that are seen in place of an object's own picture.</summary>
    private const string UprightLook = "_V_Rocket",
        LyingLook = "_H_Rocket",
        WrapperLook = "_Bomb";

    /// <summary>Name endings of all parts that go when the special becomes something else.</summary>
    private static readonly string[] LookEndings =
    [
        UprightLook,
        LyingLook,
        WrapperLook,
        Rockets.SquareLook,
        BombBlast,
    ];

    /// <summary>Those of them that have the colour of the sweet.</summary>
    private static readonly string[] ColouredLooks = [UprightLook, LyingLook, WrapperLook];

    /// <summary>A part that stands for the object's own picture.</summary>
    private void AddLook(SceneObject piece, string template, string picture, string ending)
    {
        ShowOwnPicture(piece, false);
        var look = AddPart(piece, template, piece.Name + ending, new Vector3(0, 0, -0.001f));
        if (look == null)
            return;
        look.LocalScale = Vector3.One;
        SetPicture(look.Find("Power"), picture);
        LiftForAMoment(look);
    }

    /// <summary>Whether a stripe or a wrapper is seen on it, though its own picture is hidden.</summary>
    internal static bool HasLook(SceneObject piece) =>
        piece.Children.Any(part => Array.Exists(ColouredLooks, part.Name.EndsWith));

    /// <summary>A stripe or wrapper has got another colour: its part shows it, too.</summary>
    internal static void RecolourLook(SceneObject piece, string picture)
    {
        foreach (var look in piece.Children)
        {
            if (Array.Find(ColouredLooks, look.Name.EndsWith) is not { } ending)
                continue;
            look.Name = piece.Name + ending;
            SetPicture(look.Find("Power"), picture);
        }
    }

    /// <summary>Shows a new special above the darkness, until the blast beside it is over.</summary>
    private void LiftForAMoment(SceneObject look)
    {
        look.SetLayer(AboveDarkness, withChildren: true);
        StartRoutine(Board.ReturnToBoardLayer(look, withChildren: true));
    }
}
