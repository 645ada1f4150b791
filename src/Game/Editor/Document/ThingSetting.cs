namespace Pelloria.Game;

/// <summary>
/// A setting that is saved only in levels with its thing: mostly a number for each of them, such as "5,3" for the hits
/// of two party packs.
/// </summary>
/// <param name="Thing">The first of its ids (<see cref="LevelId"/>).</param>
/// <param name="Element">Its name in documents.</param>
/// <param name="Text">The field of the level: it can be read and set.</param>
/// <param name="Default">What is saved if the field was left open.</param>
internal sealed record ThingSetting(int Thing, string Element, TextRef Text, string Default)
{
    /// <summary>The game, too, takes it for most things of which a level says nothing.</summary>
    private static readonly string UsualCount = TypedText.Text(StartCountSource.Default);

    /// <summary>In the order of the document.</summary>
    internal static readonly ThingSetting[] All =
    [
        new(LevelId.HoneyJars, "ColorBlast", level => ref level.HoneyJarNeeds, UsualCount),
        new(LevelId.PretzelJar, "JarCounter", level => ref level.PretzelJarNeeds, UsualCount),
        new(LevelId.Counters, "counterObj", level => ref level.CounterStartCounts, UsualCount),
        new(LevelId.BigCounters, "counterBigObj", level => ref level.BigCounterStartCounts, UsualCount),
        new(LevelId.IceCreamMachine, "IceCreamFillerInterval", level => ref level.CupIntervals, UsualCount),
        new(LevelId.IceCreamMachine, "IceCreamFillerColumn", level => ref level.CupColumns, FromTopRule.AnyColumn),
        new(LevelId.IceBags, "ColorDiamond", level => ref level.IceBagCounts, ""),
        new(LevelId.PartyPack, "Partypack", level => ref level.PartyPackHits, UsualCount),
        new(LevelId.GiftBoxes, "GiftCounter", level => ref level.GiftBoxHits, UsualCount),
        new(LevelId.Locks, "LockCounter", level => ref level.LockKeyCounts, "1"),
        new(LevelId.ExtraMoves, "MoveAddValue", level => ref level.ExtraMoves, TypedText.Text(ExtraMoves.UsualMoves)),
    ];
}
