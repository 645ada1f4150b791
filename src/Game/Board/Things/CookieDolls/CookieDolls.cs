using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Cookie dolls come from matched <see cref="Flowers"/>. Players see them as open flowers. They match only with each
/// other, and each such match collects one doll for the goal.
/// </summary>
public sealed class CookieDolls : BoardThing
{
    private CookieDollFlight CookieDollFlight => field ??= Create<CookieDollFlight>();

    /// <summary>The pictures of a doll, and of one that has been matched.</summary>
    private const string Picture = "flower-2",
        MatchedPicture = "flower-3";

    /// <summary>
    /// Pieces match when their whole names are equal. So all dolls share this ending, and the colour before it.
    /// </summary>
    private const string NameEnding = ",spObj2";

    /// <summary>Dolls that the goal still asks for.</summary>
    public int DollsLeft { get; private set; }

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    internal void SetGoal(int dolls) => DollsLeft = Math.Max(dolls, 0);

    private void Make(SceneObject piece)
    {
        TurnIntoDoll(piece);
        ResetPieceScale(piece);
    }

    private void TurnIntoDoll(SceneObject piece)
    {
        piece.Name = NameOfFirstColour(NameEnding);
        piece.SetKind(PieceKind.CookieDoll);
        SetPicture(piece, Picture);
    }

    /// <summary>
    /// A flower becomes a doll. Its cell is hit as by a match, also if a power has struck the flower.
    /// </summary>
    internal void MakeFromFlower(Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null)
            return;
        TurnIntoDoll(piece);
        Board.Unsettled.AddLanded(cell);
        Board.HitCell(cell, HitCause.Match);
    }

    // ---- Matches ----

    /// <summary>
    /// Whether a doll lies under a cover, such as wire. A single line with such a doll frees it, and collects none.
    /// </summary>
    internal static bool AnyCovered(List<Cell> cells) =>
        cells.Exists(cell => !cell.IsPlayable && HoldsKind(cell, PieceKind.CookieDoll));

    /// <summary>The match only hits the doll, because another one has to be freed first.</summary>
    internal void HitMatched(Cell doll)
    {
        ShowMatched(doll);
        Board.HitCell(doll, HitCause.Match);
    }

    /// <summary>The match collects the doll.</summary>
    /// <param name="others">
    /// The dolls that are seen flying into this one. They stay on their cells, and whoever has found the match clears
    /// them.
    /// </param>
    internal void CollectMatched(Cell doll, List<List<Cell>> others)
    {
        foreach (var group in others)
            Board.GatheredSweets.GatherInCell(group, doll);
        ShowMatched(doll);
        StartRoutine(Collect(doll.Piece!));
        Board.HitCell(doll, HitCause.Match);
    }

    private static void ShowMatched(Cell doll) => doll.Piece!.Require<BoardSprite>().SetSprite(MatchedPicture);

    // ---- The goal ----

    /// <summary>
    /// The doll counts for the goal, and its cell is cleared at once. What is seen of the doll takes longer.
    /// </summary>
    internal IEnumerator<Wait> Collect(SceneObject doll)
    {
        // A doll that has left the board was counted then.
        if (FindCell(doll) is not { } cell)
            yield break;
        DollsLeft = Math.Max(DollsLeft - 1, 0);
        if (DollsLeft == 0)
            Board.Goals.MarkMet(Objective.Flowers);
        if (!IsWon)
            StartRoutine(CookieDollFlight.Run(doll));
        yield return StartRoutine(Board.HitAsMatched(new PieceHit(cell, doll)));
    }

    /// <summary>
    /// Shows how many dolls the goal still asks for. After the last one its row gets a tick, and the level may be won.
    /// </summary>
    internal void UpdateGoal()
    {
        GoalPanel.ShowNumber(CountText, DollsLeft);
        if (DollsLeft > 0)
            return;
        Board.GoalTicks.TickObjective(CountText);
        StartRoutine(Board.Winning.WinBetweenMoves());
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Sweet | PassedByJellyMonsters)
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
