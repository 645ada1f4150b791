using System.Globalization;

namespace Pelloria.Game;

/// <summary>Things whose settings are saved only where the level has them.</summary>
internal enum Present
{
    HoneyBee,
    RocketBox,
    IceCreamMachine,
    Spider,
    BigCounter,
    GoodBug,
    BadBug,
    PowerGenerator,
    ColourGenerator,
    Mystery,
    PartyPack,
    Counter,
    CandyBag,
    HoneyJar,
    PretzelJar,
    IceBag,
    GiftBox,
    Lock,
    ExtraMoves,
    DoughnutBox,
}

/// <summary>Which things a level has: on its cells, or because they enter from the top.</summary>
internal sealed class Presence
{
    private const int Family = 7;

    /// <summary>First id and number of ids on a cell, then the same from the top; -1 for none.</summary>
    private static readonly (Present Thing, int Id, int Ids, int Top, int Tops)[] Table =
    [
        (Present.HoneyBee, LevelId.HoneyBees, Family, -1, 0),
        (Present.RocketBox, LevelId.RocketBoxes, Family, -1, 0),
        (Present.IceCreamMachine, LevelId.IceCreamFiller, 1, -1, 0),
        (Present.Spider, LevelId.Spider, 1, -1, 0),
        (Present.BigCounter, LevelId.BigCounters, Family, FromTopId.BigCounters, Family),
        (Present.GoodBug, LevelId.GoodBug, 1, FromTopId.GoodEgg, 1),
        (Present.GoodBug, LevelId.GoodEgg, 1, -1, 0),
        (Present.BadBug, LevelId.BadBug, 1, FromTopId.Wrappers, 1),
        (Present.BadBug, LevelId.BadEgg, 1, -1, 0),
        (Present.PowerGenerator, LevelId.PowerGenerators, Family, FromTopId.PowerGenerators, Family),
        (Present.ColourGenerator, LevelId.ColourGenerators, Family, -1, 0),
        (Present.Mystery, LevelId.Mysteries, Family, FromTopId.Mysteries, Family),
        (Present.PartyPack, LevelId.PartyPack, 1, FromTopId.PartyPack, 1),
        (Present.Counter, LevelId.Counters, Family, FromTopId.Counters, Family),
        (Present.CandyBag, LevelId.CandyBags, Family, FromTopId.CandyBags, Family),
        (Present.HoneyJar, LevelId.HoneyJars, Family, FromTopId.HoneyJars, Family),
        (Present.PretzelJar, LevelId.PretzelJar, 1, FromTopId.PretzelJar, 1),
        (Present.IceBag, LevelId.ColourDiamonds, Family, FromTopId.ColourDiamonds, Family),
        (Present.GiftBox, LevelId.GiftBoxes, Family, FromTopId.GiftBoxes, Family),
        (Present.Lock, LevelId.Locks, Family, -1, 0),
        (Present.ExtraMoves, LevelId.ExtraMoves, 1, FromTopId.ExtraMoves, 1),
        (Present.DoughnutBox, LevelId.DoughnutBox, 1, FromTopId.DoughnutBox, 1),
    ];

    private readonly HashSet<Present> found = [];

    internal bool this[Present thing] => found.Contains(thing);

    internal void Add(Present thing) => found.Add(thing);

    internal void AddFromCell(string id)
    {
        if (!int.TryParse(id, CultureInfo.InvariantCulture, out var number)) return;
        foreach (var row in Table)
            if (number >= row.Id && number < row.Id + row.Ids) found.Add(row.Thing);
    }

    internal void AddFromTop(int id)
    {
        foreach (var row in Table)
            if (id >= row.Top && id < row.Top + row.Tops) found.Add(row.Thing);
    }
}
