using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Gives pieces other colours, with the pictures that belong to them, and their usual size.</summary>
public sealed class PieceLook : BoardPart
{
    /// <summary>A piece that wire holds is a little smaller.</summary>
    internal const float ScaleUnderWire = 0.85f;

    /// <summary>
    /// Gives a piece on the board another colour. A spare sweet that has the new colour takes the old one for it, so
    /// that board and spares together have as many of each colour as before.
    /// </summary>
    /// <param name="colour">0 for any colour of the level.</param>
    public void ExchangeColour(SceneObject piece, int colour)
    {
        // Drawn for pieces without colours, too: all that chance brings later depends on how often it was asked.
        var newColour = colour == 0 ? ColourBag.PickRandomColour() : colour;
        var formerColour = piece.Colour();
        if (!HasColours(piece))
            return;

        SetPieceColour(piece, newColour);
        if (piece.Find(SweetMaker.Splash) != null && LevelController.Instance != null)
            Board.SweetMaker.AddSplash(piece);
        RecolourOneSpare(from: newColour, to: formerColour);
    }

    /// <summary>
    /// Gives a piece another colour, and leaves all others as they are: for spare sweets, and for things that become
    /// sweets. The piece is called after its colour from now on, and loses any other marks that its name had.
    /// </summary>
    public void SetPieceColour(SceneObject piece, int colour)
    {
        if (!HasColours(piece))
            return;
        piece.Name = PieceNames.SweetName(colour);

        if (PictureFor(piece, colour) is not { } picture)
            return;
        SetPicture(piece, picture);
        SpecialLooks.RecolourLooks(piece, picture);
    }

    private static bool HasColours(SceneObject piece) => ThingKinds.RulesOf(piece.Kind()).Picture is not null;

    /// <returns>Null if the piece keeps its picture in this colour.</returns>
    private string? PictureFor(SceneObject piece, int colour) =>
        ThingKinds.RulesOf(piece.Kind()).Picture?.Invoke(Board, colour);

    private void RecolourOneSpare(int from, int to)
    {
        var name = PieceNames.SweetName(from);
        var spare = Board.SpareSweets.All.FirstOrDefault(spare => spare != null && spare.Name == name);
        if (spare == null)
            return;
        spare.Name = PieceNames.SweetName(to);
        SetPicture(spare, Board.SeasonSweets.PictureOf(to));
    }

    /// <summary>
    /// For the table of kinds: how the picture of a kind is called in each colour, such as "Candy_3_Wrapper".
    /// </summary>
    /// <param name="ending">What follows "Candy_3" in the picture's name.</param>
    /// <param name="isThemed">The colour of the season has a picture of its own.</param>
    internal static Func<Board, int, string?> Coloured(string ending, bool isThemed = false) =>
        (board, colour) =>
        {
            var picture = PieceNames.SweetName(colour) + ending;
            return isThemed && board.SeasonSweets.IsThemed(colour) ? picture + SeasonSweets.PictureEnding : picture;
        };

    /// <summary>Gives a piece the size that it has on its cell.</summary>
    public void ResetScale(SceneObject piece)
    {
        var cell = Grid.FindCellOrFirst(piece);
        var isUnderWire = cell is not null && CellCode.IsWired(cell.Code);
        piece.LocalScale = new Vector3(isUnderWire ? ScaleUnderWire : 1);
    }
}
