namespace Pelloria.Game;

/// <summary>One power that is offered or was chosen before a level. The window before a level and the board share the record.</summary>
public sealed class PowerDetails
{
    public int power_id;

    /// <summary>What the player had when the window was filled.</summary>
    public int power_count;

    public bool isLocked;
    public int coinValue;

    /// <summary>The player chose it.</summary>
    public bool isUsed;

    /// <summary>It was given, and how many.</summary>
    public bool isGetFreePower;

    public int GetFreePowerCount;

    /// <summary>Bought before this level and not played yet.</summary>
    public bool isFromDirectPurchase;

    public PowerDetails()
    {
    }

    public PowerDetails(int power_id, int power_count, bool isLocked, int coinValue, bool isUsed, bool isGetFreePower, int GetFreePowerCount,
        bool isFromDirectPurchase)
    {
        this.power_id = power_id;
        this.power_count = power_count;
        this.isLocked = isLocked;
        this.coinValue = coinValue;
        this.isUsed = isUsed;
        this.isGetFreePower = isGetFreePower;
        this.GetFreePowerCount = GetFreePowerCount;
        this.isFromDirectPurchase = isFromDirectPurchase;
    }
}
