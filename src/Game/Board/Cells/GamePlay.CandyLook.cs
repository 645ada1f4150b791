using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives objects the picture of their kind and colour, and keeps the spare candies in step with the board.</summary>
public partial class GamePlay
{
    /// <summary>The colour whose candies have themed pictures in a themed level.</summary>
    public string ThemedCandyNo = "2";

    /// <summary>What follows "Candy_n" in the picture's name, and whether the themed colour has a picture of its own.</summary>
    private static readonly Dictionary<int, (string Ending, bool Themed)> Pictures = new()
    {
        [ObjectKind.Candy] = ("", true),
        [ObjectKind.StripeUp] = ("_Stripe_Up", true),
        [ObjectKind.StripeSide] = ("_Stripe_Side", true),
        [ObjectKind.Wrapper] = ("_Wrapper", false),
        [ObjectKind.TimerBomb] = ("_Timer", false),
        [ObjectKind.ExtraTime] = ("_Fish_Time", false),
        [ObjectKind.ExtraMoves] = ("_Fish_Moves", false),
        [ObjectKind.WrapperPlus] = ("_Wrapper_Plus", true),
    };

    /// <summary>Pictures that are the same for all colours; a colour bomb keeps the one it has.</summary>
    private static readonly Dictionary<int, string?> ColourlessPictures = new()
    {
        [ObjectKind.ColourBomb] = null,
        [ObjectKind.Flower] = "flower-1",
        [ObjectKind.CookieDoll] = "flower-2",
        [ObjectKind.WaterDrop] = "water-drop",
    };

    /// <summary>
    /// Gives an object another colour and drops the markers of its name. A spare candy of that colour takes the old one,
    /// so that board and pool together keep their colours; with <paramref name="forGarbage"/> the object is a spare itself.
    /// </summary>
    public void changeCandyColor(SceneObject candy, int no, bool forGarbage)
    {
        var kind = candy.Kind();
        if (PictureOf(kind, no, out var picture) is false) return;
        var old = candy.Name[..(BoardObject.CandyPrefix.Length + 1)];
        candy.Name = BoardObject.CandyName(no);
        if (picture is not null)
        {
            Show(candy, picture);
            RecolourLook(candy, picture);
        }

        if (forGarbage) return;

        if (candy.Find("CandyBasicParticle") != null && GameProcess.instance != null)
            GameProcess.instance.AddCandyParticle(candy);

        var spare = _GarbageList.Find(other => other != null && other.Name == candy.Name);
        if (spare == null) return;
        spare.Name = old;
        Show(spare, CandyPicture(spare.Colour()));
    }

    /// <summary>Seven equal runs of spare candies, one for each colour; what is left over keeps its colour.</summary>
    public void resetGarbage()
    {
        var run = _GarbageList.Count / 7;
        for (var i = 0; i < _GarbageList.Count; i++)
        {
            var colour = run == 0 ? 1 : i / run + 1;
            if (colour > 7) return;
            if (_GarbageList[i] != null) changeCandyColor(_GarbageList[i], colour, true);
        }
    }

    /// <summary>Objects on wired cells are a little smaller.</summary>
    public void setCandyScale(SceneObject Candy)
    {
        var cell = GetBlockFromCandy(Candy);
        Candy.LocalScale = new Vector3(cell is not null && CellCode.IsWired(cell._BlockType) ? 0.85f : 1);
    }

    /// <summary>Ends the movements that enlarge an object.</summary>
    public void resetTransforms(SceneObject g) => g.LocalScale = Vector3.One;

    public float fValue(float f) => f / 255;

    /// <summary>The picture of a plain candy.</summary>
    public string CandyPicture(int colour) => BoardObject.CandyName(colour) + (IsThemedColour(colour) ? "_T" : "");

    /// <summary>Whether candies of this colour look different because a special episode is being played.</summary>
    public bool IsThemedColour(int colour) =>
        ThemedCandyNo == colour.ToString(CultureInfo.InvariantCulture) && IsSpecialEpisode;

    public static bool IsSpecialEpisode => UserProfile._SpecialModeTesting || GamePlayUI.IsMapSpecial;

    /// <returns>False for objects that have no colour to change.</returns>
    private bool PictureOf(int kind, int colour, out string? picture)
    {
        if (ColourlessPictures.TryGetValue(kind, out picture)) return true;
        if (!Pictures.TryGetValue(kind, out var look)) return false;
        picture = BoardObject.CandyName(colour) + look.Ending + (look.Themed && IsThemedColour(colour) ? "_T" : "");
        return true;
    }

    private static void Show(SceneObject candy, string picture)
    {
        var sprite = candy.Get<sp2dSprite>();
        if (sprite != null) sprite.SetSprite(picture);
    }
}
