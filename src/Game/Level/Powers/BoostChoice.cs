namespace Pelloria.Game;

/// <summary>
/// One of the boosts that the window before a level offers, and what the player has done with it. The window hands this
/// object to the level, which notes on it what has been placed.
/// </summary>
public sealed class BoostChoice(int powerId)
{
    public int PowerId { get; } = powerId;

    /// <summary>
    /// How many the player had when the window was last brought up to date: as it opened, or after a purchase in
    /// another window. One that <see cref="IsJustBought"/> is not among them.
    /// </summary>
    public int Count { get; private set; }

    public bool IsLocked { get; private set; }

    /// <summary>The player wants one of these boosts in the level.</summary>
    public bool IsSelected { get; private set; }

    /// <summary>
    /// The player has just bought the boost in this window, and can still give it back by another tap.
    /// </summary>
    public bool IsJustBought { get; private set; }

    /// <summary>
    /// How many of these boosts the player has got for clips. They are placed in the level besides the one that was
    /// chosen.
    /// </summary>
    public int FreeCount { get; private set; }

    public bool IsFree => FreeCount > 0;

    /// <summary>The level has to place at least one of these boosts.</summary>
    public bool IsWanted => IsSelected || IsFree;

    /// <param name="count">All that the player has.</param>
    internal void SetStock(int count, bool isLocked)
    {
        (Count, IsLocked) = (IsJustBought ? count - 1 : count, isLocked);
        if (isLocked)
            IsSelected = false;
    }

    public void Select() => IsSelected = true;

    internal void Deselect() => IsSelected = false;

    internal void MarkBought() => IsJustBought = IsSelected = true;

    /// <summary>The window has closed: the boost can't be given back any more. It stays chosen.</summary>
    internal void FinalizePurchase() => IsJustBought = false;

    /// <summary>Neither chosen nor bought any more.</summary>
    internal void ClearSelection() => IsJustBought = IsSelected = false;

    public void AddFree() => FreeCount++;

    internal void UseFree() => FreeCount--;

    internal void ClearFree() => FreeCount = 0;
}
