using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stands on the piece of each ice bag, and remembers its numbers: how many sweets the bag takes until it moves, and
/// then until it moves again. It shows each of them once, in order. After the last one, any of them follows.
/// </summary>
public sealed class IceBag : Component
{
    private IReadOnlyList<int> numbers = [];

    /// <summary>How many of them the bag has shown.</summary>
    private int shownCount;

    /// <summary>The bag collects sweets. It does not while it moves, so that it can't set out twice.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>The next number is one that the bag has not shown yet.</summary>
    public bool HasNewNumber => shownCount < numbers.Count;

    /// <param name="newNumbers">At least one.</param>
    public void SetNumbers(IReadOnlyList<int> newNumbers)
    {
        numbers = newNumbers;
        shownCount = 0;
        IsWaiting = true;
    }

    public int TakeNextNumber()
    {
        if (!HasNewNumber)
            return Chance.Pick(numbers);
        shownCount++;
        return numbers[shownCount - 1];
    }
}
