using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>A thing that enters from the top during play, in the level editor.</summary>
public sealed class FromTopSettings : Option
{
    /// <summary>How many come in all.</summary>
    public string Count = "0";

    /// <summary>
    /// Moves from one to the next. For things that come by matches, how many matches one move must have.
    /// </summary>
    public string Interval = "0";

    /// <summary>
    /// What the thing counts down from, such as the number on a counter, or how many come at once. Where a thing has
    /// both, the second is how many come. For ice bags the first is what each of them collects.
    /// </summary>
    public string Counter = "0",
        SecondCounter = "0";

    /// <summary>The columns in which it may enter: "2/5".</summary>
    public string Columns = FromTopRule.AnyColumn;

    /// <summary>Before a save: gives numbers to what was left open.</summary>
    /// <param name="id">Which thing this is (<see cref="FromTopId"/>).</param>
    internal void Complete(int id)
    {
        const string leastCounter = "1";
        var isPretzel = id is FromTopId.PretzelJar or FromTopId.Pretzel or FromTopId.PretzelByMatches;
        if (NeededFromTop.IsIceBag(id))
        {
            Count = OrDefault(Count, "0");
            // Unlike other numbers, those of a bag have dashes between them in documents: "2-5-7".
            Counter = Counter.Replace(',', '-');
        }
        else
        {
            Count = OrDefault(Count, "3");
            // Like ice bags, pretzels may keep a counter that was left open.
            if (!isPretzel)
                Counter = OrDefault(Counter, leastCounter);
        }

        Interval = OrDefault(Interval, EditorLevel.DefaultInterval);
        SecondCounter = OrDefault(SecondCounter, leastCounter);
        JoinNumbers();
    }

    /// <summary>
    /// Level documents have commas between the things, so several numbers of one thing need another mark.
    /// </summary>
    private void JoinNumbers()
    {
        Count = AsOneEntry(Count);
        Interval = AsOneEntry(Interval);
        Counter = AsOneEntry(Counter);
        SecondCounter = AsOneEntry(SecondCounter);
        Columns = AsOneEntry(Columns);
    }
}
