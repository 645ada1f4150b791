namespace Pelloria.Game;

/// <summary>
/// A boost in the window before a level. The window hands the same object to the level, which notes on it what it has placed,
/// so that the window knows next time what is left.
/// </summary>
public sealed class PowerChoice(int powerId)
{
    public int PowerId { get; } = powerId;

    /// <summary>What the player had when the window was filled: without those bought since.</summary>
    public int Count { get; private set; }

    public bool IsLocked { get; private set; }

    /// <summary>The player wants one of the stock in the level.</summary>
    public bool IsChosen { get; private set; }

    /// <summary>Paid in this window, and not played yet: the next tap gives it back.</summary>
    public bool IsBoughtAhead { get; private set; }

    /// <summary>Presents for clips that the level still has to place, besides the one that was chosen.</summary>
    public int FreeCount { get; private set; }

    public bool IsFree => FreeCount > 0;

    /// <summary>The level has something to place.</summary>
    public bool IsWanted => IsChosen || IsFree;

    internal void Fill(int count, bool isLocked)
    {
        (Count, IsLocked) = (count, isLocked);
        IsChosen &= !isLocked;
    }

    public void Choose() => IsChosen = true;

    internal void Unchoose() => IsChosen = false;

    internal void Buy() => IsBoughtAhead = IsChosen = true;

    /// <summary>Neither chosen nor bought any more.</summary>
    internal void Clear() => IsBoughtAhead = IsChosen = false;

    public void AddFree() => FreeCount++;

    internal void TakeFree() => FreeCount--;

    internal void ForgetFree() => FreeCount = 0;
}
