namespace Pelloria.Game;

/// <summary>
/// Which special is made on a cell. Beside it stands the shape of the match that made it. Only the rocket square looks
/// different for one of them.
/// </summary>
public static class SpecialType
{
    public const int StripeUp = 1;
    public const int StripeSide = 2;
    public const int Wrapper = 3;
    public const int ColourBomb = 4;
    public const int RocketSquare = 5;
    public const int Plus = 6;
    public const int FreezeBlast = 7;
    public const int SpecialSweet = 9;
    public const int ExtraTime = 10;
    public const int ExtraMoves = 11;
    public const int WrapperPlus = 12;

    public const string Line = "R";
    public const string TShape = "T";
    public const string LShape = "L";

    /// <summary>Gives the rocket square its box; all other shapes look the same.</summary>
    public const string SingleRocket = "RB";
}
