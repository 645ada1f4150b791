namespace Pelloria.Game;

/// <summary>
/// Which things a level has: on its cells, because they enter from the top, or because others leave them behind. Some
/// settings are saved only with their thing. Each thing goes by the first id of its form (<see cref="LevelId"/>), and
/// eggs by the bug that hatches from them.
/// </summary>
internal sealed class Presence
{
    private readonly HashSet<int> found = [];

    internal Presence(EditorLevel level, IReadOnlyList<string[]> things)
    {
        foreach (var id in things.SelectMany(row => row))
            AddForm(ThingForm.Of(id.ToIntOrDefault(0)));
        foreach (var id in level.TopIds)
            AddFromTop(id);
        AddSurprises(level);
    }

    internal bool this[int thing] => found.Contains(thing);

    private void AddFromTop(int id)
    {
        AddForm(FromTopKind.Of(id)?.Form);
        // Files have the interval of bad bugs beside these wrappers, though no bug comes.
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
        if (level.HasGoodBugGifts)
            found.Add(LevelId.GiftBoxes);
        if (found.Contains(LevelId.Mysteries) && level.HasMysteryPartyPacks)
            found.Add(LevelId.PartyPack);
        var bringPacksMoves =
            found.Contains(LevelId.PartyPack) && level.PartyPackSpecials[SpecialCodes.ExtraMoves].IsOn;
        if (bringPacksMoves || level.PowerBreakerSpecials[SpecialCodes.ExtraMoves].IsOn)
            found.Add(LevelId.ExtraMoves);
    }
}
