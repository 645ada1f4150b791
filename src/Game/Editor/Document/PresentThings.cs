namespace Pelloria.Game;

/// <summary>
/// Which things a level has: on its cells, because they enter from the top, or because others leave them behind. Some
/// settings are saved only with their thing. Each thing goes by the first id of its form (<see cref="LevelId"/>), and
/// eggs by the bug that hatches from them.
/// </summary>
internal sealed class PresentThings
{
    private readonly HashSet<int> found = [];

    internal PresentThings(EditorLevel level, IReadOnlyList<string[]> things)
    {
        foreach (var id in things.SelectMany(row => row))
            AddForm(ThingForm.FindById(id.ToIntOrDefault(0)));
        foreach (var id in level.IdsFromTop)
            AddFromTop(id);
        // Last, for some surprises only come out of things that are there.
        AddSurprises(level);
    }

    /// <param name="thing">From <see cref="LevelId"/>.</param>
    internal bool this[int thing] => found.Contains(thing);

    private void AddFromTop(int id)
    {
        AddForm(FromTopKind.Of(id)?.Form);
        // No bug comes with these wrappers, but the editor saves the interval of bad bugs with them.
        if (id == FromTopId.SeveralWrappers)
            found.Add(LevelId.BadBug);
    }

    private void AddForm(ThingForm? form)
    {
        if (form is null)
            return;
        var thing = form.Id switch
        {
            LevelId.GoodEgg => LevelId.GoodBug,
            LevelId.BadEgg => LevelId.BadBug,
            var id => id,
        };
        found.Add(thing);
    }

    private void AddSurprises(EditorLevel level)
    {
        // Good bugs may leave gift boxes behind.
        if (level.HasGoodBugGiftCounts)
            found.Add(LevelId.GiftBoxes);
        // What the window for mysteries calls a party pack is a gift box in the game. Files also have the settings of
        // party packs for it.
        if (found.Contains(LevelId.Mysteries) && level.HasMysteryPartyPacks)
        {
            found.Add(LevelId.GiftBoxes);
            found.Add(LevelId.PartyPack);
        }

        var doPacksBringMoves =
            found.Contains(LevelId.PartyPack) && SpecialCodes.HaveExtraMoves(level.PartyPackSpecials);
        // What files name for power breakers is saved even if the level has none, so it counts in any case.
        var doBreakersBringMoves = SpecialCodes.HaveExtraMoves(level.PowerBreakerSpecials);
        if (doPacksBringMoves || doBreakersBringMoves)
            found.Add(LevelId.ExtraMoves);
    }
}
