/*
 * Copies simple elements of a level document into the editor's level, driven by tables that pair
 * an element's name with a reference to the field it belongs to. LoadTexts goes through the tables
 * in turn: texts first, then switches, then the elements kept under their own names. An element
 * may stand in both of the first two tables, and then fills a text and also turns on the flag
 * beside it. Supporting another plain element takes a row in a table, not a change to the loops.
 */
namespace Pelloria.Game;

/// <summary>
/// Elements of a document that are one text of the level each, or switch something on by being there.
/// </summary>
internal sealed partial class DocumentReader
{
    /// <summary>
    /// Each lambda returns the field by reference, so one row serves both to read the present value
    /// and to replace it. The texts are stored as they come, without being parsed as numbers here.
    /// The two spread lists add rows that are defined with their own things, so an element from
    /// there needs no second row here.
    /// </summary>
    private static readonly (string Element, TextOf Text)[] Texts =
    [
        ("Author", (EditorLevel level) => ref level.Author),
        // Goals
        ("CookiesEntryCol", (EditorLevel level) => ref level.FlowerEntryColumns),
        ("spObjCount", (EditorLevel level) => ref level.DollCount),
        ("CandybagEntryCol", (EditorLevel level) => ref level.CandyBagEntryColumns),
        ("IngredientExitCol", (EditorLevel level) => ref level.IngredientExitColumns),
        ("IngredientEntryCol", (EditorLevel level) => ref level.IngredientEntryColumns),
        ("ColorDiamondExitCol", (EditorLevel level) => ref level.IceBagExitColumns),
        .. IceBagColumns.All,
        // Bosses
        ("BossAttackInterval", (EditorLevel level) => ref level.FirstBossAttackIntervals),
        ("BossAttackInterval2", (EditorLevel level) => ref level.SecondBossAttackIntervals),
        ("bossHealthCount", (EditorLevel level) => ref level.FirstBossHealth),
        ("bossHealthCount2", (EditorLevel level) => ref level.SecondBossHealth),
        ("smallYetiMoveCount", (EditorLevel level) => ref level.SmallYetiIntervals),
        ("yetiHealthToReduce", (EditorLevel level) => ref level.SmallYetiDamage),
        ("rocket2x2Health", (EditorLevel level) => ref level.SmallRocketDamage),
        ("rocket3x3Health", (EditorLevel level) => ref level.LargeRocketDamage),
        ("totalMatchForOnFire", (EditorLevel level) => ref level.MatchesForFire),
        // Things
        ("rocketAdjecentCount", (EditorLevel level) => ref level.RocketBoxHits),
        ("colorGeneratorCount", (EditorLevel level) => ref level.SprayCounts),
        ("onBoardPowers", (EditorLevel level) => ref level.PowerGeneratorSpecialsOnBoard),
        ("onBoardPowersGP", (EditorLevel level) => ref level.PartyPackSpecialsOnBoard),
        ("onBoardPowersGift", (EditorLevel level) => ref level.GiftBoxSpecialsOnBoard),
        ("PosMysteryProb", (EditorLevel level) => ref level.GoodMysteryChance),
        ("NegMysteryProb", (EditorLevel level) => ref level.BadMysteryChance),
        .. ThingCount.All.Select(count => (count.Element, count.Text)),
        // Creatures
        ("onBoardReverseIds", (EditorLevel level) => ref level.MonstersGoingUp),
        ("movingObjTopExitCol", (EditorLevel level) => ref level.MonsterTopExits),
        ("movingObjBottomExitCol", (EditorLevel level) => ref level.MonsterBottomExits),
        ("topSpiderCounter", (EditorLevel level) => ref level.TopSpiderCount),
        ("topSpiderInterval", (EditorLevel level) => ref level.TopSpiderInterval),
        ("topSpiderAddMove", (EditorLevel level) => ref level.TopSpiderDelay),
        ("spiderBugMove", (EditorLevel level) => ref level.SpiderInterval),
        ("spiderMoveColumn", (EditorLevel level) => ref level.SpiderColumns),
        ("posBugMove", (EditorLevel level) => ref level.GoodBugInterval),
        ("negBugMove", (EditorLevel level) => ref level.BadBugInterval),
    ];

    /// <summary>What is switched on if the element is there, whatever it says.</summary>
    private static readonly (string Element, FlagOf Flag)[] Switches =
    [
        ("rocket2x2Health", (EditorLevel level) => ref level.HasSmallRocketDamage),
        ("rocket3x3Health", (EditorLevel level) => ref level.HasLargeRocketDamage),
        ("onBoardReverseIds", (EditorLevel level) => ref level.HasMonstersGoingUp),
        ("topSpiderCounter", (EditorLevel level) => ref level.HasSpidersFromTop),
        ("wormsAdded", (EditorLevel level) => ref level.HasWorms),
        ("ringggIsOpen", (EditorLevel level) => ref level.HasCagedBigWorms),
    ];

    /// <summary>Elements that no window shows.</summary>
    private static readonly string[] Unshown = ["BombCounter", "RockCounter", "TimeAddValue"];

    private void LoadTexts()
    {
        // The field's present value is handed over as the fallback, so an element that is absent
        // leaves the field as it was.
        foreach (var (element, text) in Texts)
            text(level) = document.Text(element, text(level));
        // Or-assignment can turn a flag on but not off: a flag that is already set survives a
        // missing element. Only presence counts, so a "topSpiderCounter" of 0 still sets
        // HasSpidersFromTop.
        foreach (var (element, flag) in Switches)
            flag(level) |= document.Has(element);
        // Filtering first means that an absent element gets no entry at all, which keeps it
        // distinct from one that is there but empty.
        foreach (var name in Unshown.Where(document.Has))
            level.Unshown[name] = document.Text(name);
    }
}
