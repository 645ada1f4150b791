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
    /// <summary>By the first id of their forms.</summary>
    private static readonly Dictionary<int, Present> Things = new()
    {
        [LevelId.HoneyBees] = Present.HoneyBee,
        [LevelId.RocketBoxes] = Present.RocketBox,
        [LevelId.IceCreamFiller] = Present.IceCreamMachine,
        [LevelId.Spider] = Present.Spider,
        [LevelId.BigCounters] = Present.BigCounter,
        [LevelId.GoodBug] = Present.GoodBug,
        [LevelId.GoodEgg] = Present.GoodBug,
        [LevelId.BadBug] = Present.BadBug,
        [LevelId.BadEgg] = Present.BadBug,
        [LevelId.PowerGenerators] = Present.PowerGenerator,
        [LevelId.ColourGenerators] = Present.ColourGenerator,
        [LevelId.Mysteries] = Present.Mystery,
        [LevelId.PartyPack] = Present.PartyPack,
        [LevelId.Counters] = Present.Counter,
        [LevelId.CandyBags] = Present.CandyBag,
        [LevelId.HoneyJars] = Present.HoneyJar,
        [LevelId.PretzelJar] = Present.PretzelJar,
        [LevelId.ColourDiamonds] = Present.IceBag,
        [LevelId.GiftBoxes] = Present.GiftBox,
        [LevelId.Locks] = Present.Lock,
        [LevelId.ExtraMoves] = Present.ExtraMoves,
        [LevelId.DoughnutBox] = Present.DoughnutBox,
    };

    private readonly HashSet<Present> found = [];

    internal bool this[Present thing] => found.Contains(thing);

    internal void Add(Present thing) => found.Add(thing);

    internal void AddFromCell(string id)
    {
        if (int.TryParse(id, CultureInfo.InvariantCulture, out var number)) Add(Form.Of(number));
    }

    internal void AddFromTop(int id)
    {
        Add(FromTopKind.Of(id)?.Form);
        if (id == FromTopId.Wrappers) found.Add(Present.BadBug);
    }

    private void Add(Form? form)
    {
        if (form is not null && Things.TryGetValue(form.Id, out var thing)) found.Add(thing);
    }
}
