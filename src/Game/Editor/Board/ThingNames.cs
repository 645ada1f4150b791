namespace Pelloria.Game;

/// <summary>Says in words what the id of a thing stands for: "Keys, Green".</summary>
public static class ThingNames
{
    /// <summary>
    /// Kinds of things by their first id, in the words that makers of levels know: "Colour diamonds" are ice bags. A
    /// name also holds for the ids up to the next one.
    /// </summary>
    private static readonly Dictionary<int, string> Kinds = new()
    {
        [BoardPainter.NoThing] = "Nothing",
        [LevelId.Sweets] = "Candies",
        [LevelId.ColourBomb] = "Colour bomb",
        [LevelId.Licorice] = "Licorice",
        [LevelId.Mine] = "Mine",
        [LevelId.Spider] = "Spider",
        [LevelId.LockerCake] = "Locker cake",
        [LevelId.StripeSide] = "Stripe side",
        [LevelId.StripeUp] = "Stripe up",
        [LevelId.WrapperL] = "Wrapper L",
        [LevelId.WrapperT] = "Wrapper T",
        [LevelId.ExtraTime] = "Extra time",
        [LevelId.ExtraMoves] = "Extra moves",
        [LevelId.SameColour1] = "Same colour 1",
        [LevelId.HoneyJars] = "Honey jars",
        [LevelId.WrapperPlus] = "Wrapper plus",
        [LevelId.WrapperPluses] = "Wrapper pluses",
        [LevelId.GiftBoxes] = "Gift boxes",
        [LevelId.WantedColours] = "Wanted colours",
        [LevelId.Ingredient] = "Ingredient",
        [LevelId.CookieJar] = "Fruit basket",
        [LevelId.GoodBug] = "Good bug",
        [LevelId.BadBug] = "Bad bug",
        [LevelId.GoodEgg] = "Good egg",
        [LevelId.BadEgg] = "Bad egg",
        [LevelId.WobbleToys] = "Wobble toys",
        [LevelId.PlusArrow] = "Plus arrow",
        [LevelId.PowerBreaker] = "Power breaker",
        // Makers of levels know these two by letters.
        [LevelId.ChameleonOfColour3] = "Object A3",
        [LevelId.Painter] = "Object D",
        [LevelId.Flower] = "Flower",
        [LevelId.RocketBoxes] = "Rocket boxes",
        [LevelId.PartyPack] = "Party pack",
        [LevelId.IceBags] = "Colour diamonds",
        [LevelId.CookieDoll] = "Cookie doll",
        [LevelId.WaterDrop] = "Water drop",
        [LevelId.OvenOpen] = "Oven open",
        [LevelId.OvenClosed] = "Oven closed",
        [LevelId.FruitSlicer] = "Fruit slicer",
        [LevelId.Pineapple] = "Pineapple",
        [LevelId.IceCreamMachine] = "Ice cream filler",
        [LevelId.Counters] = "Counters",
        [LevelId.Star] = "Star",
        [LevelId.CandyBags] = "Candy bags",
        [LevelId.DoubleLicorice] = "Double licorice",
        [LevelId.Butterflies] = "Butterflies",
        [LevelId.BigCounters] = "Big counters",
        [LevelId.JellyMonsters] = "Jelly monsters",
        [LevelId.PretzelJar] = "Pretzel jar",
        [LevelId.Pretzel] = "Pretzel",
        [LevelId.Mysteries] = "Mysteries",
        [LevelId.Cage] = "Cage",
        [LevelId.DoughnutBox] = "Doughnut box",
        [LevelId.Keys] = "Keys",
        [LevelId.Locks] = "Locks",
        [LevelId.PowerGenerators] = "Power generators",
        [LevelId.SameColour2] = "Same colour 2",
        [LevelId.SameColour3] = "Same colour 3",
        [LevelId.RocketSquare] = "Rocket square",
        [LevelId.RocketSquares] = "Rocket squares",
        [LevelId.ColourGenerators] = "Colour generators",
        [LevelId.HoneyBees] = "Honey bees",
        [LevelId.ShelledLicorices] = "Shelled licorices",
        [LevelId.CookieJars] = "Fruit baskets",
        [LevelId.RainbowGenerator] = "Rainbow generator",
    };

    /// <summary>The three ids that each colour has among the coloured specials.</summary>
    private static readonly string[] ColouredSpecials = ["Stripe side", "Stripe up", "Wrapper"];

    public static string Of(int id)
    {
        if (id is >= LevelId.ColouredSpecials and <= LevelId.LastColouredSpecial)
        {
            var (colour, special) = Math.DivRem(id - LevelId.ColouredSpecials, ColouredSpecials.Length);
            return WithColour(ColouredSpecials[special], colour + 1);
        }

        if (ThingForm.FindById(id) is { } form)
            return WithColour(Kinds[FirstOfKind(form.Id)], form.ColourOf(id));

        // Wanted colours place nothing, so they have no form.
        var first = FirstOfKind(id);
        return WithColour(Kinds[first], first == LevelId.WantedColours ? id - first + 1 : 0);
    }

    private static int FirstOfKind(int id) => Kinds.Keys.Where(first => first <= id).Max();

    /// <param name="colour">0 for a thing without one.</param>
    private static string WithColour(string name, int colour) =>
        colour > 0 ? $"{name}, {ColourNames.Of(colour)}" : name;
}
