namespace Pelloria.Game;

/// <summary>
/// Which special a sweet becomes. Levels write these numbers, too. Afterwards, the special has a
/// <see cref="PieceKind"/>, which is another number.
/// </summary>
public static class SpecialType
{
    public const int StripeUp = 1;
    public const int StripeSide = 2;
    public const int Wrapper = 3;
    public const int ColourBomb = 4;

    /// <summary>Fires small rockets.</summary>
    public const int RocketSquare = 5;

    public const int Plus = 6;

    /// <summary>Clears its row, its column and the cells around it.</summary>
    public const int FreezeBlast = 7;

    /// <summary>Does nothing by itself. A swap with another special sets it off.</summary>
    public const int SpecialSweet = 9;

    public const int ExtraTime = 10;
    public const int ExtraMoves = 11;

    /// <summary>Clears its row and its column.</summary>
    public const int WrapperPlus = 12;

    /// <summary>A rocket square that a colour bomb has made: it fires a single rocket. No level has it.</summary>
    public const int SingleRocketSquare = 100;
}
