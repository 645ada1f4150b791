using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Counters show a number that goes down with every move. They match like sweets of their colour, and that is how to
/// get rid of them. One that reaches 0 bursts: a small one leaves a surprise on its cell, a big one lays
/// <see cref="CounterStones"/> over itself and its neighbours.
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
    /// The first number of each counter that the level has yet to place, in the order of their cells.
    /// </summary>
    private readonly List<int> counterStartCounts = [],
        bigCounterStartCounts = [];

    internal readonly List<SceneObject> CountersOnBoard = [];

    /// <summary>Counters that have come in this move from the top. Their number does not go down yet.</summary>
    [UntilNextMove]
    private readonly List<SceneObject> newCounters = [];

    /// <summary>Moves in which a counter went down. They laugh in every other one.</summary>
    private int movesCountedDown;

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
        Board.Cascade.End();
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
        var colour = counter.Colour();
        if (!isBig)
            ParticleSpawner.ParticlePool.Spawn($"counter_{Digits(colour)}_blast", position: counter.Position);
        StartClipOnce(BoardClips.Instance.CounterBlast);
        counter.RemovePart(Look);
        ClearCell(cell, counter, shrinks: false);
        NoteToMatch(cell);
        if (IsWon)
            return;
        if (isBig)
            Board.CounterStones.LayAround(cell, colour);
        else
            StartRoutine(LeaveSurprise(cell));
    }

    internal IEnumerator<Wait> LeaveSurprise(Cell cell)
    {
        yield return Wait.Seconds(0.4f);
        Board.Surprises.LeaveAfterCounter(cell);
    }
}
