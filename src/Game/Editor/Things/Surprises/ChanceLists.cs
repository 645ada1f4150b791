/*
 * Ties each list of chances in a level to the two document elements that hold its codes and
 * percentages. An entry keeps no chances itself: its delegates fetch them, and the switch where
 * there is one, from whichever level is passed in, so one entry serves any number of levels. Codes
 * turn a position in the level's list into a document number and back; without them the position
 * is the number. The element names are part of the saved format, so changing one cuts off existing
 * documents.
 */
namespace Pelloria.Game;

/// <summary>
/// What things in a level may bring, and the elements in which level documents have it. The names of these elements are
/// older than those of the things.
/// </summary>
internal static class ChanceLists
{
    /// <summary>
    /// The level's chances must keep the order of these codes, as the two are matched only by
    /// index.
    /// </summary>
    internal static readonly ChanceList SlottedBombs = new(
        "newRingggPowerList",
        "newRingggPowerProb",
        level => level.SlottedBombSpecials,
        SpecialCodes.OfMostThings
    );

    /// <summary>
    /// The switch returns a reference to the field, so TurnOn can set it through the same delegate
    /// that reads it.
    /// </summary>
    internal static readonly ChanceList Spiders = new(
        "spiderSurprise",
        "spiderSurpriseProb",
        level => level.SpiderWebs,
        Switch: level => ref level.HasSpiderWebs,
        MustAddUp: false
    );

    /// <summary>
    /// With neither codes nor a switch, index 2 is written as "2" and the list is on whatever the
    /// level says.
    /// </summary>
    internal static readonly ChanceList BigCounters = new("dirForMegaBlast", "dirForMegaBlastProb", level =>
        level.StoneDirections
    );

    internal static readonly ChanceList GoodBugs = new(
        "PosBugSurprise",
        "PosBugSurpriseProb",
        level => level.GoodBugSurprises,
        Switch: level => ref level.HasGoodBugSurprises
    );

    internal static readonly ChanceList PowerGenerators = new(
        "powerGeneratorPowerList",
        "powerGeneratorPowerProb",
        level => level.PowerGeneratorSpecials,
        SpecialCodes.OfMostThings,
        MustAddUp: false
    );

    /// <summary>
    /// Numbers only have a meaning within their list: 41 is a party pack here, but a gift of any
    /// colour for good bugs.
    /// </summary>
    internal static readonly ChanceList GoodMysteries = new(
        "posMysterySurprise",
        "posMysterySurpriseProb",
        level => level.GoodMysterySurprises,
        Switch: level => ref level.HasGoodMysteries
    );

    /// <summary>
    /// The number is a place in the rows of Obstacles, so 20 is licorice; a row inserted before it
    /// would change what saved levels bring.
    /// </summary>
    internal static readonly ChanceList BadMysteries = new(
        "negMysterySurprise",
        "negMysterySurpriseProb",
        level => level.BadMysterySurprises,
        Switch: level => ref level.HasBadMysteries
    );

    internal static readonly ChanceList FirstBoss = new(
        "bossAttacksList",
        "bossAttacksListProb",
        level => level.FirstBossAttacks,
        Switch: level => ref level.HasFirstBossAttacks
    );

    internal static readonly ChanceList SecondBoss = new(
        "boss2AttacksList",
        "boss2AttacksListProb",
        level => level.SecondBossAttacks,
        Switch: level => ref level.HasSecondBossAttacks,
        MustAddUp: false
    );

    /// <summary>Bad bugs go by this list, too, but leave a sweet in place of what only counters bring.</summary>
    internal static readonly ChanceList Counters = new(
        "NegBugSurprise",
        "NegBugSurpriseProb",
        level => level.CounterSurprises,
        Switch: level => ref level.HasCounterSurprises
    );

    internal static readonly ChanceList CandyBags = new(
        "CandyBagPowerList",
        "CandyBagPowerProb",
        level => level.CandyBagSpecials,
        SpecialCodes.OfMostThings
    );

    internal static readonly ChanceList PositiveAreas = new(
        "PosAreaPowerList",
        "PosAreaPowerProb",
        level => level.PositiveAreaSpecials,
        SpecialCodes.OfMostThings
    );

    /// <summary>
    /// The rocket square, at index 4, is written as 9 here, not as its SpecialType.
    /// </summary>
    internal static readonly ChanceList PowerBreakers = new(
        "PowerblockPowerList",
        "PowerblockPowerProb",
        level => level.PowerBreakerSpecials,
        SpecialCodes.OfPartyPacks
    );

    internal static readonly ChanceList PartyPacks = new(
        "SurprisePowerList",
        "SurprisePowerProb",
        level => level.PartyPackSpecials,
        SpecialCodes.OfPartyPacks
    );

    /// <summary>
    /// An old 9 is looked up as 12, which is index 4, and CodeOf(4) then writes "12".
    /// </summary>
    internal static readonly ChanceList GiftBoxes = new(
        "giftPowerList",
        "giftPowerProb",
        level => level.GiftBoxSpecials,
        SpecialCodes.OfGiftBoxes
    )
    {
        RenamedCode = (Old: SpecialCodes.OldRocketSquareInGiftBox, New: SpecialCodes.RocketSquareInGiftBox),
    };

    /// <summary>
    /// Must stay below the lists: static fields are initialised from top to bottom, and one
    /// declared further down would still be null here.
    /// </summary>
    internal static readonly ChanceList[] All =
    [
        SlottedBombs,
        Spiders,
        BigCounters,
        GoodBugs,
        PowerGenerators,
        GoodMysteries,
        BadMysteries,
        FirstBoss,
        SecondBoss,
        Counters,
        CandyBags,
        PositiveAreas,
        PowerBreakers,
        PartyPacks,
        GiftBoxes,
    ];
}
