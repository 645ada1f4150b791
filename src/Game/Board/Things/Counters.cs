using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Counters go down with every move and burst when they are matched.</summary>
public sealed class Counters : ThingOnBoard
{
    internal static ThingRules Row => new(Swappable | Matchable | MatchedAfterSwap | KeepsStonesOff)
    {
        Hit = Clears((board, hit) => board.Counters.Count(hit)),
        Forms =
        [
            new(LevelId.Counters, "counter_{c}", at => at.Board.Counters.Make(at.Piece, at.Colour, at.IsFromTop, false))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                Counts = new("counterObj", board => ref board.Counters.counterStartCounts),
                FromTop = [FromTopKind.One(FromTopId.Counters) with { PieceCounts = FromTopKind.CountList.Second }],
            },
            new(LevelId.BigCounters, "counterBig_{c}", at => at.Board.Counters.Make(at.Piece, at.Colour, at.IsFromTop, true))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                Counts = new("counterBigObj", board => ref board.Counters.bigCounterStartCounts),
                FromTop = [FromTopKind.One(FromTopId.BigCounters)],
            },
        ],
    };

    private const string Look = "counterObject", BigMark = "BigCounter";

    /// <summary>In the level's words: across; anything else is up and down.</summary>
    private const int AcrossBlast = 1;

    internal const string MegaBlast = "megaBlastObject";

    /// <summary>What the level gives them to begin with.</summary>
    private List<int> counterStartCounts = [], bigCounterStartCounts = [];

    /// <summary>Which way big counters lay their stones, and how often.</summary>
    private List<int> stoneDirections = [];

    private List<float> stoneDirectionChances = [];
    internal readonly List<SceneObject> CountersOnBoard = [];

    /// <summary>They have just come, and don't count this move.</summary>
    [UntilNextMove]
    private readonly List<SceneObject> newCounters = [];

    /// <summary>Cells that a big one has taken for its stones.</summary>
    [PerMove]
    private readonly List<Cell> cellsTakenForStones = [];

    /// <summary>Moves in which counters went down: they laugh in every other one.</summary>
    private int movesCountedDown;

    /// <summary>Heard in this step already.</summary>
    [PerStep]
    private bool isCounterLaughHeard, isCounterSwellingHeard, isCounterBurstHeard;

    internal void Read(LevelDocument level) => level.ReadChances("dirForMegaBlast", ref stoneDirections, ref stoneDirectionChances);

    private void Make(SceneObject piece, int colourId, bool fromTop, bool isBigCounter)
    {
        Recolour(piece, colourId);
        var colour = piece.Colour();
        var look = Dress(piece, "GamePlay/" + (isBigCounter ? "counterBig_" : "counter_") + Digits(colour), Look, new Vector3(0, -0.3f, -1));
        if (isBigCounter) new SceneObject(BigMark, piece);
        var id = (isBigCounter ? FromTopId.BigCounters : FromTopId.Counters) + colour - 1;
        var count = StartCount(fromTop ? id : null, CountFromLevel, isBigCounter ? bigCounterStartCounts : counterStartCounts);
        if (fromTop && Board.FromTop.HasCounts(id)) newCounters.Add(piece);
        Goals.ShowRemaining(piece, count, -5);
        if (count == "1" && look != null) look.GetOrAdd<CounterShake>();
        piece.SetKind(PieceKind.Counter);
        CountersOnBoard.Add(piece);
        ResetPieceScale(piece);
        LoadSoundSet("CakeDishSounds");
    }

    // ---- Matched ----

    private void Count(PieceHit hit)
    {
        AddPoints(2500);
        Forget(hit.Piece);
    }

    internal void Forget(SceneObject counter) => CountersOnBoard.Remove(counter);

    /// <summary>The burst of the counter objects among the matched cells, before they are cleared.</summary>
    internal IEnumerator<Wait> BurstMatched()
    {
        List<SceneObject> counters = [.. Board.Unsettled.CellsToClear.Where(cell => HoldsKind(cell, PieceKind.Counter)).Select(cell => cell.Piece!)];
        foreach (var counter in counters)
        {
            counter.RemovePart(Number);
            Trigger(counter, Look, "disable");
        }

        if (counters.Count == 0) yield break;
        yield return Wait.Seconds(0.55f);
        StartClip(BoardClips.Instance.CounterDeath);
        yield return Wait.Seconds(0.3f);
        foreach (var counter in counters)
        {
            if (counter == null) continue;
            ParticleSpawner.ParticlePool.Spawn("Sweet Squeezes_" + Digits(counter.Colour()), position: counter.Position);
            StartClip(BoardClips.Instance.TextSplash);
        }
    }

    // ---- Counting down ----

    /// <summary>Every counter goes down by one; those at 0 burst and leave something behind.</summary>
    internal IEnumerator<Wait> CountDown()
    {
        if (CountersOnBoard.Count == 0) yield break;
        List<SceneObject> burst = [];
        var hasCounted = false;
        foreach (var counter in CountersOnBoard.ToList())
        {
            if (counter == null || newCounters.Contains(counter)) continue;
            var left = (counter.CountOf(Number) ?? 0) - 1;
            if (left < 0) continue;
            if (FindCell(counter) is not { IsPlayable: true }) continue;
            hasCounted = true;
            counter.SetCount(Number, left);
            if (left > 0) Tick(counter, left);
            else
            {
                burst.Add(counter);
                Swell(counter);
            }
        }

        if (!hasCounted) yield break;
        movesCountedDown++;
        yield return Wait.Seconds(0.3f);
        if (burst.Count == 0) yield break;
        foreach (var counter in burst) Burst(counter);
        yield return Wait.Seconds(0.85f);
        yield return StartRoutine(LetPiecesFall(false));
        Board.Turn.EndCascade();
    }

    private void Tick(SceneObject counter, int left)
    {
        var look = counter.Find(Look);
        if (left == 1 && look != null) look.GetOrAdd<CounterShake>();
        ParticleSpawner.ParticlePool.Spawn("counter_number", position: counter.Require(Number).Position);
        if (movesCountedDown % 2 != 0) return;
        Trigger(counter, Look, "laugh");
        if (!isCounterLaughHeard) StartClip(BoardClips.Instance.CounterLaugh);
        isCounterLaughHeard = true;
    }

    private void Swell(SceneObject counter)
    {
        counter.RemovePart(Number);
        Trigger(counter, Look, "create_object");
        AddPoints(500);
        if (!isCounterSwellingHeard) StartClip(BoardClips.Instance.CounterAngry);
        isCounterSwellingHeard = true;
        counter.DoScale(1.5f, 0.4f).SetDelay(0.08f).SetEase(Ease.Linear);
        counter.DoShakePosition(0.5f, new Vector3(0.1f, 0, 0), 10, 0);
    }

    private void Burst(SceneObject counter)
    {
        Forget(counter);
        if (FindCell(counter) is not { } cell) return;
        var (isBig, colour) = (counter.Find(BigMark) != null, Digits(counter.Colour()));
        if (!isBig) ParticleSpawner.ParticlePool.Spawn($"counter_{colour}_blast", position: counter.Position);
        if (!isCounterBurstHeard) StartClip(BoardClips.Instance.CounterBlast);
        isCounterBurstHeard = true;
        counter.RemovePart(Look);
        ClearCell(cell, counter, shrinks: false);
        NoteToMatch(cell);
        if (IsWon) return;
        StartRoutine(isBig ? LeaveStones(cell, colour) : LeaveSurprise(cell));
    }

    /// <summary>Leaves one object or cover on the cell of a counter.</summary>
    public IEnumerator<Wait> LeaveSurprise(Cell cell)
    {
        yield return Wait.Seconds(0.4f);
        Board.Surprises.LeaveAfterCounter(cell);
    }

    /// <summary>A big counter leaves stones on its cell and on the two beside it, or above and below.</summary>
    private IEnumerator<Wait> LeaveStones(Cell ownCell, string colour)
    {
        if (!cellsTakenForStones.AddOnce(ownCell)) yield break;
        StartRoutine(LayStones(ownCell));
        HashSet<Cell> claimed = [.. new[] { ownCell.Right, ownCell.Left, ownCell.Up, ownCell.Down }
            .OfType<Cell>().Where(cell => TakesStones(cell) && cellsTakenForStones.AddOnce(cell))];
        var isAcross = (stoneDirectionChances.Count == 0 ? Chance.Range(0, 2) : PickWeighted(stoneDirections, stoneDirectionChances) ?? 0) == AcrossBlast;
        foreach (var cell in isAcross ? new[] { ownCell.Right, ownCell.Left } : [ownCell.Up, ownCell.Down])
            if (cell is not null && claimed.Contains(cell)) StartRoutine(LayStones(cell));
        ParticleSpawner.ParticlePool.Spawn($"counterBig_{colour}_blast", position: ownCell.Tile.Position, angle: isAcross ? 0 : 90);
        yield return Wait.Seconds(0.4f);
    }

    private static bool TakesStones(Cell cell) => cell.IsPlayable && cell.Tile.Find(MegaBlast) == null
        && (cell.Piece == null || !KeepsStonesOff.Has(cell.Piece.Kind()));

    public IEnumerator<Wait> LayStones(Cell ownCell)
    {
        const int doubleStone = 11, doubleVacantStone = 29;
        yield return Wait.Seconds(0.4f);
        if (HiddenObjects.AreOn(ownCell)) yield break;
        ShowCover(ownCell, "MegaBlast2");
        if (ownCell.Cover != null) ownCell.Cover.Color = Color.White;
        // Its tag gives the cell back what it was.
        new SceneObject(MegaBlast, ownCell.Tile) { Tag = Digits(ownCell.Code) };
        Board.Stones.Add(2);
        ownCell.Code = ownCell.Piece != null ? doubleStone : doubleVacantStone;
        Board.RemoveCountBadge(ownCell.Piece);
    }
}
