namespace Pelloria.Game;

/// <summary>One power that is offered or was chosen before a level. The window before a level and the board share the record.</summary>
public sealed class PowerChoice
{
    public int PowerId;

    /// <summary>What the player had when the window was filled.</summary>
    public int Count;

    public bool IsLocked;
    public int Price;

    /// <summary>The player chose it.</summary>
    public bool IsChosen;

    /// <summary>It was given, and how many.</summary>
    public bool IsFree;

    public int FreeCount;

    /// <summary>Bought before this level and not played yet.</summary>
    public bool IsBoughtAhead;

    public PowerChoice()
    {
    }

    public PowerChoice(int powerId, int count, bool isLocked, int price, bool isChosen, bool isFree, int freeCount,
        bool isBoughtAhead)
    {
        this.PowerId = powerId;
        this.Count = count;
        this.IsLocked = isLocked;
        this.Price = price;
        this.IsChosen = isChosen;
        this.IsFree = isFree;
        this.FreeCount = freeCount;
        this.IsBoughtAhead = isBoughtAhead;
    }
}
