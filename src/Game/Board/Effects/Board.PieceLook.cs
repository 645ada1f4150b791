using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pictures and colours of pieces. While a season runs, the sweets of one colour look different.</summary>
public partial class Board
{
    /// <summary>In a themed level, the sweets of this colour have pictures of their own; 0 for none.</summary>
    internal int ThemedColour { get; private set; } = 2;

    private const float ScaleUnderWire = 0.85f;

    /// <summary>
    /// Gives a piece another colour, and drops the markers of its name. A spare sweet that has the new colour takes the
    /// old one for it, so that board and spares together always have equally many of each.
    /// </summary>
    /// <param name="isSpare">The piece is a spare itself: no other changes its colour.</param>
    public void ExchangeColour(SceneObject piece, int colour, bool isSpare)
    {
        if (ThingKinds.RulesOf(piece.Kind()).Picture is not { } pictureOf)
            return;

        var formerColour = piece.Colour();
        piece.Name = PieceNames.SweetName(colour);
        if (pictureOf(this, colour) is { } picture)
        {
            SetPicture(piece, picture);
            SpecialLooks.Recolour(piece, picture);
        }

        if (isSpare)
            return;
        if (piece.Find(SweetMaker.Splash) != null && LevelController.Instance != null)
            SweetMaker.AddSplash(piece);
        RecolourOneSpare(colour, formerColour);
    }

    private void RecolourOneSpare(int from, int to)
    {
        var name = PieceNames.SweetName(from);
        var spare = SpareSweets.All.FirstOrDefault(spare => spare != null && spare.Name == name);
        if (spare == null)
            return;
        spare.Name = PieceNames.SweetName(to);
        SetPicture(spare, SweetPicture(to));
    }

    /// <summary>Gives a piece its usual size. Under wire it is a little smaller.</summary>
    public void ResetPieceScale(SceneObject piece) => piece.LocalScale = SizeOn(Grid.FindCellOrFirst(piece));

    internal static Vector3 SizeOn(Cell? cell)
    {
        var isUnderWire = cell is not null && CellCode.IsWired(cell.Code);
        return new Vector3(isUnderWire ? ScaleUnderWire : 1);
    }

    /// <summary>The picture of a plain sweet.</summary>
    public string SweetPicture(int colour) => PieceNames.SweetName(colour) + (IsThemedColour(colour) ? "_T" : "");

    /// <summary>Whether sweets of this colour look different because a special episode is being played.</summary>
    public bool IsThemedColour(int colour) => IsThemed && colour == ThemedColour;

    public static bool IsThemed => LevelScreen.IsSeasonLevel;

    /// <summary>
    /// For the table of kinds: how the picture of a kind is called in each colour, such as "Candy_3_Wrapper".
    /// </summary>
    /// <param name="ending">What follows "Candy_3" in the picture's name.</param>
    /// <param name="isThemed">The themed colour has a picture of its own.</param>
    internal static Func<Board, int, string?> Coloured(string ending, bool isThemed = false) =>
        (board, colour) =>
        {
            var picture = PieceNames.SweetName(colour) + ending;
            return isThemed && board.IsThemedColour(colour) ? picture + "_T" : picture;
        };
}
