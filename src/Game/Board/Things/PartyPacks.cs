using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Party packs open at half their count, and give what is in them at its end.</summary>
public sealed class PartyPacks : ThingOnBoard
{
    internal static Thing Row => new(Swappable | Matchable | PlainForBlasts | TakenByBomb | TakenByBlasts
        | RocketSpecial | KeepsStonesOff)
    {
        Hit = AtOnce((board, hit) => board.PartyPacks.Hit(hit.Cell)),
        Forms =
        [
            new(LevelId.PartyPack, "party-pack", at => at.Board.PartyPacks.GeneratePartypackObj(at.Candy, at.IsFromTop, CountFromLevel))
            {
                Counts = new("Partypack", board => ref board.PartyPacks.partypackCountList),
                FromTop = [FromTopKind.One(FromTopId.PartyPack) with { Pieces = FromTopKind.Counter.Second }],
            },
        ],
        Orders =
        [
            new(OrderId.PartyPack, "party-pack", board => ref board.PartyPacks.partypackObjCounter, board => ref board.PartyPacks.partypackTxt)
            {
                RocketsSeek = ObjectKind.PartyPack,
            },
        ],
    };

    /// <summary>What the level says of those on the board: what is in them, and how many hits they take.</summary>
    private List<int> GiftPackOnBoardPowersList = [], partypackCountList = [];

    /// <summary>What is in all others, and how often.</summary>
    private List<int> surprisePowersList = [];

    private List<float> surprisePowersProb = [];

    /// <summary>On the board, and those of them that give what is in them.</summary>
    public readonly List<SceneObject> partypackContainer = [], generatePartypack = [];

    private int partypackObjCounter;
    private TextView? partypackTxt;

    internal void Read(LevelDocument level)
    {
        GiftPackOnBoardPowersList = level.Powers("onBoardPowersGP", partypackCountList.Count);
        level.ReadChances("SurprisePowerList", ref surprisePowersList, ref surprisePowersProb, "SurprisePowerProb");
    }

    /// <param name="fromJellyCount">How many hits it takes; below 1 the level's lists decide.</param>
    private void GeneratePartypackObj(SceneObject Candy, bool fromTop, string fromJellyCount)
    {
        Recolour(Candy, 0);
        var given = fromJellyCount.TryParseInt(0) >= 1 ? fromJellyCount : CountFromLevel;
        var count = StartCount(fromTop ? FromTopId.PartyPack : null, given, partypackCountList);
        var isOpen = count.TryParseInt(0) < 2;
        SetPicture(Candy, isOpen ? "party-pack-open" : "party-pack");
        Candy.Name = Candy.PlainName() + ",ppObj";
        Candy.SetKind(ObjectKind.PartyPack);
        foreach (var name in (string[])[Number, Total])
        {
            var label = AddPart(Candy, "GamePlay/EasyFontContainer", name, CountCorner with { Z = -0.01f });
            if (label != null) label.Require<TextView>().Text = count;
        }

        var total = Candy.Find(Total);
        if (total != null)
        {
            total.Require<TextView>().Enabled = false;
            total.Tag = Digits(HiddenPower(GiftPackOnBoardPowersList, surprisePowersList, surprisePowersProb, 2));
        }

        AddPart(Candy, isOpen ? "GamePlay/gift open" : "GamePlay/gift", "spleshObj", isOpen ? new Vector3(0.2f, -0.25f, -0.5f) : new Vector3(0, 0, -1));
        partypackContainer.Add(Candy);
        setCandyScale(Candy);
        LoadSoundPrefeb("PartyGiftPackSounds");
    }

    private void Hit(BlockManager cell)
    {
        if (cell.IsPlayable) CountDown(cell);
    }

    /// <summary>A party pack opens at half its count and gives what is in it at the end.</summary>
    internal void CountDown(BlockManager cell)
    {
        var pack = cell._Candy;
        if (pack == null || pack.CountOf(Number) is not { } count) return;
        count--;
        if (pack.CountOf(Total) / 2 == count)
        {
            SetPicture(pack, "party-pack-open");
            Destroy(pack.Find("spleshObj"));
            var open = Templates.Load("GamePlay/gift open")?.Spawn(pack);
            if (open != null)
            {
                open.Name = "spleshObj";
                open.LocalPosition = new Vector3(0.2f, -0.25f, -0.5f);
            }
        }

        pack.SetCount(Number, count);
        if (count > 0)
        {
            TickOff(pack);
            return;
        }

        pack.ShowPart(Number, false);
        generatePartypack.AddOnce(pack);
    }

    internal void FindReady() => NoteReady(partypackContainer, generatePartypack, pack => pack.Find(Number) is not { } number || !number.ActiveInTree);

    internal IEnumerator<Wait> Open()
    {
        foreach (var pack in generatePartypack.ToList())
        {
            partypackContainer.Remove(pack);
            if (pack == null || returnBlockForCandy(pack) is not { } cell) continue;
            partypackObjCounter++;
            AddPoints(500, cell);
            StartClip(getSound("PartyGiftPackSounds", "Party_pack_Gift_Power"));
            ParticleSpawner.ParticlePool.Spawn("gift_box", position: pack.Position - Vector3.UnitZ);
            var held = pack.Find(Total);
            var power = held == null ? 0 : held.TagNumber();
            foreach (var part in (string[])["spleshObj", Number, Total]) pack.RemovePart(part);
            yield return StartRoutine(Unpack(cell, power switch
            {
                PowerType.Special => PowerType.RocketSquare,
                PowerType.ExtraTime => PowerType.ExtraMoves,
                _ => power,
            }));
            yield return Wait.Seconds(0.2f);
            affectedBlockTemp.AddOnce(cell);
        }

        generatePartypack.Clear();
    }
}
