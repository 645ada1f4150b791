using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Party packs show how many hits they still take. At half of them a pack is seen to open. At zero a special comes out
/// of it and takes its place.
/// </summary>
public sealed class PartyPacks : BoardThing
{
    /// <summary>The part of a pack that glitters, in one way on a closed pack and in another on an open one.</summary>
    private const string Glitter = "spleshObj";

    /// <summary>The hidden text in which a pack remembers how many hits it takes in all.</summary>
    private const string Total = "total";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForPack = 500;

    /// <summary>
    /// What the level says of the packs that it places, and that have not been made yet: the hits of each.
    /// </summary>
    private readonly List<int> partyPackHits = [];

    /// <summary>Packs that have taken all their hits. They open with the next step.</summary>
    private readonly List<SceneObject> partyPacksToOpen = [];

    private readonly OrderTally openedPartyPacks = new();

    internal void Read(LevelDocument level) => Board.PartyPackSpecials.Read(level, packs: partyPackHits.Count);

    // ---- Making ----

    private void Make(SceneObject piece, bool fromTop)
    {
        const int anyColour = 0;
        Recolour(piece, anyColour);
        piece.Name = piece.PlainName() + PieceNames.PartyPackMarker;
        piece.SetKind(PieceKind.PartyPack);
        Board.PartyPackSpecials.Fill(piece);

        // The number that players see goes down with each hit. The total stays, and tells when half is done.
        var hits = StartCount(fromTop ? FromTopId.PartyPack : null, partyPackHits);
        ShowNumber(piece, hits);
        piece.AddHiddenNumber(Total, hits);
        if (hits > 1)
            ShowClosed(piece);
        else
            ShowOpen(piece);

        ResetPieceScale(piece);
        LoadSoundSet("PartyGiftPackSounds");
    }

    private static void ShowNumber(SceneObject pack, int hits)
    {
        var label = AddPart(pack, "GamePlay/EasyFontContainer", CountPart, CountCorner with { Z = -0.01f });
        if (label != null)
            label.Require<TextView>().Text = FormatNumber(hits);
    }

    private static void ShowClosed(SceneObject pack)
    {
        SetPicture(pack, "party-pack");
        AddPart(pack, "GamePlay/gift", Glitter, new Vector3(0, 0, -1));
    }

    private static void ShowOpen(SceneObject pack)
    {
        SetPicture(pack, "party-pack-open");
        Destroy(pack.Find(Glitter));
        AddPart(pack, "GamePlay/gift open", Glitter, new Vector3(0.2f, -0.25f, -0.5f));
    }

    // ---- Hits ----

    /// <summary>The pack on a cell takes a hit, unless something covers it.</summary>
    internal void Hit(Cell cell)
    {
        var pack = cell.Piece;
        if (!cell.IsPlayable || pack == null || pack.GetNumber(CountPart) is not { } hitsBefore)
            return;

        var hitsLeft = hitsBefore - 1;
        pack.SetNumber(CountPart, hitsLeft);
        // Half of an odd number is rounded down: a pack of 5 hits opens when it has 2 left.
        if (hitsLeft == pack.GetNumber(Total) / 2)
            ShowOpen(pack);

        if (hitsLeft > 0)
        {
            Board.ShowCountDown(pack);
            return;
        }

        pack.ShowPart(CountPart, false);
        partyPacksToOpen.AddOnce(pack);
    }

    // ---- Opening ----

    /// <summary>Each pack without hits left becomes its special.</summary>
    internal IEnumerator<Wait> Open()
    {
        foreach (var pack in ReadyThings.Take(partyPacksToOpen))
        {
            if (pack == null || !pack.IsKind(PieceKind.PartyPack) || FindCell(pack) is not { } cell)
                continue;

            openedPartyPacks.Count++;
            AddPoints(PointsForPack);
            PlaySound(GetSound("PartyGiftPackSounds", "Party_pack_Gift_Power"));
            ParticleSpawner.ParticlePool.Spawn("gift_box", position: pack.Position - Vector3.UnitZ);

            var special = Board.PartyPackSpecials.SpecialIn(pack);
            foreach (var part in (string[])[Glitter, CountPart, Total])
                pack.RemovePart(part);
            yield return StartRoutine(RevealSpecial(cell, special));
            yield return Wait.Seconds(0.2f);
            QueueMatchCheck(cell);
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(Swappable | Matchable | PlainForBlasts | ClearedByBomb | ClearedByBlasts | RocketSpecial | BlocksStones)
        {
            Hit = AtOnce((board, hit) => board.PartyPacks.Hit(hit.Cell)),
            Forms =
            [
                new(LevelId.PartyPack, "party-pack", at => at.Board.PartyPacks.Make(at.Piece, at.IsFromTop))
                {
                    Counts = new("Partypack", board => board.PartyPacks.partyPackHits),
                    FromTop = [FromTopKind.Group(FromTopId.PartyPack)],
                },
            ],
            Orders =
            [
                new(OrderId.PartyPack, "party-pack", board => board.PartyPacks.openedPartyPacks)
                {
                    RocketTargetKind = PieceKind.PartyPack,
                },
            ],
        };
}
