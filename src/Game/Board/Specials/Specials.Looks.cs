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

    /// <summary>All that are on the board, and some that were.</summary>
    private List<SceneObject> colourBombs = [];

    /// <summary>At the end of a move, bombs that had a colour of their own lose it.</summary>
    internal void RefreshColourBombs()
    {
        colourBombs.RemoveAll(bomb => bomb != null && !bomb.IsKind(PieceKind.ColourBomb));
        foreach (var bomb in colourBombs)
            SetPicture(bomb, ColourlessBomb);
    }

    private void DressStripe(SpecialInMaking made, bool isUpright)
    {
        var (ending, ghostPicture, look) = isUpright
            ? ("_Stripe_Up", "goodies-stripe-v", UprightLook)
            : ("_Stripe_Side", "goodies-stripe-h", LyingLook);
        var piece = made.Piece;
        if (made.IsGhost)
        {
            Board.GhostSweets.Count();
            GhostSweets.DressUp(piece, ghostPicture);
            ShowOwnPicture(piece, false);
            return;
        }

        piece.Name = piece.PlainName();
        if (Board.IsThemedColour(piece.Colour()))
        {
            SetPicture(piece, piece.Name + ending + "_T");
            ShowOwnPicture(piece, true);
            return;
        }

        SetPicture(piece, piece.Name + ending);
        AddLook(piece, "GamePlay/HV-Rocket", piece.Name + ending, look);
    }

    private void DressWrapper(SpecialInMaking made)
    {
        if (made.IsGhost)
        {
            Board.GhostSweets.Count();
            Destroy(made.Piece.Find(PieceNames.Ghost));
            // From now on, it matches with the sweets of its colour.
            made.Piece.Name = made.Piece.PlainName();
        }

        AddLook(made.Piece, "GamePlay/3x3-Bomb", PieceNames.SweetName(made.Piece.Colour()) + "_Wrapper", WrapperLook);
    }

    private void DressColourBomb(SpecialInMaking made)
    {
        var piece = made.Piece;
        if (made.IsByPlayer)
            Settings.SetInt("RainbowMadeBySwipe", 1);
        Mark(piece, ColourlessBomb, PieceNames.BombMarker);
        colourBombs.AddOnce(piece);
        ShowOwnPicture(piece, true);
        AddPart(piece, "Prefabs/GamePlay/rainbow_blast", BombBlast, new Vector3(0, 0, -0.1f));
        piece.GetOrAdd<ColourBombSparkle>().Enabled = true;
    }

    private void DressExtraTime(SceneObject piece)
    {
        AddNumber(piece, Digits(Board.TimesAndMoves.ExtraTime), 0.75f, new Vector3(0, 0, -0.1f), Color.Black).Name =
            ShownNumber;
        SetPicture(piece, piece.Name + "_Fish_Time");
    }

    internal void DressExtraMoves(SceneObject piece, int moves)
    {
        SetPicture(piece, piece.PlainName() + "_Fish_Moves");
        AddPart(piece, "Prefabs/GamePlay/extraMove", NumberGround, new Vector3(0.25f, -0.25f, -0.01f));
        var darkBrown = new Color(23 / 255f, 11 / 255f, 1 / 255f);
        AddNumber(piece, "+" + Digits(moves), 0.6f, new Vector3(0, 0, -0.02f), darkBrown).Name = ShownNumber;
    }

    private void DressWrapperPlus(SceneObject piece)
    {
        var shape = AddNumber(piece, SpecialType.TShape, 1, default, Color.White);
        shape.Name = "shape";
        shape.Require<TextView>().Enabled = false;
        if (piece.IsKind(PieceKind.Ghost))
        {
            Board.GhostSweets.Count();
            GhostSweets.DressUp(piece, "goodies-stripe-p");
        }
        else
        {
            SetPicture(piece, piece.Name + "_Wrapper_Plus" + (Board.IsThemedColour(piece.Colour()) ? "_T" : ""));
            ShowOwnPicture(piece, true);
        }

        AddPoints(200);
    }

    /// <param name="colourId">0 draws a colour of the level.</param>
    /// <param name="byColourBomb">A colour bomb has made the square. Such a one has a look of its own, and fires a
    /// single rocket.</param>
    private void DressRocketSquare(SceneObject piece, int colourId, bool byColourBomb)
    {
        var colour = colourId == 0 ? Chance.Pick(Board.ColourBag.Colours) : colourId;
        ExchangeColour(piece, colour, isSpare: false);
        ShowOwnPicture(piece, false);
        var look = AddPart(
            piece,
            (byColourBomb ? "Prefabs/GamePlay/SqmR_" : "Prefabs/GamePlay/Sqm_") + PieceNames.SweetName(colour)[^1],
            Rockets.SquareLook,
            null
        );
        if (look != null)
        {
            look.LocalScale = Vector3.One;
            LiftForAMoment(look);
            if (byColourBomb)
                look.Tag = Rockets.SingleRocketTag;
        }

        piece.SetKind(PieceKind.RocketSquare);
        ResetPieceScale(piece);
        AddPoints(250);
    }

    // ---- Shared ----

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
