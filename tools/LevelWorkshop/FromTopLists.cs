using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Adds the lists of what enters from the top of a level: what it needs, and what its things have asked for.
/// </summary>
internal static class FromTopLists
{
    internal static void Add(Draft draft)
    {
        AddKeysForLocks(draft);
        if (draft.CountOf(LevelId.Flower) > 0)
            draft.LetIn(FromTopId.Flower, atOnce: 2, interval: 1);
        if (draft.Entries.Count == 0)
            return;
        // Sorted, as the level editor writes them.
        var entries = draft.Entries.OrderBy(entry => entry.Id).ToList();
        draft.AddElement(
            "FromTop",
            $"<No>{Join(entry => entry.Id)}</No><Counts>{Join(entry => CountInAll(entry.Id, draft))}</Counts>"
                + $"<Interval>{Join(entry => entry.Interval)}</Interval>"
                + $"<Counter>{Join(entry => entry.Counter)}</Counter><Column>{Join(entry => entry.Column)}</Column>"
        );

        string Join(Func<Draft.Entry, int> value) => string.Join(',', entries.Select(value));
    }

    /// <summary>With every move a key enters for each colour of the locks.</summary>
    private static void AddKeysForLocks(Draft draft)
    {
        for (var colour = 0; colour < Thing.Colours; colour++)
            if (draft.CountOf(LevelId.Locks + colour) > 0)
                draft.LetIn(FromTopId.Keys + colour, atOnce: 1, interval: 1);
    }

    /// <summary>
    /// How many of a thing enter in the whole level. What no lock or jar needs any more matches only its own kind and
    /// would fill the board; so would buds once the dolls are there. And who gets more moves again and again can't
    /// lose.
    /// </summary>
    private static int CountInAll(int id, Draft draft)
    {
        const int noEnd = 99,
            buds = 34;
        if (id is >= FromTopId.Keys and < FromTopId.Keys + Thing.Colours)
            return CountKeys(id - FromTopId.Keys, draft);
        return id switch
        {
            FromTopId.Flower => buds,
            FromTopId.ExtraMoves => 1,
            FromTopId.Pretzel or FromTopId.PretzelByMatches => CountPretzels(draft) ?? noEnd,
            _ => noEnd,
        };
    }

    /// <summary>How many pretzels a jar takes.</summary>
    internal const int PretzelsOfJar = 6;

    /// <returns>null if more jars enter, too.</returns>
    private static int? CountPretzels(Draft draft)
    {
        const int spare = 8;
        var doJarsEnter = draft.Entries.Exists(entry => entry.Id == FromTopId.PretzelJar);
        return doJarsEnter ? null : PretzelsOfJar * draft.CountOf(LevelId.PretzelJar) + spare;
    }

    /// <param name="colour">From 0 on.</param>
    private static int CountKeys(int colour, Draft draft)
    {
        var needed = draft.CountOf(LevelId.Locks + colour) * KeysOfLock(draft);
        var onBoard = draft.CountOf(LevelId.Keys + colour);
        // Some are cleared beside no lock.
        var spare = Math.Max(2, KeysOfLock(draft));
        return needed - onBoard + spare;
    }

    /// <summary>How many keys open a lock. A vault has a whole wall of locks.</summary>
    internal static int KeysOfLock(Draft draft) => draft.Place.Kind == PlaceKind.Vaults ? 1 : 4;
}
