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
    private CookieDollFlight CookieDollFlight => field ??= Create<CookieDollFlight>();

    /// <summary>The pictures of a doll, and of one that has been matched.</summary>
    private const string Picture = "flower-2",
        MatchedPicture = "flower-3";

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
    private void BecomeDoll(SceneObject piece)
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

    /// <summary>
    /// The dolls of a match gather in one of them, which is collected. But as long as one of them lies under a cover,
    /// the match only frees that one.
    /// </summary>
    /// <param name="doll">The one that is collected.</param>
    /// <param name="groups">The matched dolls, which the caller clears afterwards.</param>
    /// <param name="inspected">Where a doll may lie under a cover.</param>
    /// <returns>Whether the doll is collected. If not, the caller clears it with the others.</returns>
    internal bool TryGather(Cell doll, List<List<Cell>> groups, List<Cell> inspected)
    {
        if (inspected.Exists(IsCoveredDoll))
        {
            ShowMatched(doll);
            Board.HitCell(doll, HitCause.Match);
            return false;
        }

        foreach (var group in groups)
            Board.GatheredSweets.GatherInCell(group, doll);
        CollectMatched(doll);
        return true;
    }

    private static bool IsCoveredDoll(Cell cell) => !cell.IsPlayable && HoldsKind(cell, PieceKind.CookieDoll);

    /// <summary>Collects a matched doll, whatever lies over the others.</summary>
    internal void CollectMatched(Cell doll)
    {
        ShowMatched(doll);
        StartRoutine(SendToGoal(doll.Piece!));
        Board.HitCell(doll, HitCause.Match);
    }

    private static void ShowMatched(Cell doll) => doll.Piece!.Require<BoardSprite>().SetSprite(MatchedPicture);

    // ---- The goal ----

    /// <summary>The doll counts at once, and its piece leaves the board. What is seen of it takes longer.</summary>
    internal IEnumerator<Wait> SendToGoal(SceneObject doll)
    {
        // A doll that has left the board was counted then.
        if (FindCell(doll) is not { } cell)
            yield break;
        DollsLeft = Math.Max(DollsLeft - 1, 0);
        if (DollsLeft == 0)
            Board.Goals.Meet(Objective.Flowers);
        if (!IsWon)
            StartRoutine(CookieDollFlight.Run(doll));
        yield return StartRoutine(Board.HitAsMatched(new PieceHit(cell, doll)));
    }

    /// <summary>Shows how many dolls the goal still asks for. Without any, its row gets a tick.</summary>
    internal void ShowDollsLeft()
    {
        GoalPanel.ShowNumber(CountText, DollsLeft);
        if (DollsLeft > 0)
            return;
        Board.GoalTicks.TickObjective(CountText);
        StartRoutine(Board.Winning.WinBetweenMoves());
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | WalkedOver)
    {
        // What is left of a matched doll goes like a flower.
        Hit = AtOnce((board, hit) => board.Flowers.Clear(hit)),
        Picture = (_, _) => Picture,
        Forms =
        [
            new(LevelId.CookieDoll, Picture, at => at.Board.CookieDolls.Make(at.Piece))
            {
                FromTop =
                [
                    FromTopKind.Several(FromTopId.CookieDoll) with
                    {
                        Fits = at => at.Board.Flowers.CanEnter(at.Cell, FromTopId.CookieDoll),
                    },
                ],
            },
        ],
    };
}
