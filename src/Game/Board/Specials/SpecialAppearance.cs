using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Gives each new special its picture and its parts. The table of specials says which method is for which special
/// (<see cref="SpecialRule"/>).
/// </summary>
/// <remarks>
/// The name of a piece says with what it matches. A special that is still called "Candy_3" matches with sweets of
/// colour 3. One with something behind that, such as "Candy_3,Special", matches with no sweet.
/// </remarks>
public sealed class SpecialAppearance : BoardPart
{
    // ---- Match with sweets of their colour ----

    internal void ApplyStripeLook(NewSpecial special, bool isVertical)
    {
        var piece = special.Piece;
        if (special.IsGhost)
        {
            ApplyGhostLook(piece, isVertical ? "goodies-stripe-v" : "goodies-stripe-h");
            ShowPicture(piece, isShown: false);
            return;
        }

        piece.Name = piece.PlainName();
        var picture = piece.Name + (isVertical ? "_Stripe_Up" : "_Stripe_Side");
        SetPicture(piece, picture + EndingInSeason(piece));
        if (Board.SeasonSweets.IsThemed(piece.Colour()))
        {
            ShowPicture(piece);
            return;
        }

        // Players see a look in place of the picture, which is a part of its own.
        var look = isVertical ? SpecialLooks.VerticalStripe : SpecialLooks.HorizontalStripe;
        Board.SpecialLooks.Add(piece, "GamePlay/HV-Rocket", picture, look);
    }

    internal void ApplyWrapperLook(NewSpecial special)
    {
        if (special.IsGhost)
            RemoveGhostLook(special.Piece);

        var picture = PieceNames.SweetName(special.Piece.Colour()) + "_Wrapper";
        Board.SpecialLooks.Add(special.Piece, "GamePlay/3x3-Bomb", picture, SpecialLooks.Wrapper);
    }

    internal void ApplyWrapperPlusLook(NewSpecial special)
    {
        var piece = special.Piece;
        if (special.IsGhost)
        {
            ApplyGhostLook(piece, "goodies-stripe-p");
            return;
        }

        SetPicture(piece, piece.PlainName() + "_Wrapper_Plus" + EndingInSeason(piece));
        ShowPicture(piece);
    }

    /// <summary>In some seasons, one colour has other pictures.</summary>
    private string EndingInSeason(SceneObject piece) =>
        Board.SeasonSweets.IsThemed(piece.Colour()) ? SeasonSweets.PictureEnding : "";

    internal void ApplyExtraTimeLook(SceneObject piece)
    {
        var seconds = FormatNumber(Board.ExtraTimes.SecondsPerSweet);
        PieceNumbers.AddLabel(piece, seconds, scale: 0.75f, place: new Vector3(0, 0, -0.1f), Color.Black);
        SetPicture(piece, piece.PlainName() + "_Fish_Time");
    }

    internal void ApplyExtraMovesLook(SceneObject piece)
    {
        SetPicture(piece, piece.PlainName() + "_Fish_Moves");
        AddPart(piece, "Prefabs/GamePlay/extraMove", LabelGroundPart, new Vector3(0.25f, -0.25f, -0.01f));
        var darkBrown = new Color(23 / 255f, 11 / 255f, 1 / 255f);
        var moves = "+" + FormatNumber(Board.ExtraMoves.MovesPerSweet);
        PieceNumbers.AddLabel(piece, moves, scale: 0.6f, place: new Vector3(0, 0, -0.02f), darkBrown);
    }

    internal void ApplyPlusLook(SceneObject piece) => SetPicture(piece, "plus-power");

    internal void ApplyRocketSquareLook(SceneObject piece, bool firesSingleRocket) =>
        Board.RocketSquares.ApplyLook(piece, firesSingleRocket);

    // ---- Match with nothing ----

    internal void ApplyFreezeBlastLook(SceneObject piece)
    {
        SetPicture(piece, "freez-blast");
        piece.Name += ",FreezeBlast";
    }

    internal void ApplySpecialSweetLook(SceneObject piece)
    {
        SetPicture(piece, "SpecialCandy");
        piece.Name += ",Special";
    }

    internal void ApplyColourBombLook(NewSpecial special) => Board.ColourBombLook.Apply(special);

    // ---- Ghosts ----

    /// <summary>A ghost keeps its figure when it becomes a special. Only the picture on it is another one.</summary>
    private void ApplyGhostLook(SceneObject ghost, string picture)
    {
        Board.GhostCounts.CountOne();
        GhostFigure.ShowSpecial(ghost, picture);
    }

    /// <summary>No figure is left of a ghost that becomes a wrapper.</summary>
    private void RemoveGhostLook(SceneObject ghost)
    {
        Board.GhostCounts.CountOne();
        GhostFigure.RemoveFrom(ghost);
        ghost.Name = ghost.PlainName();
    }
}
