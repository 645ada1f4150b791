using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Flowers lie among the sweets, and match only with each other. A match of flowers gathers in one of them, which
/// becomes a cookie doll. Dolls match only with each other, too, and such a match collects one doll for the goal.
/// </summary>
public sealed class Flowers : ThingOnBoard
{
    internal static ThingRules Row => new(HammerProof | Sweet | KeepsWebsOff | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => FlowerPicture,
        Forms =
        [
            new(LevelId.Flower, FlowerPicture, at => at.Board.Flowers.MakeFlower(at.Piece))
            {
                FromTop = [FromTopKind.Several(FromTopId.Flower) with { Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.Flower) }],
            },
        ],
    };

    internal static ThingRules DollRow => new(Sweet | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => DollPicture,
        Forms =
        [
            new(LevelId.CookieDoll, DollPicture, at => at.Board.Flowers.MakeDoll(at.Piece))
            {
                FromTop = [FromTopKind.Several(FromTopId.CookieDoll) with { Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.CookieDoll) }],
            },
        ],
    };

    /// <summary>The pictures of a flower, of a doll, and of a doll that is being collected.</summary>
    private const string FlowerPicture = "flower-1",
        DollPicture = "flower-2",
        CollectedDoll = "flower-3";

    /// <summary>The columns in which flowers and dolls enter from the top, if the level says how many come.</summary>
    internal readonly List<int> FlowerEntryColumns = [];

    /// <summary>Dolls that the goal still asks for.</summary>
    public int DollsLeft { get; private set; }

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    internal void SetGoal(int dolls, List<int> entryColumns)
    {
        DollsLeft = dolls;
        FlowerEntryColumns.AddRange(entryColumns);
    }

    private bool CanEnter(Cell cell, int id) =>
        !Board.FromTopRules.HasCounts(id) || FlowerEntryColumns.Contains(cell.Column);

    private void MakeFlower(SceneObject piece)
    {
        SetPicture(piece, FlowerPicture);
        piece.Name = FlowerName;
        piece.SetKind(PieceKind.Flower);
        ResetPieceScale(piece);
    }

    private void MakeDoll(SceneObject piece)
    {
        SetPicture(piece, DollPicture);
        piece.Name = DollName;
        piece.SetKind(PieceKind.CookieDoll);
        ResetPieceScale(piece);
    }

    /// <summary>
    /// Pieces match by their whole names. All flowers share one, whatever colour their sweets had, and so do all dolls.
    /// </summary>
    private static string FlowerName => NameOfFirstColour(",spObj1");

    private static string DollName => NameOfFirstColour(",spObj2");

    /// <summary>Whether a cell holds a flower or a doll.</summary>
    internal static bool IsOn(Cell cell) => HoldsKind(cell, PieceKind.Flower) || HoldsKind(cell, PieceKind.CookieDoll);

    private void Clear(PieceHit hit)
    {
        StartClip(BoardClips.Instance.CookieBreak);
        ExchangeColour(hit.Piece, Board.ColourBag.DrawColour(), isSpare: true);
        ClearCell(hit.Cell, hit.Piece);
    }

    /// <summary>
    /// The matched flowers fly into one of them, which becomes a doll. A long match makes a second doll of another one.
    /// </summary>
    /// <param name="group">The other flowers of the match.</param>
    /// <param name="isCrossing">The match is two lines that cross. They make a second doll as well.</param>
    internal void MatchFlowers(Cell flower, List<Cell> group, bool isCrossing = false)
    {
        const int longMatch = 4;
        Board.GatheredSweets.GatherInCell(group, flower);
        var second = isCrossing || group.Count >= longMatch ? group[0] : null;
        TurnIntoDoll(flower, second);
        // The others are cleared.
        if (second is not null)
            group.Remove(second);
    }

    /// <param name="second">Another flower that becomes a doll with it.</param>
    internal void TurnIntoDoll(Cell flower, Cell? second = null)
    {
        if (flower.Piece != null)
            ParticleSpawner.ParticlePool.Spawn("cream man blst", position: flower.Piece.Position - Vector3.UnitZ);
        BecomeDoll(flower);
        if (second is not null)
            BecomeDoll(second);
    }

    private void BecomeDoll(Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null)
            return;
        piece.Name = DollName;
        piece.SetKind(PieceKind.CookieDoll);
        SetPicture(piece, DollPicture);
        // A flower that flew into another one was hidden.
        ShowPicture(piece);
        Board.Unsettled.AddLanded(cell);
        Board.HitCell(cell, HitCause.Match);
    }

    /// <summary>A swap has matched dolls.</summary>
    /// <param name="doll">The one that is collected.</param>
    /// <param name="group">The others, which are cleared.</param>
    internal void MatchSwappedDolls(Cell doll, List<Cell> group)
    {
        List<Cell> all = [.. group, doll];
        if (HasCoveredDoll(all))
        {
            ClearWithOthers(doll, group);
            return;
        }

        Board.GatheredSweets.GatherInCell(all, doll);
        CollectMatchedDoll(doll);
    }

    /// <summary>Dolls have come to match as they fell.</summary>
    /// <param name="doll">The one that is collected.</param>
    /// <param name="groups">The others, which are cleared.</param>
    /// <param name="inspected">The cells that are looked at for covers.</param>
    internal void MatchFallenDolls(Cell doll, List<List<Cell>> groups, List<Cell> inspected)
    {
        if (HasCoveredDoll(inspected))
        {
            ClearWithOthers(doll, inspected);
            return;
        }

        foreach (var group in groups)
            Board.GatheredSweets.GatherInCell(group, doll);
        CollectMatchedDoll(doll);
    }

    /// <summary>A doll under a cover has to be freed first: until then, its match collects none.</summary>
    private static bool HasCoveredDoll(List<Cell> cells) =>
        cells.Exists(cell => !cell.IsPlayable && HoldsKind(cell, PieceKind.CookieDoll));

    private void ClearWithOthers(Cell doll, List<Cell> others)
    {
        ShowAsCollected(doll);
        others.Add(doll);
        Board.HitCell(doll, HitCause.Match);
    }

    internal void CollectMatchedDoll(Cell doll)
    {
        ShowAsCollected(doll);
        StartRoutine(CollectDoll(doll.Piece!));
        Board.HitCell(doll, HitCause.Match);
    }

    private static void ShowAsCollected(Cell doll) => doll.Piece!.Require<BoardSprite>().SetSprite(CollectedDoll);

    /// <summary>The doll counts at once, and its piece leaves the board. What is seen of it takes longer.</summary>
    public IEnumerator<Wait> CollectDoll(SceneObject doll)
    {
        // A doll that has left the board was counted then.
        if (FindCell(doll) is not { } cell)
            yield break;
        DollsLeft = Math.Max(DollsLeft - 1, 0);
        if (DollsLeft == 0)
            Board.Goals.Meet(Objective.Flowers);
        if (!IsWon)
            StartRoutine(Board.CookieDollFlight.Run(doll));
        yield return StartRoutine(Board.HitAsMatched(new PieceHit(cell, doll)));
    }

    /// <summary>Shows how many dolls the goal still asks for. Without any, it is met.</summary>
    public void UpdateDollsLeft()
    {
        DollsLeft = Math.Max(DollsLeft, 0);
        GoalPanel.ShowNumber(CountText, DollsLeft);
        if (DollsLeft > 0)
            return;
        Board.Goals.Meet(Objective.Flowers);
        Board.GoalTicks.TickObjective(CountText);
        StartRoutine(Board.Winning.WinBetweenMoves());
    }
}
