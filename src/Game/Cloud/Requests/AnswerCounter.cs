namespace Pelloria.Game;

/// <summary>Waits for the answers to several requests that belong together.</summary>
/// <param name="expected">How many answers have to come: at least one, or nothing is called.</param>
/// <param name="onLast">Called with the last of them.</param>
internal sealed class AnswerCounter(int expected, Action onLast)
{
    private int count;

    internal void Add()
    {
        count++;
        if (count == expected)
            onLast();
    }
}
