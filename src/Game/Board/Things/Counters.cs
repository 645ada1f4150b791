using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Counters show a number that goes down with every move. They match like sweets of their colour, and that is how to
/// get rid of them. One that reaches 0 bursts: a small one leaves a surprise on its cell, a big one lays stones over
/// itself and its neighbours.
/// </summary>
public sealed class Counters : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | Matchable | MatchedAfterSwap | KeepsStonesOff)
    {
        Hit = Clears((board, hit) => board.Counters.Collect(hit)),
        Forms =
        [
            new(LevelId.Counters, "counter_{c}", at => at.Board.Counters.Make(at.Piece, at.Colour, at.IsFromTop, isBig: false))
            {
                HasColours = true,
                CellColour = CellColour.AfterFirstSweets,
                Counts = new("counterObj", board => board.Counters.counterStartCounts),
                FromTop = [FromTopKind.One(FromTopId.Counters) with { PieceCounts = FromTopKind.CountList.Second }],
            },
            new(LevelId.BigCounters, "counterBig_{c}", at => at.Board.Counters.Make(at.Piece, at.Colour, at.IsFromTop, isBig: true))
            {
                HasColours = true,
                CellColour = CellColour.AfterFirstSweets,
                Counts = new("counterBigObj", board => board.Counters.bigCounterStartCounts),
                FromTop = [FromTopKind.One(FromTopId.BigCounters)],
            },
        ],
    };

    /// <summary>The counter's figure, and the mark of a big one.</summary>
    private const string Look = "counterObject",
        BigMark = "BigCounter";

    /// <summary>
    /// Below the tile of a cell with stones of a big counter. Its tag is the code that the cell gets back when the
    /// stones are gone.
    /// </summary>
    internal const string MegaBlast = "megaBlastObject";

    /// <summary>
    /// The first number of each counter that the level has yet to place, in the order of their cells.
    /// </summary>
    private List<int> counterStartCounts = [],
        bigCounterStartCounts = [];

    /// <summary>
    /// The ways in which big counters lay their stones: <see cref="Across"/>, or any other number for up and down.
    /// Empty if both are as likely.
    /// </summary>
    private List<Choice> stoneDirections = [];

    private const int Across = 1;

    internal readonly List<SceneObject> CountersOnBoard = [];

    /// <summary>Counters that have come in this move from the top. Their number does not go down yet.</summary>
    [UntilNextMove]
    private readonly List<SceneObject> newCounters = [];

    /// <summary>
    /// Cells that big counters have taken for their stones in this move, so that no two lay them over the same cell.
    /// </summary>
    [PerMove]
    private readonly List<Cell> cellsTakenForStones = [];

    /// <summary>Moves in which a counter went down. They laugh in every other one.</summary>
    private int movesCountedDown;

    internal void Read(LevelDocument level) => stoneDirections = Choice.Read(level, "dirForMegaBlast");

    private void Make(SceneObject piece, int colourId, bool fromTop, bool isBig)
    {
        var (template, firstId, startCounts) = isBig
            ? ("counterBig_", FromTopId.BigCounters, bigCounterStartCounts)
            : ("counter_", FromTopId.Counters, counterStartCounts);
        Recolour(piece, colourId);
        var colour = piece.Colour();
        var look = Dress(piece, "GamePlay/" + template + Digits(colour), Look, new Vector3(0, -0.3f, -1));
        if (isBig)
            new SceneObject(BigMark, piece);
        var id = firstId + colour - 1;
        var count = StartCount(fromTop ? id : null, CountFromLevel, startCounts);
        if (fromTop && Board.FromTopRules.HasCounts(id))
            newCounters.Add(piece);
        ShowCountOn(piece, count, -5);
        if (count == "1" && look != null)
            look.GetOrAdd<CounterShake>();
        piece.SetKind(PieceKind.Counter);
        CountersOnBoard.Add(piece);
        ResetPieceScale(piece);
        LoadSoundSet("CakeDishSounds");
    }

    // ---- Matched ----

    private void Collect(PieceHit hit)
    {
        AddPoints(2500);
        Forget(hit.Piece);
    }

    /// <summary>A piece is no counter any more.</summary>
    internal void Forget(SceneObject counter) => CountersOnBoard.Remove(counter);

    /// <summary>Shows how the counters among the matched cells burst. The cells are cleared after that.</summary>
    internal IEnumerator<Wait> BurstMatched()
    {
        var cells = Board.Unsettled.CellsToClear.Where(cell => HoldsKind(cell, PieceKind.Counter));
        List<SceneObject> counters = [.. cells.Select(cell => cell.Piece!)];
        if (counters.Count == 0)
            yield break;
        foreach (var counter in counters)
        {
            counter.RemovePart(Number);
            Trigger(counter, Look, "disable");
        }

        yield return Wait.Seconds(0.55f);
        StartClip(BoardClips.Instance.CounterDeath);
        yield return Wait.Seconds(0.3f);
        foreach (var counter in counters)
        {
            if (counter == null)
                continue;
            var effect = "Sweet Squeezes_" + Digits(counter.Colour());
            ParticleSpawner.ParticlePool.Spawn(effect, position: counter.Position);
            StartClip(BoardClips.Instance.TextSplash);
        }
    }

    // ---- Counting down ----

    /// <summary>Every counter goes down by one; those at 0 burst and leave something behind.</summary>
    internal IEnumerator<Wait> CountDown()
    {
        var counting = CountersOnBoard.FindAll(CountsDown);
        if (counting.Count == 0)
            yield break;
        List<SceneObject> atZero = [];
        foreach (var counter in counting)
        {
            var left = counter.CountOf(Number)!.Value - 1;
            counter.SetCount(Number, left);
            if (left > 0)
                Tick(counter, left);
            else
            {
                atZero.Add(counter);
                Swell(counter);
            }
        }

        movesCountedDown++;
        yield return Wait.Seconds(0.3f);
        if (atZero.Count == 0)
            yield break;
        atZero.ForEach(Burst);
        yield return Wait.Seconds(0.85f);
        yield return StartRoutine(LetPiecesFall(finishMove: false));
        Board.Turn.EndCascade();
    }

    /// <summary>Those that have just come, and those under a cover, keep their number.</summary>
    private bool CountsDown(SceneObject counter) =>
        counter != null
        && !newCounters.Contains(counter)
        && counter.CountOf(Number) > 0
        && FindCell(counter) is { IsPlayable: true };

    private void Tick(SceneObject counter, int left)
    {
        var look = counter.Find(Look);
        if (left == 1 && look != null)
            look.GetOrAdd<CounterShake>();
        ParticleSpawner.ParticlePool.Spawn("counter_number", position: counter.Require(Number).Position);
        if (movesCountedDown % 2 != 0)
            return;
        Trigger(counter, Look, "laugh");
        StartClipOnce(BoardClips.Instance.CounterLaugh);
    }

    private void Swell(SceneObject counter)
    {
        counter.RemovePart(Number);
        Trigger(counter, Look, "create_object");
        AddPoints(500);
        StartClipOnce(BoardClips.Instance.CounterAngry);
        counter.DoScale(1.5f, 0.4f).SetDelay(0.08f).SetEase(Ease.Linear);
        counter.DoShakePosition(0.5f, new Vector3(0.1f, 0, 0), 10, 0);
    }

    private void Burst(SceneObject counter)
    {
        Forget(counter);
        if (FindCell(counter) is not { } cell)
            return;
        var isBig = counter.Find(BigMark) != null;
        var colour = Digits(counter.Colour());
        if (!isBig)
            ParticleSpawner.ParticlePool.Spawn($"counter_{colour}_blast", position: counter.Position);
        StartClipOnce(BoardClips.Instance.CounterBlast);
        counter.RemovePart(Look);
        ClearCell(cell, counter, shrinks: false);
        NoteToMatch(cell);
        if (IsWon)
            return;
        if (isBig)
            LeaveStones(cell, colour);
        else
            StartRoutine(LeaveSurprise(cell));
    }

    public IEnumerator<Wait> LeaveSurprise(Cell cell)
    {
        yield return Wait.Seconds(0.4f);
        Board.Surprises.LeaveAfterCounter(cell);
    }

    /// <summary>
    /// Lays stones over the cell of a big counter, and over the two beside it or those above and below.
    /// </summary>
    private void LeaveStones(Cell ownCell, string colour)
    {
        if (!cellsTakenForStones.AddOnce(ownCell))
            return;
        StartRoutine(LayStones(ownCell));
        var free = TakeNeighbours(ownCell);
        var isAcross = PickStoneDirection() == Across;
        Cell?[] chosen = isAcross ? [ownCell.Right, ownCell.Left] : [ownCell.Up, ownCell.Down];
        foreach (var cell in chosen)
            if (cell is not null && free.Contains(cell))
                StartRoutine(LayStones(cell));
        ParticleSpawner.ParticlePool.Spawn(
            $"counterBig_{colour}_blast",
            position: ownCell.Tile.Position,
            angle: isAcross ? 0 : 90
        );
    }

    /// <summary>
    /// A big counter takes all four neighbours, also those that it will leave free: no other counter lays stones there
    /// in this move.
    /// </summary>
    /// <returns>Those that can have stones, and that no other counter has taken.</returns>
    private List<Cell> TakeNeighbours(Cell ownCell)
    {
        List<Cell> taken = [];
        foreach (var cell in (Cell?[])[ownCell.Right, ownCell.Left, ownCell.Up, ownCell.Down])
            if (cell is not null && TakesStones(cell) && cellsTakenForStones.AddOnce(cell))
                taken.Add(cell);
        return taken;
    }

    private int PickStoneDirection() => Choice.Pick(stoneDirections) ?? Chance.Range(0, 2);

    private static bool TakesStones(Cell cell) =>
        cell.IsPlayable
        && cell.Tile.Find(MegaBlast) == null
        && (cell.Piece == null || !KeepsStonesOff.Has(cell.Piece.Kind()));

    /// <summary>Lays a stone of two layers over a cell.</summary>
    public IEnumerator<Wait> LayStones(Cell cell)
    {
        const int layers = 2,
            codeOverPiece = 11,
            codeOverNothing = 29;
        yield return Wait.Seconds(0.4f);
        if (HiddenObjects.AreOn(cell))
            yield break;
        ShowCover(cell, "MegaBlast2");
        if (cell.Cover != null)
            cell.Cover.Color = Color.White;
        new SceneObject(MegaBlast, cell.Tile) { Tag = Digits(cell.Code) };
        Board.Stones.Add(layers);
        cell.Code = cell.Piece != null ? codeOverPiece : codeOverNothing;
        Board.RemoveCountBadge(cell.Piece);
    }
}
