namespace Pelloria.Game;

/// <summary>
/// The windows of the level editor, of which one is open at a time. <see cref="EditorWindowTable"/> says which class
/// each of them is.
/// </summary>
public enum EditorWindowId
{
    /// <summary>The main window, beside the board.</summary>
    Panel,
    Things,
    Conveyors,
    Objectives,
    Sticks,
    Mysteries,
    GiftBoxes,
    Spiders,
    Bugs,
    RocketBoxes,

    /// <summary>A menu that leads to the windows for single things.</summary>
    Extras,

    /// <summary>Chooses from where levels are read.</summary>
    Source,
    Birds,
    Honeycombs,
    FirstBoss,

    /// <summary>A menu that leads to the windows of both bosses.</summary>
    Bosses,
    SecondBoss,
    Worms,
    IceBags,
    Cones,
    IceCakes,
    SlottedBombs,
    FirstBossAttacks,
    SecondBossAttacks,
    Counters,
    IceCreamMachines,
    CandyBags,
    JellyMonsters,
    PositiveAreas,
    BigWorms,
    BigBombs,
    PowerGenerators,
    DoughnutBoxes,
    Popsicles,
    HiddenObjects,
    RocketSquares,
    PartyPacks,

    /// <summary>What holds for all levels on this device.</summary>
    Global,
    FromTop,
    ColourGenerators,
    HoneyBees,
    JamPlates,
    ColourStages,
}
