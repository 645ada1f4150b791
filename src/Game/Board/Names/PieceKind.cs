namespace Pelloria.Game;

/// <summary>
/// What an object on the board is. Objects carry the number as text in their tag. To make a special, name it by its
/// <see cref="SpecialType"/>, which has other numbers.
/// </summary>
public static class PieceKind
{
    public const int None = -1;
    public const int Sweet = 0;
    public const int StripeUp = 1;
    public const int StripeSide = 2;
    public const int Wrapper = 3;
    public const int ColourBomb = 4;
    public const int TimerBomb = 5;
    public const int ExtraTime = 6;
    public const int ExtraMoves = 7;
    public const int Licorice = 8;
    public const int SpecialSweet = 9;
    public const int Rock = 10;
    public const int Frog = 11;
    public const int GiftBox = 12;

    /// <summary>A honey jar, or a pretzel jar when it has the child "pretzelJar".</summary>
    public const int CollectorJar = 13;

    public const int Key = 14;
    public const int Lock = 15;
    public const int Ingredient = 16;
    public const int Pretzel = 17;

    /// <summary>Good and bad bugs and spiders.</summary>
    public const int Creature = 18;

    public const int Egg = 19;

    /// <summary>A special that clears both diagonals.</summary>
    public const int Cross = 20;

    public const int WobbleToy = 21;

    /// <summary>A coloured piece that is matched like a sweet. A tap gives it the next colour.</summary>
    public const int Chameleon = 22;

    public const int Painter = 23;
    public const int Flower = 24;
    public const int PartyPack = 25;
    public const int IceBag = 26;

    /// <summary>A special that clears its row and its column.</summary>
    public const int WrapperPlus = 27;

    public const int CookieDoll = 28;
    public const int WaterDrop = 29;

    /// <summary>No level places such a piece, and nothing makes one.</summary>
    public const int Unused = 30;

    public const int Plus = 31;
    public const int FreezeBlast = 32;
    public const int IceCreamCup = 33;
    public const int IceCreamMachine = 34;
    public const int Counter = 35;
    public const int Star = 36;
    public const int CandyBag = 37;
    public const int Butterfly = 38;
    public const int JellyMonster = 39;
    public const int Mystery = 40;
    public const int Cage = 41;
    public const int Mine = 42;
    public const int Ghost = 43;

    /// <summary>Opens with one move, and shuts with the next.</summary>
    public const int Oven = 44;

    public const int DoughnutBox = 45;
    public const int Doughnut = 46;
    public const int RocketSquare = 47;
    public const int CookieJar = 48;
    public const int PowerBreaker = 49;
    public const int FruitSlicer = 50;
    public const int Pineapple = 51;
    public const int RocketBox = 52;
    public const int LockerCake = 53;
    public const int OpenedLockerCake = 54;
    public const int PowerGenerator = 55;
    public const int Honeycomb = 56;
    public const int ColourGenerator = 57;
    public const int HoneyBee = 58;
    public const int JamSlice = 59;
    public const int RainbowGenerator = 60;

    public const int Count = 61;
}
