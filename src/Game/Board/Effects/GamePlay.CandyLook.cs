using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives objects the picture of their kind and colour, and keeps the spare candies in step with the board.</summary>
public partial class GamePlay
{
    /// <summary>The colour whose candies have themed pictures in a themed level.</summary>
    public string ThemedCandyNo = "2";

    /// <summary>
    /// Gives an object another colour and drops the markers of its name. A spare candy of that colour takes the old one,
    /// so that board and pool together keep their colours; with <paramref name="forGarbage"/> the object is a spare itself.
    /// </summary>
    public void changeCandyColor(SceneObject candy, int no, bool forGarbage)
    {
        if (RuleOf(candy.Kind()).Picture is not { } look) return;
        var picture = look(this, no);
        var old = candy.Name[..(BoardObject.CandyPrefix.Length + 1)];
        candy.Name = BoardObject.CandyName(no);
        if (picture is not null)
        {
            Show(candy, picture);
            Specials.RecolourLook(candy, picture);
        }

        if (forGarbage) return;

        if (candy.Find("CandyBasicParticle") != null && GameProcess.instance != null)
            CellMaker.AddCandyParticle(candy);

        var spare = SpareSweets.All.FirstOrDefault(other => other != null && other.Name == candy.Name);
        if (spare == null) return;
        spare.Name = old;
        Show(spare, CandyPicture(spare.Colour()));
    }

    /// <summary>Objects on wired cells are a little smaller.</summary>
    public void setCandyScale(SceneObject Candy) => Candy.LocalScale = SizeOn(Grid.GetBlockFromCandy(Candy));

    internal static Vector3 SizeOn(BlockManager? cell) => new(cell is not null && CellCode.IsWired(cell._BlockType) ? 0.85f : 1);

    /// <summary>Ends the movements that enlarge an object.</summary>
    public void resetTransforms(SceneObject g) => g.LocalScale = Vector3.One;

    /// <summary>The picture of a plain candy.</summary>
    public string CandyPicture(int colour) => BoardObject.CandyName(colour) + (IsThemedColour(colour) ? "_T" : "");

    /// <summary>Whether candies of this colour look different because a special episode is being played.</summary>
    public bool IsThemedColour(int colour) =>
        ThemedCandyNo == colour.ToString(CultureInfo.InvariantCulture) && IsSpecialEpisode;

    public static bool IsSpecialEpisode => UserProfile._SpecialModeTesting || GamePlayUI.IsMapSpecial;

    /// <param name="ending">What follows "Candy_n" in the picture's name.</param>
    /// <param name="isThemed">The themed colour has a picture of its own.</param>
    internal static Func<GamePlay, int, string?> Coloured(string ending, bool isThemed = false) => (board, colour) =>
        BoardObject.CandyName(colour) + ending + (isThemed && board.IsThemedColour(colour) ? "_T" : "");

    private static void Show(SceneObject candy, string picture)
    {
        var sprite = candy.Get<sp2dSprite>();
        if (sprite != null) sprite.SetSprite(picture);
    }
}
