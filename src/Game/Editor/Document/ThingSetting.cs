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
    /// <summary>In the order of the document.</summary>
    internal static readonly ThingSetting[] All =
    [
        new(LevelId.HoneyJars, "ColorBlast", level => ref level.HoneyJarNeeds, "5"),
        new(LevelId.PretzelJar, "JarCounter", level => ref level.PretzelJarNeeds, "5"),
        new(LevelId.Counters, "counterObj", level => ref level.CounterStartCounts, "5"),
        new(LevelId.BigCounters, "counterBigObj", level => ref level.BigCounterStartCounts, "5"),
        new(LevelId.IceCreamMachine, "IceCreamFillerInterval", level => ref level.CupIntervals, "5"),
        new(LevelId.IceCreamMachine, "IceCreamFillerColumn", level => ref level.CupColumns, FromTopRule.AnyColumn),
        new(LevelId.IceBags, "ColorDiamond", level => ref level.IceBagCounts, ""),
        new(LevelId.PartyPack, "Partypack", level => ref level.PartyPackHits, "5"),
        new(LevelId.GiftBoxes, "GiftCounter", level => ref level.GiftBoxHits, "5"),
        new(LevelId.Locks, "LockCounter", level => ref level.LockKeyCounts, "1"),
        new(LevelId.ExtraMoves, "MoveAddValue", level => ref level.ExtraMoves, TypedText.Text(ExtraMoves.UsualMoves)),
    ];
}
