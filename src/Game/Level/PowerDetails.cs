namespace Pelloria.Game;

/// <summary>One power that is offered or was chosen before a level.</summary>
public sealed class PowerDetails
{
    public int power_id;

    /// <summary>The player chose it.</summary>
    public bool isUsed;

    /// <summary>It was given, and how many.</summary>
    public bool isGetFreePower;

    public int GetFreePowerCount;
    public bool isFromDirectPurchase;
}
