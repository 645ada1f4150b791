using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Party packs open at half their count, and give what is in them at its end.</summary>
public sealed class PartyPacks : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | Matchable | PlainForBlasts | TakenByBomb | TakenByBlasts
        | RocketSpecial | KeepsStonesOff)
    {
        Hit = AtOnce((board, hit) => board.PartyPacks.Hit(hit.Cell)),
        Forms =
        [
            new(LevelId.PartyPack, "party-pack", at => at.Board.PartyPacks.Make(at.Piece, at.IsFromTop, CountFromLevel))
            {
                Counts = new("Partypack", board => ref board.PartyPacks.partyPackHits),
                FromTop = [FromTopKind.One(FromTopId.PartyPack) with { PieceCounts = FromTopKind.CountList.Second }],
            },
        ],
        Orders =
        [
            new(OrderId.PartyPack, "party-pack", board => ref board.PartyPacks.partyPackCount, board => ref board.PartyPacks.partyPackText)
            {
                RocketsSeek = PieceKind.PartyPack,
            },
        ],
    };

    /// <summary>What the level says of those on the board: what is in them, and how many hits they take.</summary>
    private List<int> partyPackSpecialsOnBoard = [], partyPackHits = [];

    /// <summary>What is in all others, and how often.</summary>
    private List<int> partyPackSpecials = [];

    private List<float> partyPackSpecialChances = [];

    /// <summary>On the board, and those of them that give what is in them.</summary>
    public readonly List<SceneObject> PartyPacksOnBoard = [], PartyPacksToOpen = [];

    private int partyPackCount;
    private TextView? partyPackText;

    internal void Read(LevelDocument level)
    {
        partyPackSpecialsOnBoard = level.Powers("onBoardPowersGP", partyPackHits.Count);
        level.ReadChances("SurprisePowerList", ref partyPackSpecials, ref partyPackSpecialChances, "SurprisePowerProb");
    }

    /// <param name="hits">How many hits it takes; below 1 the level's lists decide.</param>
    private void Make(SceneObject piece, bool fromTop, string hits)
    {
        Recolour(piece, 0);
        var given = hits.ToIntOrDefault(0) >= 1 ? hits : CountFromLevel;
        var count = StartCount(fromTop ? FromTopId.PartyPack : null, given, partyPackHits);
        var isOpen = count.ToIntOrDefault(0) < 2;
        SetPicture(piece, isOpen ? "party-pack-open" : "party-pack");
        piece.Name = piece.PlainName() + ",ppObj";
        piece.SetKind(PieceKind.PartyPack);
        foreach (var name in (string[])[Number, Total])
        {
            var label = AddPart(piece, "GamePlay/EasyFontContainer", name, CountCorner with { Z = -0.01f });
            if (label != null) label.Require<TextView>().Text = count;
        }

        var total = piece.Find(Total);
        if (total != null)
        {
            total.Require<TextView>().Enabled = false;
            total.Tag = Digits(HiddenSpecial(partyPackSpecialsOnBoard, partyPackSpecials, partyPackSpecialChances, 2));
        }

        AddPart(piece, isOpen ? "GamePlay/gift open" : "GamePlay/gift", "spleshObj", isOpen ? new Vector3(0.2f, -0.25f, -0.5f) : new Vector3(0, 0, -1));
        PartyPacksOnBoard.Add(piece);
        ResetPieceScale(piece);
        LoadSoundSet("PartyGiftPackSounds");
    }

    private void Hit(Cell cell)
    {
        if (cell.IsPlayable) CountDown(cell);
    }

    /// <summary>A party pack opens at half its count and gives what is in it at the end.</summary>
    internal void CountDown(Cell cell)
    {
        var pack = cell.Piece;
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
        PartyPacksToOpen.AddOnce(pack);
    }

    internal void FindReady() => NoteReady(PartyPacksOnBoard, PartyPacksToOpen, pack => pack.Find(Number) is not { } number || !number.ActiveInTree);

    internal IEnumerator<Wait> Open()
    {
        foreach (var pack in PartyPacksToOpen.ToList())
        {
            PartyPacksOnBoard.Remove(pack);
            if (pack == null || FindCell(pack) is not { } cell) continue;
            partyPackCount++;
            AddPoints(500);
            StartClip(GetSound("PartyGiftPackSounds", "Party_pack_Gift_Power"));
            ParticleSpawner.ParticlePool.Spawn("gift_box", position: pack.Position - Vector3.UnitZ);
            var held = pack.Find(Total);
            var special = held == null ? 0 : held.TagNumber();
            foreach (var part in (string[])["spleshObj", Number, Total]) pack.RemovePart(part);
            yield return StartRoutine(Unpack(cell, special switch
            {
                SpecialType.SpecialSweet => SpecialType.RocketSquare,
                SpecialType.ExtraTime => SpecialType.ExtraMoves,
                _ => special,
            }));
            yield return Wait.Seconds(0.2f);
            NoteToMatch(cell);
        }

        PartyPacksToOpen.Clear();
    }
}
