namespace Pelloria.Game;

/// <summary>
/// The numbers by which levels name what lies on a cell when the level begins. The next free number is 224.
/// </summary>
public static class LevelId
{
    // ---- Things with one id ----

    public const int ColourBomb = 8;
    public const int Licorice = 9;
    public const int Mine = 10;
    public const int Spider = 11;
    public const int LockerCake = 12;
    public const int StripeSide = 13;
    public const int StripeUp = 14;

    /// <summary>
    /// This and the next bring the same special. The editor offers both, for matches of an L and a T.
    /// </summary>
    public const int WrapperL = 15;

    public const int WrapperT = 16;
    public const int ExtraTime = 17;
    public const int ExtraMoves = 18;
    public const int WrapperPlus = 28;
    public const int Ingredient = 49;
    public const int CookieJar = 50;
    public const int GoodBug = 51;
    public const int BadBug = 52;
    public const int GoodEgg = 53;
    public const int BadEgg = 54;
    public const int PlusArrow = 83;
    public const int PowerBreaker = 84;
    public const int Painter = 90;
    public const int Flower = 91;
    public const int PartyPack = 99;
    public const int CookieDoll = 107;
    public const int WaterDrop = 108;
    public const int OvenOpen = 109;
    public const int OvenClosed = 110;
    public const int FruitSlicer = 111;
    public const int Pineapple = 112;
    public const int IceCreamMachine = 115;
    public const int Star = 123;
    public const int DoubleLicorice = 131;
    public const int PretzelJar = 153;
    public const int Pretzel = 154;
    public const int Cage = 162;
    public const int DoughnutBox = 163;
    public const int RocketSquare = 187;
    public const int RainbowGenerator = 223;

    // ---- Groups of sweets. Chance picks a colour for each group, and all its cells get it ----

    public const int SameColour1 = 19;
    public const int SameColour2 = 185;
    public const int SameColour3 = 186;

    // ---- Things in seven colours. Each name is the id of colour 1: honey jars have 21 to 27 ----

    public const int Sweets = 1;
    public const int HoneyJars = 21;
    public const int WrapperPluses = 29;
    public const int GiftBoxes = 36;

    /// <summary>
    /// 43 to 48 place nothing, but the level gets colours 2 to 7. 42 is the gift box of colour 7, and the level gets
    /// colour 1 with it.
    /// </summary>
    public const int WantedColours = 42;

    /// <summary>
    /// Three ids for each colour: stripe to the side, stripe up, wrapper. 55 to 57 have colour 1, and 73 to 75 colour
    /// 7.
    /// </summary>
    public const int ColouredSpecials = 55;

    public const int LastColouredSpecial = 75;
    public const int WobbleToys = 76;

    /// <summary>
    /// <see cref="PieceKind.Chameleon"/> in colour 3. It has colours 3 to 7 only, with the ids 85 to 89.
    /// </summary>
    public const int ChameleonOfColour3 = 85;

    public const int RocketBoxes = 92;
    public const int IceBags = 100;
    public const int Counters = 116;
    public const int CandyBags = 124;
    public const int Butterflies = 132;
    public const int BigCounters = 139;
    public const int JellyMonsters = 146;
    public const int Mysteries = 155;
    public const int Keys = 164;
    public const int Locks = 171;
    public const int PowerGenerators = 178;
    public const int RocketSquares = 188;
    public const int ColourGenerators = 195;
    public const int HoneyBees = 202;
    public const int ShelledLicorices = 209;
    public const int CookieJars = 216;
}
