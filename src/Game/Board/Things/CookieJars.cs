using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Cookie jars never move and never run out. In levels that ask for cookies, each match of their colour beside them
/// sends one to its goal, even if there are enough. Jars without a colour answer to every match.
/// </summary>
public sealed class CookieJars : BoardThing
{
    private CookieFlight CookieFlight => field ??= Create<CookieFlight>();

    /// <summary>
    /// The jar's figure, and the mark in it of a jar that takes any colour. Templates call the jars baskets of fruit.
    /// </summary>
    private const string FigureName = "fruitBasket",
        AnyColour = "anyColour";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsByMatch = 350,
        PointsByBlast = 500;

    private readonly OrderTally collectedCookies = new();

    /// <param name="colour">0 for a jar that takes any colour.</param>
    private void Make(SceneObject piece, int colour)
    {
        if (colour != 0)
            Recolour(piece, colour);
        var look = ReplacePicture(
            piece,
            "GamePlay/appleBasket" + (colour == 0 ? "" : FormatNumber(colour)),
            FigureName,
            new Vector3(0, -0.25f, -1)
        );
        if (look != null && colour == 0)
            new SceneObject(AnyColour, look);
        piece.PreventSweetMatches("FruitBasket");
        piece.SetKind(PieceKind.CookieJar);
        LoadSoundSet("CookieJarSounds");
    }

    private static bool TakesAnyColour(SceneObject jar) => HasChild(jar, $"{FigureName}/{AnyColour}");

    private void Hit(Cell cell, bool fromMatch)
    {
        // A finished order still has its icon, and an open one may have none: there is not always room for all.
        var icon = IconOf(OrderId.Cookie);
        var isAskedFor = icon != null || IsOrdered(OrderId.Cookie);
        if (cell.Piece == null || !isAskedFor)
            return;
        AddPoints(fromMatch ? PointsByMatch : PointsByBlast);
        TriggerAnimation(cell.Piece, FigureName, "open");
        PlaySound(GetSound("CookieJarSounds", "JarOpen"));
        // help_cookie_jar says "one cookie".
        collectedCookies.Count++;
        if (icon != null)
            CookieFlight.Send(cell.Tile.Position with { Z = cell.Piece.Position.Z + 0.1f }, icon);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits = ClearedByBlasts | ClearedByTwoBombs | Post | HitWithoutStick | BlocksWebs | Endless;

    internal static ThingRules Rules => new(Traits)
    {
        Hit = AtOnce((board, hit) => board.CookieJars.Hit(hit.Cell, fromMatch: false)),
        Reaction = AtOnce((board, hit) => board.CookieJars.Hit(hit.Cell, fromMatch: true)),
        ReactsTo = (hit, jar) => TakesAnyColour(jar) || jar.Colour() == hit.Colour,
        Forms =
        [
            new(LevelId.CookieJars, "appleBasket{c}", at => at.Board.CookieJars.Make(at.Piece, at.Colour))
            {
                HasColours = true,
            },
            new(LevelId.CookieJar, "appleBasket", at => at.Board.CookieJars.Make(at.Piece, colour: 0)),
        ],
        Orders =
        [
            new(OrderId.Cookie, "cookieObjective", board => board.CookieJars.collectedCookies)
            {
                RocketTargetKind = PieceKind.CookieJar,
            },
        ],
    };
}
