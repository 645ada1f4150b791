namespace Pelloria.Game;

/// <summary>
/// What a level can ask the player to collect or make. Level files hold these numbers, so none of them may change. The
/// first seven are the sweets of colours 1 to 7; those with a "With" are swaps of two special sweets. What each looks
/// like on the screen stands in the file of its thing, under Things (<see cref="Order"/>).
/// </summary>
public static class OrderId
{
    public const int Sweet1 = 0;
    public const int Sweet2 = 1;
    public const int Sweet3 = 2;
    public const int Sweet4 = 3;
    public const int Sweet5 = 4;
    public const int Sweet6 = 5;
    public const int Sweet7 = 6;
    public const int GoodBug = 7;

    public const int StripeWithWrapper = 8;
    public const int StripeWithColourBomb = 9;
    public const int StripeWithSpecial = 10;
    public const int WrapperWithWrapper = 11;
    public const int WrapperWithColourBomb = 12;
    public const int WrapperWithSpecial = 13;
    public const int ColourBombWithColourBomb = 14;
    public const int ColourBombWithSpecial = 15;
    public const int SpecialWithSpecial = 16;

    public const int Stripe = 17;
    public const int Wrapper = 18;
    public const int ColourBomb = 19;
    public const int GiftBox = 20;
    public const int Licorice = 21;
    public const int HoneyJar = 22;
    public const int Cage = 23;
    public const int Mine = 24;
    public const int Oven = 25;
    public const int SlottedBomb = 26;
    public const int Popsicle = 27;
    public const int Cookie = 28;
    public const int HiddenObject = 29;
    public const int WobbleToy = 30;
    public const int PowerBreaker = 31;
    public const int Cherry = 32;
    public const int CakeBox = 33;
    public const int LayerStack = 34;
    public const int Gift = 35;
    public const int Pineapple = 36;
    public const int BigWorm = 37;
    public const int LockerCake = 38;
    public const int PartyPack = 39;
    public const int IceBag = 40;
    public const int Cone = 41;
    public const int Cloud = 42;
    public const int IceCream = 43;
    public const int Star = 44;
    public const int CandyBag = 45;
    public const int Butterfly = 46;
    public const int JellyMonster = 47;
    public const int PretzelJar = 48;
    public const int SpreadJam = 49;
    public const int Lock = 50;
    public const int BigBomb = 51;
    public const int Honeycomb = 52;
    public const int FrozenFruit = 53;
    public const int ShelledLicorice = 54;
    public const int JamSlice = 55;

    /// <summary>The order for sweets of a colour: <see cref="Sweet1"/> for colour 1.</summary>
    public static int OfSweet(int colour) => Sweet1 + colour - 1;

    /// <summary>The colour of the sweets that an order asks for; null if it asks for something else.</summary>
    public static int? SweetColour(int order) => order is >= Sweet1 and <= Sweet7 ? order - Sweet1 + 1 : null;
}
