namespace Pelloria.Game;

/// <summary>
/// Says in words what an id of the palettes stands for: "Stone, 2 hits, 1 jelly" for a cell, "Keys, Green" for a thing.
/// </summary>
public static class EditorWords
{
    /// <summary>
    /// Kinds of cells by their first code, in ascending order: a name holds for all codes up to the next line.
    /// </summary>
    private static readonly (int First, string Name)[] Cells =
    [
        (CellCode.Hole, "Gap: sweets fall through"),
        (CellCode.HoleWithoutFrame, "Wall: nothing falls through"),
        (CellCode.ChocolateFactory, "Chocolate factory"),
        (CellCode.FirstStone, "Stone"),
        (CellCode.FirstLayerStack, "Layers"),
        (CellCode.FirstSpreadJam, "Spread jam"),
        (CellCode.Snow, "Snow"),
        (CellCode.FirstVacantStone, "Vacant stone"),
        (CellCode.FirstVacantLayerStack, "Layers"),
        (CellCode.FirstVacantSpreadJam, "Vacant spread jam"),
        (CellCode.FirstWired, "Wired"),
        (CellCode.StrongJelly, "Strong jelly"),
        (CellCode.Jelly, "Jelly"),
        (CellCode.VacantStrongJelly, "Vacant strong jelly"),
        (CellCode.VacantJelly, "Vacant jelly"),
        (CellCode.Plain, "Plain"),
        (CellCode.VacantPlain, "Vacant plain"),
        (CellCode.TrayOrWeb, "Tray"),
        (CellCode.DoubleWeb, "Double web"),
        (CellCode.FirstCloud, "Cloud"),
        (CellCode.FirstThreeLayer, "Three layer"),
        (CellCode.FirstVacantThreeLayer, "Vacant three layer"),
        (CellCode.StarExit, "Star exit"),
        (GameEditor.TeleportCode, "Teleport: two ends are a pair"),
        (CellCode.FrozenFruit, "Frozen fruit"),
    ];

    /// <summary>
    /// Kinds of things by their first id, in the words that makers of levels know. The ids ascend: a name holds for all
    /// up to the next line.
    /// </summary>
    private static readonly (int First, string Name)[] Things =
    [
        (0, "Nothing"),
        (LevelId.Sweets, "Candies"),
        (LevelId.ColourBomb, "Colour bomb"),
        (LevelId.Licorice, "Licorice"),
        (LevelId.Mine, "Mine"),
        (LevelId.Spider, "Spider"),
        (LevelId.LockerCake, "Locker cake"),
        (LevelId.StripeSide, "Stripe side"),
        (LevelId.StripeUp, "Stripe up"),
        (LevelId.WrapperL, "Wrapper L"),
        (LevelId.WrapperT, "Wrapper T"),
        (LevelId.ExtraTime, "Extra time"),
        (LevelId.ExtraMoves, "Extra moves"),
        (LevelId.SameColour1, "Same colour 1"),
        (LevelId.HoneyJars, "Honey jars"),
        (LevelId.WrapperPlus, "Wrapper plus"),
        (LevelId.WrapperPluses, "Wrapper pluses"),
        (LevelId.GiftBoxes, "Gift boxes"),
        (LevelId.WantedColours, "Wanted colours"),
        (LevelId.Ingredient, "Ingredient"),
        (LevelId.CookieJar, "Fruit basket"),
        (LevelId.GoodBug, "Good bug"),
        (LevelId.BadBug, "Bad bug"),
        (LevelId.GoodEgg, "Good egg"),
        (LevelId.BadEgg, "Bad egg"),
        (LevelId.WobbleToys, "Wobble toys"),
        (LevelId.PlusArrow, "Plus arrow"),
        (LevelId.PowerBreaker, "Power breaker"),
        (LevelId.ObjectA3, "Object A3"),
        (LevelId.Painter, "Object D"),
        (LevelId.Flower, "Flower"),
        (LevelId.RocketBoxes, "Rocket boxes"),
        (LevelId.PartyPack, "Party pack"),
        (LevelId.IceBags, "Colour diamonds"),
        (LevelId.CookieDoll, "Cookie doll"),
        (LevelId.WaterDrop, "Water drop"),
        (LevelId.OvenOpen, "Oven open"),
        (LevelId.OvenClosed, "Oven closed"),
        (LevelId.FruitSlicer, "Fruit slicer"),
        (LevelId.Pineapple, "Pineapple"),
        (LevelId.IceCreamMachine, "Ice cream filler"),
        (LevelId.Counters, "Counters"),
        (LevelId.Star, "Star"),
        (LevelId.CandyBags, "Candy bags"),
        (LevelId.DoubleLicorice, "Double licorice"),
        (LevelId.Butterflies, "Butterflies"),
        (LevelId.BigCounters, "Big counters"),
        (LevelId.JellyMonsters, "Jelly monsters"),
        (LevelId.PretzelJar, "Pretzel jar"),
        (LevelId.Pretzel, "Pretzel"),
        (LevelId.Mysteries, "Mysteries"),
        (LevelId.Cage, "Cage"),
        (LevelId.DoughnutBox, "Doughnut box"),
        (LevelId.Keys, "Keys"),
        (LevelId.Locks, "Locks"),
        (LevelId.PowerGenerators, "Power generators"),
        (LevelId.SameColour2, "Same colour 2"),
        (LevelId.SameColour3, "Same colour 3"),
        (LevelId.RocketSquare, "Rocket square"),
        (LevelId.RocketSquares, "Rocket squares"),
        (LevelId.ColourGenerators, "Colour generators"),
        (LevelId.HoneyBees, "Honey bees"),
        (LevelId.ShelledLicorices, "Shelled licorices"),
        (LevelId.CookieJars, "Fruit baskets"),
        (LevelId.RainbowGenerator, "Rainbow generator"),
    ];

    /// <summary>The three ids that each colour has among the coloured specials.</summary>
    private static readonly string[] ColouredSpecials = ["Stripe side", "Stripe up", "Wrapper"];

    public static string OfCell(int code)
    {
        var (first, name) = KindOf(Cells, code);
        if (CellCode.IsCloud(code))
            return $"{name} {code - first + 1}";
        if (CellCode.IsLayerStack(code))
        {
            // Codes from FirstLayerStack on have one to three layers, those from FirstVacantLayerStack on four to six.
            var layersOfFirst = first == CellCode.FirstLayerStack ? 1 : 4;
            return $"{name}: {layersOfFirst + code - first}";
        }

        var look = CellLook.Of(code);
        if (look.Hits > 0)
            name += $", {look.Hits} {(look.Hits == 1 ? "hit" : "hits")}";
        // Cells that are nothing but jelly say it in their name.
        var coversJelly = look.Cover is not null || CellCode.IsSpreadJam(code);
        return coversJelly && look.JellyCount > 0 ? $"{name}, {look.JellyCount} jelly" : name;
    }

    public static string OfThing(int id)
    {
        if (id is >= LevelId.ColouredSpecials and <= LevelId.LastColouredSpecial)
        {
            var (colour, special) = Math.DivRem(id - LevelId.ColouredSpecials, ColouredSpecials.Length);
            return WithColour(ColouredSpecials[special], colour + 1);
        }

        if (ThingForm.Of(id) is { } form)
            return WithColour(KindOf(Things, form.Id).Name, form.ColourOf(id));
        // Wanted colours place nothing, so they have no form.
        var (first, name) = KindOf(Things, id);
        return WithColour(name, first == LevelId.WantedColours ? id - first + 1 : 0);
    }

    private static (int First, string Name) KindOf((int First, string Name)[] kinds, int id) =>
        kinds.Last(kind => kind.First <= id);

    /// <param name="colour">0 for a thing without one.</param>
    private static string WithColour(string name, int colour) =>
        colour > 0 ? $"{name}, {GameEditor.SweetNames[colour]}" : name;
}
