namespace Pelloria.Game;

/// <summary>
/// Reads the elements of level documents that are one setting of the level each, or switch something on by being there.
/// The names of elements are those of all existing levels, and often older than the setting's own. Most of them are
/// written where their things are, in the folder `Things`.
/// </summary>
internal static class TextElements
{
    /// <summary>Each element, and the field of the level that gets its text.</summary>
    private static readonly (string Element, TextRef TextOf)[] Texts =
    [
        ("Author", level => ref level.Author),
        // Goals
        ("CookiesEntryCol", level => ref level.FlowerEntryColumns),
        ("spObjCount", level => ref level.DollCount),
        ("CandybagEntryCol", level => ref level.CandyBagEntryColumns),
        ("IngredientExitCol", level => ref level.IngredientExitColumns),
        ("IngredientEntryCol", level => ref level.IngredientEntryColumns),
        ("ColorDiamondExitCol", level => ref level.IceBagExitColumns),
        // Things
        ("colorGeneratorCount", level => ref level.SprayCounts),
        ("onBoardPowers", level => ref level.PowerGeneratorSpecialsOnBoard),
        ("onBoardPowersGP", level => ref level.PartyPackSpecialsOnBoard),
        ("onBoardPowersGift", level => ref level.GiftBoxSpecialsOnBoard),
        ("PosMysteryProb", level => ref level.GoodMysteryChance),
        ("NegMysteryProb", level => ref level.BadMysteryChance),
        .. ThingSetting.All.Select(setting => (setting.Element, setting.Text)),
        // Creatures
        ("onBoardReverseIds", level => ref level.MonstersGoingUp),
        ("movingObjTopExitCol", level => ref level.MonsterTopExits),
        ("movingObjBottomExitCol", level => ref level.MonsterBottomExits),
        ("topSpiderCounter", level => ref level.TopSpiderCount),
        ("topSpiderInterval", level => ref level.TopSpiderInterval),
        ("topSpiderAddMove", level => ref level.TopSpiderDelay),
        ("spiderBugMove", level => ref level.SpiderInterval),
        ("spiderMoveColumn", level => ref level.SpiderColumns),
        ("posBugMove", level => ref level.GoodBugInterval),
        ("negBugMove", level => ref level.BadBugInterval),
    ];

    /// <summary>
    /// What is switched on if the element is there, whatever it says. Some elements are also one of the
    /// <see cref="Texts"/>.
    /// </summary>
    private static readonly (string Element, FlagRef SwitchOf)[] Switches =
    [
        ("onBoardReverseIds", level => ref level.HasMonstersGoingUp),
        ("topSpiderCounter", level => ref level.HasSpidersFromTop),
        ("wormsAdded", level => ref level.HasWorms),
        ("ringggIsOpen", level => ref level.HasCagedBigWorms),
    ];

    /// <summary>Elements that no window shows.</summary>
    private static readonly string[] Unshown = ["BombCounter", "RockCounter", "TimeAddValue"];

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        foreach (var (element, textOf) in Texts)
            textOf(level) = document.GetText(element, textOf(level));

        foreach (var (_, switchOf) in Switches.Where(entry => document.Has(entry.Element)))
            switchOf(level) = true;

        foreach (var name in Unshown.Where(document.Has))
            level.PreservedElements[name] = document.GetText(name);
    }
}
