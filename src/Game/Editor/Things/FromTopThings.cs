using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// What enters from the top during play, in the level editor. Each list has a place for each id (<see cref="FromTopId"/>), also for ids that are nothing.
/// <para>This file has only the settings in a level. Their window stands in the folder `Windows`, and `Document` saves and reads them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    public static readonly int FromTopSlots = Board.Tables.FromTopById.Keys.Max() + 1;

    public bool HasThingsFromTop;
    public readonly List<bool> ComesFromTop = ListOf(FromTopSlots, false);

    /// <summary>How many come in all.</summary>
    public readonly List<string> TopCounts = ListOf(FromTopSlots, "0");

    /// <summary>Moves from one to the next.</summary>
    public readonly List<string> TopIntervals = ListOf(FromTopSlots, "0");

    /// <summary>What a thing begins with, such as the number on a counter. Some things have a second one.</summary>
    public readonly List<string> TopCounters = ListOf(FromTopSlots, "0"),
        SecondTopCounters = ListOf(FromTopSlots, "0");

    public readonly List<string> TopColumns = ListOf(FromTopSlots, FromTop.AnyColumn);

    /// <summary>The ids of what comes; none if the switch is off.</summary>
    internal List<int> TopIds
    {
        get
        {
            // Old levels have this id, which is nothing: alone it doesn't count.
            const int unknown = 9;
            var ids = HasThingsFromTop ? Chosen(ComesFromTop) : [];
            return ids.Exists(id => id != unknown) ? ids : [];
        }
    }

    /// <summary>
    /// Before a save: gives numbers to what was left open, and writes several numbers of a thing as the game reads
    /// them.
    /// </summary>
    private void CompleteThingsFromTop()
    {
        const string usualCount = "3",
            leastCounter = "1";
        foreach (var id in TopIds)
        {
            var isIceBag = id is >= FromTopId.IceBags and < FromTopId.WaterDrop;
            var isPretzel = id is >= FromTopId.PretzelJar and <= FromTopId.PretzelByMatches;
            TopCounts[id] = OrUsual(TopCounts[id], isIceBag ? "0" : usualCount);
            TopIntervals[id] = OrUsual(TopIntervals[id], UsualInterval);
            if (!isIceBag && !isPretzel)
                TopCounters[id] = OrUsual(TopCounters[id], leastCounter);
            // The numbers of one ice bag are written "2-5-7".
            if (isIceBag)
                TopCounters[id] = TopCounters[id].Replace(',', '-');
            SecondTopCounters[id] = OrUsual(SecondTopCounters[id], leastCounter);
            List<string>[] all = [TopCounts, TopIntervals, TopCounters, SecondTopCounters, TopColumns];
            foreach (var texts in all)
                texts[id] = AsOneEntry(texts[id]);
        }
    }
}
