namespace Pelloria.Game;

/// <summary>
/// The numbers by which levels name what enters from the top during play. A name with "Several" brings the same thing
/// as the one without: <see cref="Wrapper"/> once in a move, <see cref="SeveralWrappers"/> several times. The next free
/// number is 159.
/// </summary>
public static class FromTopId
{
    // ---- Things with one id ----

    public const int ColourBomb = 0;
    public const int Licorice = 1;

    /// <summary>The sweets stay sweets, as many in a row as the level says.</summary>
    public const int Nothing = 2;

    public const int Rock = 3;
    public const int Frog = 4;
    public const int StripeSide = 5;
    public const int StripeUp = 6;
    public const int Wrapper = 7;
    public const int SeveralDoubleLicorices = 8;
    public const int ExtraMoves = 10;
    public const int SeveralColourBombs = 11;
    public const int Cage = 26;
    public const int SeveralStripesSide = 34;
    public const int SeveralStripesUp = 35;
    public const int SeveralWrappers = 36;
    public const int SeveralWrapperPluses = 37;
    public const int ClosedOven = 38;
    public const int OpenOven = 39;
    public const int Flower = 44;
    public const int PartyPack = 52;
    public const int CookieDoll = 53;
    public const int WaterDrop = 61;
    public const int DoubleLicorice = 78;
    public const int PretzelJar = 94;
    public const int Pretzel = 95;
    public const int DoughnutBox = 97;
    public const int Ingredient = 98;
    public const int WrapperPlus = 99;
    public const int Pineapple = 107;
    public const int RocketSquare = 122;
    public const int GoodEgg = 158;

    // ---- The same, but they enter once a single move has brought enough matches ----

    public const int WaterDropByMatches = 62;
    public const int LicoriceByMatches = 63;
    public const int DoubleLicoriceByMatches = 79;
    public const int PretzelByMatches = 96;

    // ---- Things in seven colours. Each name is the id of colour 1: honey jars have 12 to 18 ----

    public const int HoneyJars = 12;
    public const int Mysteries = 19;
    public const int SeveralIceCreamCups = 27;
    public const int IceCreamCupOfColour = 45;
    public const int IceBags = 54;
    public const int LastIceBag = IceBags + ColourBag.ColourCount - 1;
    public const int Counters = 64;
    public const int CandyBags = 71;
    public const int LastCandyBag = CandyBags + ColourBag.ColourCount - 1;
    public const int Sweets = 80;
    public const int BigCounters = 87;
    public const int GiftBoxes = 100;
    public const int Keys = 108;
    public const int PowerGenerators = 115;
    public const int StripesSideOfColour = 123;
    public const int StripesUpOfColour = 130;
    public const int WrappersOfColour = 137;
    public const int RocketSquaresOfColour = 144;
    public const int ShelledLicorices = 151;
}
