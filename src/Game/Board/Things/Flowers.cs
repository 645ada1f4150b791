using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Flowers ripen to cookie dolls, which are collected.</summary>
public sealed partial class Flowers : ThingOnBoard
{
    internal static ThingRules Row => new(HammerProof | Sweet | KeepsWebsOff | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => "flower-1",
        Forms =
        [
            new(LevelId.Flower, "flower-1", at => at.Board.Flowers.Make(at.Piece, 1))
            {
                FromTop = [FromTopKind.Often(FromTopId.Flower) with { Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.Flower) }],
            },
        ],
    };

    internal static ThingRules DollRow => new(Sweet | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => DollPicture,
        Forms =
        [
            new(LevelId.CookieDoll, DollPicture, at => at.Board.Flowers.Make(at.Piece, 2))
            {
                FromTop = [FromTopKind.Often(FromTopId.CookieDoll) with { Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.CookieDoll) }],
            },
        ],
    };

    /// <summary>The text beside their goal that says how many are left.</summary>
    internal static BoardText Text => board => ref board.Flowers.dollText;

    private const string DollPicture = "flower-2", RipeDoll = "flower-3", DollMarker = ",spObj2";

    internal readonly List<int> FlowerEntryColumns = [];

    /// <summary>Dolls still to collect.</summary>
    public int DollsLeft;

    private TextView? dollText;

    internal void SetGoal(int dolls, List<int> entryColumns)
    {
        DollsLeft = dolls;
        FlowerEntryColumns.AddRange(entryColumns);
    }

    private bool CanEnter(Cell cell, int id) => !Board.FromTop.HasCounts(id) || FlowerEntryColumns.Contains(cell.Column);

    /// <param name="form">1 a bud, 2 an open flower.</param>
    private void Make(SceneObject piece, int form)
    {
        if (form is 1 or 2)
        {
            SetPicture(piece, "flower-" + Digits(form));
            piece.Name = NameOfFirstColour(",spObj" + Digits(form));
            piece.SetKind(form == 1 ? PieceKind.Flower : PieceKind.CookieDoll);
        }

        ResetPieceScale(piece);
    }

    internal static bool IsOn(Cell cell) =>
        HoldsKind(cell, PieceKind.Flower) || HoldsKind(cell, PieceKind.CookieDoll);

    private void Clear(PieceHit hit)
    {
        Board.Sweets.CountCleared(hit.Cell, false);
        Board.Sweets.CountLanded(hit.Cell);
        StartClip(BoardClips.Instance.CookieBreak);
        ExchangeColour(hit.Piece, Board.DrawColour(), true);
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>The match flies into the flower, which becomes a cookie doll; a long one makes a second doll.</summary>
    /// <param name="isCrossing">Two lines that cross make a second doll as well.</param>
    internal void Ripen(Cell flower, List<Cell> group, bool isCrossing = false)
    {
        const int longMatch = 4;
        Board.MatchResolver.GatherInCell(group, flower);
        var second = isCrossing || group.Count >= longMatch ? group[0] : null;
        ConvertToCookieDoll(flower, second);
        if (second is not null) group.Remove(second);
    }

    /// <summary>Makes dolls of a flower and, after a large match, of one of its sweets.</summary>
    internal void ConvertToCookieDoll(Cell flower, Cell? second)
    {
        if (flower.Piece != null)
            ParticleSpawner.ParticlePool.Spawn("cream man blst", position: flower.Piece.Position - Vector3.UnitZ);
        MakeDoll(flower);
        if (second is not null) MakeDoll(second);
    }

    private void MakeDoll(Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null) return;
        var colour = Board.ColourBag.Colours[0];
        piece.Name = PieceNames.NamePrefix + Digits(colour) + DollMarker;
        piece.SetKind(PieceKind.CookieDoll);
        SetPicture(piece, DollPicture);
        // A sweet that flew into the flower was switched off.
        ShowPicture(piece);
        Board.Unsettled.AddLanded(cell);
        Board.HitCell(cell, hitsNeighbours: true, fromMatch: true);
    }

    internal void MatchDoll(Cell doll, List<Cell> group, List<Cell> all)
    {
        if (all.TrueForAll(cell => cell.IsPlayable || !HoldsKind(cell, PieceKind.CookieDoll)))
        {
            Board.MatchResolver.GatherInCell(all, doll);
            CollectDoll(doll);
            return;
        }

        // A doll under a cover has to be freed first.
        doll.Piece!.Require<BoardSprite>().SetSprite(RipeDoll);
        group.Add(doll);
        Board.HitCell(doll, hitsNeighbours: true, fromMatch: true);
    }

    /// <param name="inspected">Dolls among these must be free, or this one is not collected yet.</param>
    internal void MatchFallenDoll(Cell doll, List<List<Cell>> groups, List<Cell> inspected)
    {
        doll.Piece!.Require<BoardSprite>().SetSprite(RipeDoll);
        if (inspected.TrueForAll(cell => cell.IsPlayable || !HoldsKind(cell, PieceKind.CookieDoll)))
        {
            foreach (var group in groups) Board.MatchResolver.GatherInCell(group, doll);
            StartRoutine(CollectRipeDoll(doll.Piece!));
        }
        else inspected.Add(doll);

        Board.HitCell(doll, hitsNeighbours: true, fromMatch: true);
    }

    internal void CollectDoll(Cell doll)
    {
        doll.Piece!.Require<BoardSprite>().SetSprite(RipeDoll);
        StartRoutine(CollectRipeDoll(doll.Piece!));
        Board.HitCell(doll, hitsNeighbours: true, fromMatch: true);
    }

    public void UpdateDollsLeft()
    {
        DollsLeft = Math.Max(DollsLeft, 0);
        Goals.ShowNumber(dollText, DollsLeft);
        if (DollsLeft > 0) return;
        Board.Goals.Meet(Objective.Flowers);
        Board.Goals.TickRow(dollText);
        StartRoutine(Board.CloseIfWonWhenIdle());
    }
}
