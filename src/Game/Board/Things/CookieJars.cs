using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Cookie jars, also called fruit baskets.</summary>
public sealed class CookieJars : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | ClearedByTwoBombs | Post
        | HitWithoutStick | KeepsWebsOff | Endless)
    {
        Hit = AtOnce((board, hit) => board.CookieJars.case48(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.CookieJars.case48(hit.Cell, true)),
        ReactsTo = (hit, jar) => TakesAnyFruit(jar) || jar.Colour() == hit.Colour,
        Forms =
        [
            new(LevelId.FruitBaskets, "appleBasket{c}", at => at.Board.CookieJars.GenerateFruitBasket(at.Candy, at.Colour)) { HasColours = true },
            new(LevelId.FruitBasket, "appleBasket", at => at.Board.CookieJars.GenerateFruitBasket(at.Candy, 0)),
        ],
        Orders =
        [
            new(OrderId.Cookie, "cookieObjective", board => ref board.CookieJars.cookieCounter, board => ref board.CookieJars.cookieTxt)
            {
                RocketsSeek = ObjectKind.FruitBasket,
            },
        ],
    };

    public int cookieCounter;
    private TextView? cookieTxt;

    /// <param name="candyNo">0 gives cookies to matches of every colour.</param>
    private void GenerateFruitBasket(SceneObject Candy, int candyNo)
    {
        if (candyNo != 0) changeCandyColor(Candy, candyNo, false);
        var colour = Digits(candyNo);
        var look = Dress(Candy, "GamePlay/appleBasket" + (candyNo == 0 ? "" : colour), "fruitBasket", new Vector3(0, -0.25f, -1));
        if (look != null) new SceneObject("iddddd", look).Tag = colour;
        Candy.Name += ",FruitBasket";
        Candy.SetKind(ObjectKind.FruitBasket);
        LoadSoundPrefeb("CookieJarSounds");
    }

    private static bool TakesAnyFruit(SceneObject candy)
    {
        var mark = candy.Find("fruitBasket/iddddd");
        return mark != null && mark.Tag == NoColour;
    }

    /// <summary>Every hit gives one more cookie, as long as the level asks for them.</summary>
    private void case48(BlockManager b, bool fromAdjecentMatch)
    {
        var icon = IconOf(OrderId.Cookie);
        if (b._Candy == null || (icon == null && !IsOrdered(OrderId.Cookie))) return;
        AddPoints(fromAdjecentMatch ? 350 : 500, b);
        Trigger(b._Candy, "fruitBasket", "open");
        StartClip(getSound("CookieJarSounds", "JarOpen"));
        cookieCounter++;
        var cookie = icon == null ? null : Templates.Load("GamePlay/cookieSmall")?.Spawn(Object);
        if (cookie == null) return;
        cookie.Position = b._Block.Position with { Z = b._Candy.Position.Z + 0.1f };
        cookie.LocalScale = new Vector3(0.3f);
        cookie.DoScale(0.75f, 0.35f).SetEase(Ease.Linear);
        cookie.DoMoveY(cookie.Position.Y + 0.8f, 0.35f).SetEase(Ease.Linear)
            .OnComplete(() => cookie.DoScale(0.9f, 0.25f).SetEase(Ease.OutBounce).OnComplete(() => SendCookie(cookie, icon!)));
    }

    private void SendCookie(SceneObject cookie, SceneObject icon)
    {
        const float time = 0.9f;
        var delay = Board.GoalFlights.NextInLine() * 0.05f;
        cookie.SetLayer(FlightLayer, withChildren: true);
        cookie.DoScale(1.18f, 0.6f).SetDelay(delay).SetEase(Ease.Linear).OnComplete(() => cookie.DoScale(1, 0.3f).SetEase(Ease.Linear));
        cookie.DoPath(GoalFlights.BentPath(cookie, icon, 0.25f), time).SetDelay(delay).SetEase(Ease.InOutSine).OnComplete(() =>
        {
            Board.GoalFlights.objectiveHitAnim(icon);
            if (Board.GoalFlights.InLine <= 3) StartClip(getSound("CookieJarSounds", "CookieCollect"));
            Destroy(cookie);
        });
    }
}
