using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Gives each special its picture and its parts. Their names are in Specials.Looks.cs.</summary>
public sealed partial class Specials
{
    /// <summary>
    /// A bomb with this picture takes the colour of its partner; any other one has a colour of its own too.
    /// </summary>
    internal const string ColourlessBomb = "butterflyMain";

    /// <summary>The hidden part of a colour bomb that is seen when the bomb opens.</summary>
    internal const string BombBlast = "rainbow_blast";

    /// <summary>All that are on the board, and some that have left it or become something else.</summary>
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
        var piece = made.Piece;
        if (made.IsGhost)
        {
            Board.GhostSweets.Count();
            GhostSweets.DressUp(piece, isUpright ? "goodies-stripe-v" : "goodies-stripe-h");
            ShowOwnPicture(piece, false);
            return;
        }

        piece.Name = piece.PlainName();
        var picture = piece.Name + (isUpright ? "_Stripe_Up" : "_Stripe_Side");
        if (Board.IsThemedColour(piece.Colour()))
        {
            SetPicture(piece, picture + "_T");
            ShowOwnPicture(piece, true);
            return;
        }

        SetPicture(piece, picture);
        AddLook(piece, "GamePlay/HV-Rocket", picture, isUpright ? UprightLook : LyingLook);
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
    }

    /// <summary>A square without a colour gets one of the level's.</summary>
    private void DressRocketSquare(SceneObject piece, bool firesSingleRocket)
    {
        var ownColour = piece.Colour();
        var colour = ownColour == 0 ? Chance.Pick(Board.ColourBag.Colours) : ownColour;
        ExchangeColour(piece, colour, isSpare: false);
        ShowOwnPicture(piece, false);
        ResetPieceScale(piece);

        // The templates of the looks end with the colour: Sqm_1 to Sqm_7, and SqmR_1 to SqmR_7.
        var template = firesSingleRocket ? "Prefabs/GamePlay/SqmR_" : "Prefabs/GamePlay/Sqm_";
        var look = AddPart(piece, template + Digits(colour), Rockets.SquareLook, place: null);
        if (look == null)
            return;
        look.LocalScale = Vector3.One;
        LiftForAMoment(look);
        if (firesSingleRocket)
            look.Tag = Rockets.SingleRocketTag;
    }

    /// <summary>Gives an object a picture and a name with which it matches no sweet of its colour any more.</summary>
    private static void Mark(SceneObject piece, string picture, string marker)
    {
        SetPicture(piece, picture);
        piece.Name += marker;
    }
}
