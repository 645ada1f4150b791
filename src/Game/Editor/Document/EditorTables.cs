namespace Pelloria.Game;

internal delegate ref string TextOf(EditorLevel level);

internal delegate ref bool FlagOf(EditorLevel level);

/// <summary>One property of the objects of a kind: its element, and the list that has an entry for each object.</summary>
/// <param name="Pad">What slots beyond the document hold.</param>
/// <param name="IsKey">An object without it is not saved.</param>
/// <param name="IsSize">A size, or the number of a shape with 10 before it.</param>
internal sealed record SlotList(string Element, Func<EditorLevel, List<string>> Of, string Pad = "-1", bool IsKey = true, bool IsSize = false, char Between = ',');

/// <summary>The objects of one kind that cover several cells.</summary>
/// <param name="Used">The switch of the kind; none where each filled slot counts.</param>
/// <param name="Cells">What an object covers, counted from its place.</param>
/// <param name="IsShape">Whether the sizes of a slot are numbers of shapes.</param>
internal sealed record SlotGroup(FlagOf? Used, SlotList[] Lists, Func<EditorLevel, int, (int Row, int Column)[]> Cells, Func<EditorLevel, List<bool>>? IsShape = null,
    int Slots = EditorLevel.Slots)
{
    /// <summary>The game refuses those that stick out of the board; others it cuts at the edge.</summary>
    internal bool IsWhole { get; init; }

    private const string ShapeMark = "10";

    internal static readonly SlotGroup Birds = new((EditorLevel level) => ref level.princess,
    [
        new("PrincessBlockX", level => level.princessX), new("PrincessBlockY", level => level.princessY),
        new("PrincessSizeRow", level => level.princessRow, IsSize: true), new("PrincessSizeCol", level => level.princessCol, IsSize: true),
    ], (level, slot) => level.customDesign[slot] ? GameProcess.BirdShape(Number(level.princessRow, slot)) : GameProcess.Block(Number(level.princessRow, slot), Number(level.princessCol, slot)),
        level => level.customDesign);

    internal static readonly SlotGroup Honeycombs = new((EditorLevel level) => ref level.shapedHC,
    [
        new("ShapedHCBlockX", level => level.shapedHCX), new("ShapedHCBlockY", level => level.shapedHCY),
        new("ShapedHCSizeRow", level => level.shapedHCRow, IsSize: true), new("ShapedHCSizeCol", level => level.shapedHCCol, IsSize: true),
        new("ShapedHCColor", level => level.shapedHCColor), new("ShapedHCCount", level => level.shapedHCCount),
    ], (level, slot) => LevelReader.Honeycombs.GetValueOrDefault((ShapeMark + level.shapedHCRow[slot]).TryParseInt(0), []), level => level.customShapedHC) { IsWhole = true };

    internal static readonly SlotGroup Rings = new((EditorLevel level) => ref level.ringggUsed,
    [
        new("RingBlockX", level => level.ringggX), new("RingBlockY", level => level.ringggY),
        new("RingSizeRow", level => level.ringggRow, IsSize: true), new("RingSizeCol", level => level.ringggCol, IsSize: true),
        new("RingColourId", level => level.ringggCandyId, "", IsKey: false, Between: ';'),
        new("RingColourCount", level => level.ringggCandyCount, "", IsKey: false, Between: ';'),
    ], (level, slot) => GameProcess.Square(Number(level.ringggRow, slot)), level => level.customRinggg) { IsWhole = true };

    internal static readonly SlotGroup BigBombRings = new((EditorLevel level) => ref level.newringggUsed,
    [
        new("newRingBlockX", level => level.newringggX), new("newRingBlockY", level => level.newringggY),
        new("newRingSizeRow", level => level.newringggRow, IsSize: true), new("newRingSizeCol", level => level.newringggCol, IsSize: true),
        new("newRingColourId", level => level.newringggCandyId, "", IsKey: false, Between: ';'),
        new("newRingColourCount", level => level.newringggCandyCount, "", IsKey: false, Between: ';'),
    ], (level, slot) => GameProcess.Square(Number(level.newringggRow, slot)), level => level.customnewRinggg) { IsWhole = true };

    internal static readonly SlotGroup JamSlices = new((EditorLevel level) => ref level.jamSliceObjUsed,
    [
        new("JamSliceBlockX", level => level.jamSliceObjX), new("JamSliceBlockY", level => level.jamSliceObjY),
        new("JamSliceCount", level => level.jamSliceObjCount, "5", IsKey: false),
        new("JamSliceColor", level => level.jamSliceObjColor, "", IsKey: false, Between: ';'),
    ], (_, _) => GameProcess.Block(2, 2)) { IsWhole = true };

    internal static readonly SlotGroup Popsicles = new((EditorLevel level) => ref level.iceCreamUsed,
    [
        new("IceCreamBlockX", level => level.iceCreamX), new("IceCreamBlockY", level => level.iceCreamY),
        new("IceCreamShape", level => level.iceCreamShape), new("IceCreamBlockHealth", level => level.iceCreamCount),
    ], (level, slot) => GameProcess.PopsicleShape(Number(level.iceCreamShape, slot)));

    internal static readonly SlotGroup BigBombs = new((EditorLevel level) => ref level.bigBombUsed,
    [
        new("BigBombBlockX", level => level.bigBombX), new("BigBombBlockY", level => level.bigBombY), new("BigBombShape", level => level.bigBombShape),
        new("BigBombColumn", level => level.bigBombColumn, IsKey: false, Between: ';'),
    ], (level, slot) => GameProcess.Square(Number(level.bigBombShape, slot)));

    internal static readonly SlotGroup Cones = new((EditorLevel level) => ref level.isCone,
    [
        new("coneBlockX", level => level.coneX), new("coneBlockY", level => level.coneY),
        new("coneSizeRow", level => level.coneRow, IsSize: true), new("coneSizeCol", level => level.coneCol, IsSize: true),
        new("coneVariationId", level => level.coneVariationId, IsSize: true),
    ], (level, slot) => GameProcess.ConeShape(Number(level.coneRow, slot)), level => level.customCone, EditorLevel.ConeSlots);

    internal static readonly SlotGroup BigWorms = new((EditorLevel level) => ref level.BigWormUsed,
    [
        new("ringggWormX", level => level.ringggWormX), new("ringggWormY", level => level.ringggWormY), new("RingBlockHealth", level => level.ringggHealth, "4"),
    ], (_, _) => GameProcess.Block(2, 2));

    internal static readonly SlotGroup GoodAreas = new(null,
    [
        new("posAreaX", level => level.posAreaX), new("posAreaY", level => level.posAreaY),
        new("posAreaWidth", level => level.posAreaWidth), new("posAreaHeight", level => level.posAreaHeight),
    ], (level, slot) => GameProcess.Block(Number(level.posAreaHeight, slot), Number(level.posAreaWidth, slot))) { IsWhole = true };

    internal static readonly SlotGroup HiddenObjects = new((EditorLevel level) => ref level.hiddenObj,
    [
        new("hiddenObjBlockX", level => level.hiddenObjX), new("hiddenObjBlockY", level => level.hiddenObjY),
        new("hiddenObjBlockType", level => level.hiddenObjType, IsKey: false),
    ], (level, slot) => level.hiddenObjType[slot] == "1" ? GameProcess.Block(3, 1) : GameProcess.Block(1, 3)) { IsWhole = true };

    internal static readonly SlotGroup Bears = new((EditorLevel level) => ref level.bears,
    [
        new("bearsBlockX", level => level.bearsX), new("bearsBlockY", level => level.bearsY),
        new("bearsSizeRow", level => level.bearsRow, IsSize: true), new("bearsSizeCol", level => level.bearsCol, IsSize: true),
    ], (level, slot) => GameProcess.Strip(Number(level.bearsRow, slot)), level => level.customBears) { IsWhole = true };

    internal static readonly SlotGroup Worms = new((EditorLevel level) => ref level.worms,
    [
        new("wormsBlockX", level => level.wormsX), new("wormsBlockY", level => level.wormsY),
        new("wormsSizeRow", level => level.wormsRow, IsSize: true), new("wormsSizeCol", level => level.wormsCol, IsSize: true),
    ], (level, slot) => GameProcess.Strip(Number(level.wormsRow, slot)), level => level.customWorms);

    private static int Number(List<string> texts, int slot) => texts[slot].TryParseInt(0);

    private SlotList? FirstSize => Array.Find(Lists, list => list.IsSize);

    /// <summary>Slots that say all that an object needs. What is no number counts as not said.</summary>
    internal List<int> Complete(EditorLevel level)
    {
        var keys = Lists.Where(list => list.IsKey).Select(list => list.Of(level)).ToArray();
        return [.. Enumerable.Range(0, Slots).Where(slot => Array.TrueForAll(keys, key => slot < key.Count && key[slot].TryParseInt(-1) >= 0))];
    }

    /// <summary>The cell from which the object is counted.</summary>
    internal (int Row, int Column) Place(EditorLevel level, int slot) => (Lists[0].Of(level)[slot].TryParseInt(-1), Lists[1].Of(level)[slot].TryParseInt(-1));

    internal string Write(EditorLevel level, SlotList list, int slot)
    {
        var text = list.Of(level) is var texts && slot < texts.Count ? texts[slot] : list.Pad;
        // Beside the number of a shape the width may be left at 0.
        return list.IsSize && text != "0" && IsShape!(level)[slot] ? ShapeMark + text : text;
    }

    /// <summary>Takes the entries of one property; what is longer than the document stays open.</summary>
    internal void Read(EditorLevel level, SlotList list, IEnumerable<string> entries)
    {
        var texts = list.Of(level);
        texts.Clear();
        foreach (var entry in entries)
        {
            var isShape = list.IsSize && entry.TryParseInt(0) > 100;
            // A plain size stays one when the level is saved again. The first of the sizes says which it is.
            if (list == FirstSize && texts.Count < Slots) IsShape!(level)[texts.Count] = isShape;
            texts.Add(isShape ? entry.Trim()[ShapeMark.Length..] : entry);
        }

        while (texts.Count <= Slots) texts.Add(list.Pad);
    }
}

/// <summary>What may come, and how often: a list of choices that are on, and beside it one of percentages.</summary>
/// <param name="Codes">What the document calls each choice; none where it writes their numbers.</param>
/// <param name="Used">Its switch, if there is one.</param>
/// <param name="MustAddUp">To 100.</param>
internal sealed record ChanceList(
    string Element, string Shares, Func<EditorLevel, List<bool>> On, Func<EditorLevel, List<string>> Weights, int[]? Codes = null,
    FlagOf? Used = null, bool MustAddUp = true)
{
    /// <summary>A code of older levels, and what it is called now.</summary>
    internal (int Old, int New)? OldCode { get; init; }

    private static readonly int[] FivePowers = [1, 2, 3, 4, 5], SurprisePowers = [1, 2, 3, 4, 9, 10, 11];

    internal static readonly ChanceList BigBombRings = new("newRingggPowerList", "newRingggPowerProb", level => level.newRingggPowerList, level => level.newRingggPowerProb, FivePowers);

    internal static readonly ChanceList Spiders = new("spiderSurprise", "spiderSurpriseProb", level => level.spiderSurprise, level => level.spiderSurpriseProb,
        Used: (EditorLevel level) => ref level.spiderProb, MustAddUp: false);

    internal static readonly ChanceList BigCounters = new("dirForMegaBlast", "dirForMegaBlastProb", level => level.dirForMegaBlast, level => level.dirForMegaBlastProb);

    internal static readonly ChanceList GoodBugs = new("PosBugSurprise", "PosBugSurpriseProb", level => level.posBugSurprise, level => level.posBugSurpriseProb,
        Used: (EditorLevel level) => ref level.PosBugProb);

    internal static readonly ChanceList PowerGenerators = new("powerGeneratorPowerList", "powerGeneratorPowerProb", level => level.powerGeneratorPowerList,
        level => level.powerGeneratorPowerProb, FivePowers, MustAddUp: false);

    internal static readonly ChanceList GoodMysteries = new("posMysterySurprise", "posMysterySurpriseProb", level => level.posMysterySurprise, level => level.posMysterySurpriseProb,
        Used: (EditorLevel level) => ref level.PosMystery);

    internal static readonly ChanceList BadMysteries = new("negMysterySurprise", "negMysterySurpriseProb", level => level.negMysterySurprise, level => level.negMysterySurpriseProb,
        Used: (EditorLevel level) => ref level.NegMystery);

    internal static readonly ChanceList FirstBoss = new("bossAttacksList", "bossAttacksListProb", level => level.boss1AttacksList, level => level.boss1AttacksListProb,
        Used: (EditorLevel level) => ref level.Boss1AttackProb);

    internal static readonly ChanceList SecondBoss = new("boss2AttacksList", "boss2AttacksListProb", level => level.boss2AttacksList, level => level.boss2AttacksListProb,
        Used: (EditorLevel level) => ref level.Boss2AttackProb, MustAddUp: false);

    internal static readonly ChanceList Counters = new("NegBugSurprise", "NegBugSurpriseProb", level => level.negBugSurprise, level => level.negBugSurpriseProb,
        Used: (EditorLevel level) => ref level.NegBugProb);

    internal static readonly ChanceList CandyBags = new("CandyBagPowerList", "CandyBagPowerProb", level => level.candyBagPowerList, level => level.candyBagPowerProb, FivePowers);

    internal static readonly ChanceList GoodAreas = new("PosAreaPowerList", "PosAreaPowerProb", level => level.PosAreaPowerList, level => level.PosAreaPowerProb, FivePowers);

    internal static readonly ChanceList PowerBlocks = new("PowerblockPowerList", "PowerblockPowerProb", level => level.powerBlockPowerList, level => level.powerBlockPowerProb, SurprisePowers);

    internal static readonly ChanceList PartyPacks = new("SurprisePowerList", "SurprisePowerProb", level => level.powerList, level => level.powerProb, SurprisePowers);

    internal static readonly ChanceList GiftBoxes = new("giftPowerList", "giftPowerProb", level => level.giftPowerList, level => level.giftPowerProb, [1, 2, 3, 4, 12, 10]) { OldCode = (9, 12) };

    /// <summary>Those that are read like any other: by their names, wherever they stand.</summary>
    internal static readonly ChanceList[] All =
    [
        BigBombRings, Spiders, BigCounters, GoodBugs, PowerGenerators, GoodMysteries, BadMysteries, FirstBoss, SecondBoss, Counters, CandyBags, GoodAreas, PowerBlocks, PartyPacks, GiftBoxes,
    ];

    internal string Code(int choice) => (Codes?[choice] ?? choice).ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>-1 for what is no choice here.</summary>
    internal int Choice(int code, EditorLevel level)
    {
        if (OldCode is var (old, now) && code == old) code = now;
        return Codes is not null ? Array.IndexOf(Codes, code) : code < On(level).Count ? code : -1;
    }
}

/// <summary>Where the ice bags of each colour enter.</summary>
internal static class IceBagColumns
{
    internal static readonly (string Element, TextOf Columns)[] All =
    [
        ("BlueDiamondEntryCol", (EditorLevel level) => ref level.blueDiamondEntryCol), ("OrangeDiamondEntryCol", (EditorLevel level) => ref level.orangeDiamondEntryCol),
        ("PurpleDiamondEntryCol", (EditorLevel level) => ref level.purpleDiamondEntryCol), ("YellowDiamondEntryCol", (EditorLevel level) => ref level.yellowDiamondEntryCol),
        ("GreenDiamondEntryCol", (EditorLevel level) => ref level.greenDiamondEntryCol), ("RedDiamondEntryCol", (EditorLevel level) => ref level.redDiamondEntryCol),
        ("PinkDiamondEntryCol", (EditorLevel level) => ref level.pinkDiamondEntryCol),
    ];
}
