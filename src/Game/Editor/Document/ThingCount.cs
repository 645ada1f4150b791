namespace Pelloria.Game;

/// <summary>
/// A setting that is saved only in levels with its thing: mostly a number for each of them, such as "5,3" for the hits
/// of two party packs.
/// </summary>
/// <param name="Thing">The first of its ids (<see cref="LevelId"/>).</param>
/// <param name="Element">Its name in documents.</param>
/// <param name="Text">The field of the level.</param>
/// <param name="Usual">What is saved if the field was left open.</param>
internal sealed record ThingCount(int Thing, string Element, TextOf Text, string Usual)
{
    /// <summary>In the order of the document.</summary>
    internal static readonly ThingCount[] All =
    [
        new(LevelId.HoneyJars, "ColorBlast", (EditorLevel level) => ref level.HoneyJarNeeds, "5"),
        new(LevelId.PretzelJar, "JarCounter", (EditorLevel level) => ref level.PretzelJarNeeds, "5"),
        new(LevelId.Counters, "counterObj", (EditorLevel level) => ref level.CounterStartCounts, "5"),
        new(LevelId.BigCounters, "counterBigObj", (EditorLevel level) => ref level.BigCounterStartCounts, "5"),
        new(LevelId.IceCreamMachine, "IceCreamFillerInterval", (EditorLevel level) => ref level.CupIntervals, "5"),
        new(LevelId.IceCreamMachine, "IceCreamFillerColumn", (EditorLevel level) => ref level.CupColumns, FromTop.AnyColumn),
        new(LevelId.IceBags, "ColorDiamond", (EditorLevel level) => ref level.IceBagCounts, ""),
        new(LevelId.PartyPack, "Partypack", (EditorLevel level) => ref level.PartyPackHits, "5"),
        new(LevelId.GiftBoxes, "GiftCounter", (EditorLevel level) => ref level.GiftBoxHits, "5"),
        new(LevelId.Locks, "LockCounter", (EditorLevel level) => ref level.LockKeyCounts, "1"),
        new(LevelId.ExtraMoves, "MoveAddValue", (EditorLevel level) => ref level.ExtraMoves, "5"),
    ];
}
