using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Party packs show how many hits they still take. At half of them a pack is seen to open. At zero a special comes out
/// of it and takes its place.
/// </summary>
/// <remarks>
/// As with other things that count down, the counts of a pack are texts below its scene object: <see cref="Number"/>,
/// which players see, and the hidden <see cref="Total"/>. Written boards set them there.
/// </remarks>
public sealed class PartyPacks : ThingOnBoard
{
    internal static ThingRules Rules =>
        new(Swappable | Matchable | PlainForBlasts | TakenByBomb | TakenByBlasts | RocketSpecial | KeepsStonesOff)
        {
            Hit = AtOnce((board, hit) => board.PartyPacks.Hit(hit.Cell)),
            Forms =
            [
                new(LevelId.PartyPack, "party-pack", at => at.Board.PartyPacks.Make(at.Piece, at.IsFromTop))
                {
                    Counts = new("Partypack", board => board.PartyPacks.partyPackHits),
                    FromTop =
                    [
                        FromTopKind.One(FromTopId.PartyPack) with
                        {
                            PieceCounts = FromTopKind.CountList.Second,
                        },
                    ],
                },
            ],
            Orders =
            [
                new(OrderId.PartyPack, "party-pack", board => board.PartyPacks.openedPartyPacks)
                {
                    RocketsSeek = PieceKind.PartyPack,
                },
            ],
        };

    private const string ClosedPicture = "party-pack",
        OpenPicture = "party-pack-open";

    /// <summary>The part of a pack that glitters, in one way on a closed pack and in another on an open one.</summary>
    private const string Glitter = "spleshObj";

    private const int PointsForPack = 500;

    /// <summary>
    /// What the level says of the packs that it places, and that have not been made yet: the hits of each.
    /// </summary>
    private readonly List<int> partyPackHits = [];

    public readonly List<SceneObject> PartyPacksOnBoard = [];

    /// <summary>Packs that have taken all their hits. They give their special with the next step.</summary>
    private readonly List<SceneObject> partyPacksToOpen = [];

    private readonly OrderTally openedPartyPacks = new();

    internal void Read(LevelDocument level) => Board.PartyPackSpecials.Read(level, packs: partyPackHits.Count);

    /// <summary>Turns a sweet into a pack.</summary>
    private void Make(SceneObject piece, bool fromTop)
    {
        const int anyColour = 0;
        Recolour(piece, anyColour);

        // A pack for a single hit is open from the start.
        var count = StartCount(fromTop ? FromTopId.PartyPack : null, partyPackHits);
        var isOpen = count < 2;
        SetPicture(piece, isOpen ? OpenPicture : ClosedPicture);
        piece.Name = piece.PlainName() + PieceNames.PartyPackMarker;
        piece.SetKind(PieceKind.PartyPack);
        ShowNumber(piece, count);
        Remember(piece, Total, count);
        Board.PartyPackSpecials.HideIn(piece);

        if (isOpen)
            AddOpenGlitter(piece);
        else
            AddPart(piece, "GamePlay/gift", Glitter, new Vector3(0, 0, -1));

        PartyPacksOnBoard.Add(piece);
        ResetPieceScale(piece);
        LoadSoundSet("PartyGiftPackSounds");
    }

    private static void ShowNumber(SceneObject pack, int count)
    {
        var label = AddPart(pack, "GamePlay/EasyFontContainer", Number, CountCorner with { Z = -0.01f });
        if (label != null)
            label.Require<TextView>().Text = Digits(count);
    }

    private static void AddOpenGlitter(SceneObject pack) =>
        AddPart(pack, "GamePlay/gift open", Glitter, new Vector3(0.2f, -0.25f, -0.5f));

    private void Hit(Cell cell)
    {
        if (cell.IsPlayable)
            CountDown(cell);
    }

    /// <summary>The pack on a cell takes a hit.</summary>
    internal void CountDown(Cell cell)
    {
        var pack = cell.Piece;
        if (pack == null || pack.CountOf(Number) is not { } hitsBefore)
            return;

        var hitsLeft = hitsBefore - 1;
        var isHalfDone = hitsLeft == pack.CountOf(Total) / 2;
        if (isHalfDone)
            ShowOpen(pack);

        pack.SetCount(Number, hitsLeft);
        if (hitsLeft > 0)
        {
            Board.TickOff(pack);
            return;
        }

        pack.ShowPart(Number, false);
        partyPacksToOpen.AddOnce(pack);
    }

    private static void ShowOpen(SceneObject pack)
    {
        SetPicture(pack, OpenPicture);
        Destroy(pack.Find(Glitter));
        AddOpenGlitter(pack);
    }

    /// <summary>
    /// Called in each step of a cascade. Packs whose number is no longer shown have taken all their hits.
    /// </summary>
    internal void FindReady() => NoteReady(PartyPacksOnBoard, partyPacksToOpen, pack => !ShowsNumber(pack));

    private static bool ShowsNumber(SceneObject pack) => pack.Find(Number) is { ActiveInTree: true };

    /// <summary>Each pack without hits left becomes its special.</summary>
    internal IEnumerator<Wait> Open()
    {
        foreach (var pack in partyPacksToOpen.ToList())
        {
            PartyPacksOnBoard.Remove(pack);
            if (pack == null || FindCell(pack) is not { } cell)
                continue;

            openedPartyPacks.Count++;
            AddPoints(PointsForPack);
            StartClip(GetSound("PartyGiftPackSounds", "Party_pack_Gift_Power"));
            ParticleSpawner.ParticlePool.Spawn("gift_box", position: pack.Position - Vector3.UnitZ);

            var special = Board.PartyPackSpecials.SpecialIn(pack);
            foreach (var part in (string[])[Glitter, Number, Total])
                pack.RemovePart(part);
            yield return StartRoutine(Unpack(cell, special));
            yield return Wait.Seconds(0.2f);
            NoteToMatch(cell);
        }

        partyPacksToOpen.Clear();
    }
}
