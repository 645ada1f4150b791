using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Cookie dolls come from matched <see cref="Flowers"/>. They match only with each other, and each such match collects
/// one doll for the goal.
/// </summary>
public sealed class CookieDolls : ThingOnBoard
{
    internal static ThingRules Rules => new(Sweet | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => Picture,
        Forms =
        [
            new(LevelId.CookieDoll, Picture, at => at.Board.CookieDolls.Make(at.Piece))
            {
                FromTop = [FromTopKind.Several(FromTopId.CookieDoll) with { Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.CookieDoll) }],
            },
        ],
    };

    /// <summary>The pictures of a doll, and of one that is being collected.</summary>
    private const string Picture = "flower-2",
        CollectedPicture = "flower-3";

    /// <summary>Dolls that the goal still asks for.</summary>
    public int DollsLeft { get; private set; }

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    internal void SetGoal(int dolls) => DollsLeft = Math.Max(dolls, 0);

    private void Make(SceneObject piece)
    {
        BecomeDoll(piece);
        ResetPieceScale(piece);
    }

    /// <summary>Pieces match by their whole names. All dolls share one, whatever colour their sweets had.</summary>
    private static void BecomeDoll(SceneObject piece)
    {
        piece.Name = NameOfFirstColour(",spObj2");
        piece.SetKind(PieceKind.CookieDoll);
        SetPicture(piece, Picture);
    }

    /// <summary>A flower becomes a doll, which counts as hit by its match.</summary>
    internal void MakeOfFlower(Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null)
            return;
        BecomeDoll(piece);
        // A flower that flew into another one was hidden.
        ShowPicture(piece);
        Board.Unsettled.AddLanded(cell);
        Board.HitCell(cell, HitCause.Match);
    }

    // ---- Matches ----

    /// <summary>A swap has matched dolls.</summary>
    /// <param name="doll">The one that is collected.</param>
    /// <param name="others">The caller clears them. If the match collects no doll, this one is added.</param>
    internal void MatchSwapped(Cell doll, List<Cell> others)
    {
        List<Cell> all = [.. others, doll];
        if (IsAnyCovered(all))
        {
            AddToCleared(doll, others);
            return;
        }

        Board.GatheredSweets.GatherInCell(all, doll);
        CollectMatched(doll);
    }

    /// <summary>Dolls have come to match as they fell.</summary>
    /// <param name="doll">The one that is collected.</param>
    /// <param name="groups">The others, which are cleared.</param>
    /// <param name="inspected">The cells that are looked at for covers. If the match collects no doll, this one is
    /// added.</param>
    internal void MatchFallen(Cell doll, List<List<Cell>> groups, List<Cell> inspected)
    {
        if (IsAnyCovered(inspected))
        {
            AddToCleared(doll, inspected);
            return;
        }

        foreach (var group in groups)
            Board.GatheredSweets.GatherInCell(group, doll);
        CollectMatched(doll);
    }

    /// <summary>A doll under a cover has to be freed first: until then, its match collects none.</summary>
    private static bool IsAnyCovered(List<Cell> cells) =>
        cells.Exists(cell => !cell.IsPlayable && HoldsKind(cell, PieceKind.CookieDoll));

    /// <param name="cleared">Gets the cell of the doll.</param>
    private void AddToCleared(Cell doll, List<Cell> cleared)
    {
        ShowAsCollected(doll);
        cleared.Add(doll);
        Board.HitCell(doll, HitCause.Match);
    }

    internal void CollectMatched(Cell doll)
    {
        ShowAsCollected(doll);
        StartRoutine(Collect(doll.Piece!));
        Board.HitCell(doll, HitCause.Match);
    }

    private static void ShowAsCollected(Cell doll) => doll.Piece!.Require<BoardSprite>().SetSprite(CollectedPicture);

    // ---- The goal ----

    /// <summary>The doll counts at once, and its piece leaves the board. What is seen of it takes longer.</summary>
    internal IEnumerator<Wait> Collect(SceneObject doll)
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
    internal void ShowDollsLeft()
    {
        GoalPanel.ShowNumber(CountText, DollsLeft);
        if (DollsLeft > 0)
            return;
        Board.Goals.Meet(Objective.Flowers);
        Board.GoalTicks.TickObjective(CountText);
        StartRoutine(Board.Winning.WinBetweenMoves());
    }
}
