using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Gives each new special its picture and its parts. The table of specials says which method is for which special
/// (<see cref="SpecialRule"/>).
/// </summary>
public sealed class SpecialDressing : PartOfBoard
{
    /// <summary>All that were made. Those that became something else leave the list when the move ends.</summary>
    private List<SceneObject> colourBombs = [];

    /// <summary>At the end of a move, bombs that had a colour of their own lose it.</summary>
    internal void RefreshColourBombs()
    {
        colourBombs.RemoveAll(bomb => bomb == null || !bomb.IsKind(PieceKind.ColourBomb));
        foreach (var bomb in colourBombs)
            SetPicture(bomb, SpecialLooks.ColourlessBomb);
    }

    internal void DressStripe(SpecialInMaking made, bool isUpright)
    {
        var piece = made.Piece;
        if (made.IsGhost)
        {
            DressGhost(piece, isUpright ? "goodies-stripe-v" : "goodies-stripe-h");
            ShowPicture(piece, isShown: false);
            return;
        }

        // Such as "Candy_3_Stripe_Up".
        piece.Name = piece.PlainName();
        var picture = piece.Name + (isUpright ? "_Stripe_Up" : "_Stripe_Side");
        SetPicture(piece, picture + EndingInSeason(piece));
        if (Board.SeasonSweets.IsThemed(piece.Colour()))
        {
            ShowPicture(piece);
            return;
        }

        // Players see a look in place of the picture, which is a part of its own.
        var look = isUpright ? SpecialLooks.Upright : SpecialLooks.Lying;
        Board.SpecialLooks.Add(piece, "GamePlay/HV-Rocket", picture, look);
    }

    /// <summary>In some seasons, one colour has other pictures.</summary>
    private string EndingInSeason(SceneObject piece) =>
        Board.SeasonSweets.IsThemed(piece.Colour()) ? SeasonSweets.PictureEnding : "";

    internal void DressWrapper(SpecialInMaking made)
    {
        if (made.IsGhost)
            UndressGhost(made.Piece);

        var picture = PieceNames.SweetName(made.Piece.Colour()) + "_Wrapper";
        Board.SpecialLooks.Add(made.Piece, "GamePlay/3x3-Bomb", picture, SpecialLooks.Wrapper);
    }

    internal void DressColourBomb(SpecialInMaking made)
    {
        var piece = made.Piece;
        if (made.IsByPlayer)
            BombSettings.NoteMade();
        Mark(piece, SpecialLooks.ColourlessBomb, PieceNames.BombMarker);
        colourBombs.AddOnce(piece);
        ShowPicture(piece);
        AddPart(piece, "Prefabs/GamePlay/rainbow_blast", SpecialLooks.BombBlast, new Vector3(0, 0, -0.1f));
        piece.GetOrAdd<ColourBombSparkle>().Enabled = true;
    }

    internal void DressExtraTime(SceneObject piece)
    {
        var seconds = Digits(Board.ExtraTimes.SecondsPerSweet);
        PieceNumbers.AddLabel(piece, seconds, scale: 0.75f, place: new Vector3(0, 0, -0.1f), Color.Black);
        SetPicture(piece, piece.Name + "_Fish_Time");
    }

    internal void DressExtraMoves(SceneObject piece)
    {
        SetPicture(piece, piece.PlainName() + "_Fish_Moves");
        AddPart(piece, "Prefabs/GamePlay/extraMove", NumberGround, new Vector3(0.25f, -0.25f, -0.01f));
        var darkBrown = new Color(23 / 255f, 11 / 255f, 1 / 255f);
        var moves = "+" + Digits(Board.ExtraMoves.MovesPerSweet);
        PieceNumbers.AddLabel(piece, moves, scale: 0.6f, place: new Vector3(0, 0, -0.02f), darkBrown);
    }

    internal void DressWrapperPlus(SceneObject piece)
    {
        if (piece.IsKind(PieceKind.Ghost))
        {
            DressGhost(piece, "goodies-stripe-p");
            return;
        }

        SetPicture(piece, piece.Name + "_Wrapper_Plus" + EndingInSeason(piece));
        ShowPicture(piece);
    }

    // ---- Ghosts ----

    /// <summary>A ghost keeps its figure when it becomes a special. Only the picture on it is another one.</summary>
    private void DressGhost(SceneObject ghost, string picture)
    {
        Board.GhostCounts.CountOne();
        GhostFigure.ShowSpecial(ghost, picture);
    }

    /// <summary>
    /// No figure is left of a ghost that becomes a wrapper. It matches with the sweets of its colour.
    /// </summary>
    private void UndressGhost(SceneObject ghost)
    {
        Board.GhostCounts.CountOne();
        GhostFigure.RemoveFrom(ghost);
        ghost.Name = ghost.PlainName();
    }

    // ---- Others ----

    internal void DressPlus(SceneObject piece) => SetPicture(piece, "plus-power");

    internal void DressFreezeBlast(SceneObject piece) => Mark(piece, "freez-blast", ",FreezeBlast");

    internal void DressSpecialSweet(SceneObject piece) => Mark(piece, "SpecialCandy", ",Special");

    internal void DressRocketSquare(SceneObject piece, bool firesSingleRocket) =>
        Board.RocketSquares.Dress(piece, firesSingleRocket);

    /// <summary>Gives an object a picture and a name with which it matches no sweet of its colour any more.</summary>
    private static void Mark(SceneObject piece, string picture, string marker)
    {
        SetPicture(piece, picture);
        piece.Name += marker;
    }
}
