namespace Pelloria.Game;

/// <summary>How many of one power the player has.</summary>
public sealed class PowerStock(int powerId, int powerCount, string powerDesc)
{
    public int Id { get; set; } = powerId;

    public int Count { get; set; } = powerCount;

    /// <summary>A label for people who read the file; the game goes by the id.</summary>
    public string Label { get; set; } = powerDesc;
}

/// <summary>Ids of the powers in the player's stock. The labels in the file mislead; these do not.</summary>
public static class PowerIds
{
    public const int Bomb = 1;
    public const int Hammer = 2;
    public const int Swap = 3;
    public const int FillTray = 4;
    public const int Rocket = 5;
    public const int RocketBox = 6;
    public const int ColourBomb = 7;
    public const int PlusThreeMoves = 8;
    public const int RocketPop = 9;
    public const int BombPlusStripe = 10;
    public const int WateringCan = 11;
}
