using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pictures and colours of pieces. While a season runs, the sweets of one colour look different.</summary>
public partial class Board
{
    /// <summary>The colour whose sweets have themed pictures in a themed level, as a digit; "0" for none.</summary>
    public string ThemedColour { get; private set; } = "2";

    /// <summary>
    /// Gives a piece another colour, and drops the markers of its name. A spare sweet that has the new colour takes the
    /// old one for it, so that board and spares together always have equally many of each.
    /// </summary>
    /// <param name="isSpare">The piece is a spare itself: no other changes its colour.</param>
    public void ExchangeColour(SceneObject piece, int colour, bool isSpare)
    {
        if (RulesOf(piece.Kind()).Picture is not { } look)
            return;
        var picture = look(this, colour);
        var old = piece.Name[..(PieceNames.NamePrefix.Length + 1)];
        piece.Name = PieceNames.SweetName(colour);
        if (picture is not null)
        {
            Show(piece, picture);
            Specials.RecolourLook(piece, picture);
        }

        if (isSpare)
            return;

        if (piece.Find(CellMaker.Splash) != null && LevelController.Instance != null)
            CellMaker.AddSplash(piece);

        var spare = SpareSweets.All.FirstOrDefault(other => other != null && other.Name == piece.Name);
        if (spare == null)
            return;
        spare.Name = old;
        Show(spare, SweetPicture(spare.Colour()));
    }

    /// <summary>Gives a piece its usual size. Under wire it is a little smaller.</summary>
    public void ResetPieceScale(SceneObject piece) => piece.LocalScale = SizeOn(Grid.FindCellOrFirst(piece));

    internal static Vector3 SizeOn(Cell? cell) => new(cell is not null && CellCode.IsWired(cell.Code) ? 0.85f : 1);

    /// <summary>The picture of a plain sweet.</summary>
    public string SweetPicture(int colour) => PieceNames.SweetName(colour) + (IsThemedColour(colour) ? "_T" : "");

    /// <summary>Whether sweets of this colour look different because a special episode is being played.</summary>
    public bool IsThemedColour(int colour) => ThemedColour == colour.ToString(CultureInfo.InvariantCulture) && IsThemed;

    public static bool IsThemed => LevelScreen.IsSeasonLevel;

    /// <param name="ending">What follows "Candy_n" in the picture's name.</param>
    /// <param name="isThemed">The themed colour has a picture of its own.</param>
    internal static Func<Board, int, string?> Coloured(string ending, bool isThemed = false) =>
        (board, colour) =>
            PieceNames.SweetName(colour) + ending + (isThemed && board.IsThemedColour(colour) ? "_T" : "");

    private static void Show(SceneObject piece, string picture)
    {
        var sprite = piece.Get<BoardSprite>();
        if (sprite != null)
            sprite.SetSprite(picture);
    }
}
