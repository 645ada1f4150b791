using System.Globalization;

namespace Pelloria.Game;

/// <summary>How cells and things look in the editor: the game's own pictures, from back to front.</summary>
public static class EditorPictures
{
    /// <summary>Most pictures that lie over each other.</summary>
    public const int Most = 5;

    private const string Ground = "bgBox1", Rim = "editor-rim";

    private const float Faint = 0.5f;

    private static readonly Family[] Things =
    [
        new(LevelId.Candies, 7, "Candy_{c}"), new(LevelId.ColourBomb, 1, "butterflyMain"), new(LevelId.Licorice, 1, "Licorice"), new(LevelId.Mine, 1, "mine"),
        new(LevelId.Spider, 1, "spider-body"), new(LevelId.LockerCake, 1, "lockerCake"), new(LevelId.StripeSide, 1, "Candy_6_Stripe_Side"), new(LevelId.StripeUp, 1, "Candy_6_Stripe_Up"),
        new(LevelId.WrapperL, 1, "Candy_6_Wrapper"), new(LevelId.WrapperT, 1, "Candy_5_Wrapper"), new(LevelId.ExtraTime, 1, "Candy_6_Fish_Time"), new(LevelId.ExtraMoves, 1, "Candy_6_Fish_Moves"),
        new(LevelId.SameColour1, 1, "balloon_1"), new(20, 1, "balloon_4"), new(LevelId.HoneyJars, 7, "Candy_{c}_Blast"), new(LevelId.WrapperPlus, 1, "Candy_6_Wrapper_Plus"),
        new(LevelId.WrapperPluses, 7, "Candy_{c}_Wrapper_Plus"), new(LevelId.GiftBoxes, 7, "giftPacking{c}"), new(43, 6, "balloon_{c}", 2), new(LevelId.Ingredient, 1, "Glass_02"),
        new(LevelId.FruitBasket, 1, "appleBasket"), new(LevelId.GoodBug, 1, "bugPositive"), new(LevelId.BadBug, 1, "devil-body"), new(LevelId.GoodEgg, 1, "positive-egg"), new(LevelId.BadEgg, 1, "negative-egg"),
        new(LevelId.WobbleToys, 7, "Candy_{c}_ObjB"), new(LevelId.PlusArrow, 1, "PlusArrowBlock1"), new(LevelId.PowerBreaker, 1, "layer0"), new(LevelId.ObjectA3, 5, "Candy_{c}_ObjA", 3),
        new(LevelId.ObjectD, 1, "objectD"), new(LevelId.Flower, 1, "flower-1"), new(LevelId.RocketBoxes, 7, "RocketFromBox{c}"), new(LevelId.PartyPack, 1, "party-pack"),
        new(LevelId.ColourDiamonds, 7, "Candy_{c}_Diamond"), new(LevelId.CookieDoll, 1, "special-object"), new(LevelId.WaterDrop, 1, "water-drop"), new(LevelId.OvenOpen, 1, "EMOpenClose-open"),
        new(LevelId.OvenClosed, 1, "EMOpenClose"), new(LevelId.FruitSlicer, 1, "jar-2"), new(LevelId.Pineapple, 1, "pineApple"), new(113, 2, "Candy_{c}"), new(LevelId.IceCreamFiller, 1, "machine-body"),
        new(LevelId.Counters, 7, "counter_{c}"), new(LevelId.Star, 1, "starObj"), new(LevelId.CandyBags, 7, "candyBag{c}"), new(LevelId.DoubleLicorice, 1, "Licorice2"),
        new(LevelId.Butterflies, 7, "Butterfly{c}"), new(LevelId.BigCounters, 7, "counterBig_{c}"), new(LevelId.JellyMonsters, 7, "monster-body{c}"), new(LevelId.PretzelJar, 1, "pretzelJar"),
        new(LevelId.Pretzel, 1, "pretzel"), new(LevelId.Mysteries, 7, "mysteryObj{c}"), new(LevelId.Cage, 1, "openClose"), new(LevelId.DoughnutBox, 1, "double-counter"), new(LevelId.Keys, 7, "Candy_{c}_key"),
        new(LevelId.Locks, 7, "lockObj{c}"), new(LevelId.PowerGenerators, 7, "PowerGenerator"), new(LevelId.SameColour2, 1, "balloon_2"), new(LevelId.SameColour3, 1, "balloon_3"),
        new(LevelId.RocketSquare, 1, "Candy_6_SqM"), new(LevelId.RocketSquares, 7, "Candy_{c}_SqM"), new(LevelId.ColourGenerators, 7, "ColorGun_{c}"), new(LevelId.HoneyBees, 7, "HoneyBee-{c}"),
        new(LevelId.ShelledLicorices, 7, "ColorShell-{c}"), new(LevelId.FruitBaskets, 7, "appleBasket{c}"), new(LevelId.RainbowGenerator, 1, "RainbowGen_0"),
    ];

    /// <summary>The three forms of coloured specials, in the order of their ids.</summary>
    private static readonly string[] Specials = ["Stripe_Side", "Stripe_Up", "Wrapper"];

    private static readonly string[] Layers = ["oneLayer", "twoLayer", "threeLayer", "fourLayer", "fiveLayer", "sixLayer"];

    /// <summary>Ids that can be put on a cell, nothing first.</summary>
    public static IEnumerable<int> ThingIds => Things.SelectMany(row => Enumerable.Range(row.First, row.Count))
        .Concat(Enumerable.Range(LevelId.ColouredSpecials, LevelId.LastColouredSpecial - LevelId.ColouredSpecials + 1)).Order().Prepend(0);

    /// <summary>Codes that a cell can have, and that of teleports.</summary>
    public static IEnumerable<int> CellCodes => CellCode.All(CellCode.CanBeWritten).Append(GameEditor.TeleportCode).Order();

    public static string[] OfThing(int id)
    {
        if (id is >= LevelId.ColouredSpecials and <= LevelId.LastColouredSpecial)
        {
            var (colour, form) = Math.DivRem(id - LevelId.ColouredSpecials, Specials.Length);
            return [$"Candy_{colour + 1}_{Specials[form]}"];
        }

        foreach (var row in Things)
            if (id >= row.First && id < row.First + row.Count) return [row.Picture.Replace("{c}", (id - row.First + row.Colour).ToString(CultureInfo.InvariantCulture))];
        return [];
    }

    public static string[] OfCell(int code)
    {
        if (code is CellCode.Hole or CellCode.HoleWithoutFrame) return [];
        var look = CellLook.Of(code);
        return [.. new[] { Ground, look.Jelly, look.Cover ?? Special(code) }.OfType<string>()];
    }

    /// <summary>With what tells alike cells apart: dots count the jelly, and what starts without a sweet is faint and has a rim.</summary>
    public static EditorPicture[] LookOfCell(int code)
    {
        if (code == CellCode.HoleWithoutFrame) return [new("editor-wall")];
        if (code == CellCode.VacantPlain) return [new(Rim)];
        var (isFaint, jelly) = (StartsEmpty(code), CellLook.Of(code).JellyCount);
        List<EditorPicture> pictures = [.. OfCell(code).Select(name => new EditorPicture(name, isFaint ? Faint : 1))];
        if (jelly > 0) pictures.Add(new($"editor-jelly-{jelly}"));
        if (isFaint) pictures.Add(new(Rim));
        return [.. pictures];
    }

    /// <summary>Cells that have a twin with a sweet.</summary>
    private static bool StartsEmpty(int code) => !CellLook.HasCandy(code) && (CellCode.IsStone(code) || CellCode.IsSpreadJam(code) || CellCode.IsVacant(code));

    public static EditorPicture[] LookOfThing(int id) => [.. OfThing(id).Select(name => new EditorPicture(name))];

    private static string? Special(int code) => code switch
    {
        >= CellCode.FirstSixLayer and <= CellCode.LastSixLayer => Layers[code - CellCode.FirstSixLayer],
        >= CellCode.FirstVacantSixLayer and <= CellCode.LastVacantSixLayer => Layers[code - CellCode.FirstVacantSixLayer + 3],
        >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam or >= CellCode.FirstVacantSpreadJam and <= CellCode.LastVacantSpreadJam => "spread-object",
        >= CellCode.FirstCloud and <= CellCode.LastCloud => $"cloud{code - CellCode.FirstCloud + 1}",
        CellCode.StarExit => "plate",
        CellCode.FrozenFruit => "FrozenFruit1",
        GameEditor.TeleportCode => "Teleport",
        _ => null,
    };

    /// <summary>What stands on a cell: first id, number of ids, and the picture; {c} is the colour.</summary>
    private readonly record struct Family(int First, int Count, string Picture, int Colour = 1);
}

/// <summary>A picture on a cell of the editor, and in the palettes.</summary>
public readonly record struct EditorPicture(string Name, float Alpha = 1);
