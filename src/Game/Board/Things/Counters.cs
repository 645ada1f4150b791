using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Counters go down with every move and burst when they are matched.</summary>
public sealed class Counters : ThingOnBoard
{
    internal static Thing Row => new(Swappable | Matchable | MatchedAfterSwap | KeepsStonesOff)
    {
        Hit = Clears((board, hit) => board.Counters.Count(hit)),
        Forms =
        [
            new(LevelId.Counters, "counter_{c}", at => at.Board.Counters.GenerateCounterCandy(at.Candy, at.Colour, at.IsFromTop, false))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                Counts = new("counterObj", board => ref board.Counters.CounterObjCountList),
                FromTop = [FromTopKind.One(FromTopId.Counters) with { Pieces = FromTopKind.Counter.Second }],
            },
            new(LevelId.BigCounters, "counterBig_{c}", at => at.Board.Counters.GenerateCounterCandy(at.Candy, at.Colour, at.IsFromTop, true))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                Counts = new("counterBigObj", board => ref board.Counters.CounterBigObjCountList),
                FromTop = [FromTopKind.One(FromTopId.BigCounters)],
            },
        ],
    };

    private const string Look = "counterObject", BigMark = "BigCounter";

    /// <summary>In the level's words: across; anything else is up and down.</summary>
    private const int AcrossBlast = 1;

    internal const string MegaBlast = "megaBlastObject";

    /// <summary>What the level gives them to begin with.</summary>
    private List<int> CounterObjCountList = [], CounterBigObjCountList = [];

    /// <summary>Which way big counters lay their stones, and how often.</summary>
    private List<int> dirForMegaBlast = [];

    private List<float> dirForMegaBlastProb = [];
    internal readonly List<SceneObject> counterObjContainer = [];

    /// <summary>They have just come, and don't count this move.</summary>
    [UntilNextMove]
    private readonly List<SceneObject> counterObjContainerFromTop = [];

    [PerMove, UntilNextMove]
    public List<BlockManager> incrementedBlocks = [];

    /// <summary>Cells that a big one has taken for its stones.</summary>
    [PerMove]
    private readonly List<BlockManager> doneForMegaBlast = [];

    /// <summary>Moves in which counters went down: they laugh in every other one.</summary>
    private int laughCounter;

    /// <summary>Heard in this step already.</summary>
    [PerStep]
    private bool isCounterLaughed, isCounterCreatedObject, isCounterSplashDone;

    internal void Read(LevelDocument level) => level.ReadChances("dirForMegaBlast", ref dirForMegaBlast, ref dirForMegaBlastProb);

    private void GenerateCounterCandy(SceneObject Candy, int candyNo, bool fromTop, bool isBigCounter)
    {
        Recolour(Candy, candyNo);
        var colour = Candy.Colour();
        var look = Dress(Candy, "GamePlay/" + (isBigCounter ? "counterBig_" : "counter_") + Digits(colour), Look, new Vector3(0, -0.3f, -1));
        if (isBigCounter) new SceneObject(BigMark, Candy);
        var id = (isBigCounter ? FromTopId.BigCounters : FromTopId.Counters) + colour - 1;
        var count = StartCount(fromTop ? id : null, CountFromLevel, isBigCounter ? CounterBigObjCountList : CounterObjCountList);
        if (fromTop && Board.FromTop.HasCounts(id)) counterObjContainerFromTop.Add(Candy);
        Goals.ShowRemaining(Candy, count, -5);
        if (count == "1" && look != null) look.GetOrAdd<CounterAnim>();
        Candy.SetKind(ObjectKind.Counter);
        counterObjContainer.Add(Candy);
        setCandyScale(Candy);
        LoadSoundPrefeb("CakeDishSounds");
    }

    // ---- Matched ----

    private void Count(ObjectHit hit)
    {
        AddPoints(2500, hit.Cell);
        Forget(hit.Candy);
    }

    internal void Forget(SceneObject counter) => counterObjContainer.Remove(counter);

    /// <summary>The burst of the counter objects among the matched cells, before they are cleared.</summary>
    internal IEnumerator<Wait> CounterObjectDestroyAnimation()
    {
        List<SceneObject> counters = [.. Board.matchedBlock.Where(cell => HoldsKind(cell, ObjectKind.Counter)).Select(cell => cell._Candy!)];
        foreach (var counter in counters)
        {
            counter.RemovePart(Number);
            Trigger(counter, Look, "disable");
        }

        if (counters.Count == 0) yield break;
        yield return Wait.Seconds(0.55f);
        StartClip(GamePlaySounds.instance.CounterObjectDeathSound);
        yield return Wait.Seconds(0.3f);
        foreach (var counter in counters)
        {
            if (counter == null) continue;
            ParticleSpawner.ParticlePool.Spawn("Sweet Squeezes_" + Digits(counter.Colour()), position: counter.Position);
            StartClip(GamePlaySounds.instance.textSplashSound);
        }
    }

    // ---- Counting down ----

    /// <summary>Every counter goes down by one; those at 0 burst and leave something behind.</summary>
    internal IEnumerator<Wait> CountDown()
    {
        if (counterObjContainer.Count == 0) yield break;
        List<SceneObject> burst = [];
        var hasCounted = false;
        foreach (var counter in counterObjContainer.ToList())
        {
            if (counter == null || counterObjContainerFromTop.Contains(counter)) continue;
            var left = (counter.CountOf(Number) ?? 0) - 1;
            if (left < 0) continue;
            if (returnBlockForCandy(counter) is not { IsPlayable: true }) continue;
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
        laughCounter++;
        yield return Wait.Seconds(0.3f);
        if (burst.Count == 0) yield break;
        foreach (var counter in burst) Burst(counter);
        yield return Wait.Seconds(0.85f);
        yield return StartRoutine(CheckAllAffectedColumns(false));
        Board.isAutoMatchOn = false;
    }

    private void Tick(SceneObject counter, int left)
    {
        var look = counter.Find(Look);
        if (left == 1 && look != null) look.GetOrAdd<CounterAnim>();
        ParticleSpawner.ParticlePool.Spawn("counter_number", position: counter.Require(Number).Position);
        if (laughCounter % 2 != 0) return;
        Trigger(counter, Look, "laugh");
        if (!isCounterLaughed) StartClip(GamePlaySounds.instance.CounterObjectLaughSound);
        isCounterLaughed = true;
    }

    private void Swell(SceneObject counter)
    {
        counter.RemovePart(Number);
        Trigger(counter, Look, "create_object");
        AddPoints(500);
        if (!isCounterCreatedObject) StartClip(GamePlaySounds.instance.CounterObjectAnngrySound);
        isCounterCreatedObject = true;
        counter.DoScale(1.5f, 0.4f).SetDelay(0.08f).SetEase(Ease.Linear);
        counter.DoShakePosition(0.5f, new Vector3(0.1f, 0, 0), 10, 0);
    }

    private void Burst(SceneObject counter)
    {
        Forget(counter);
        if (returnBlockForCandy(counter) is not { } cell) return;
        var (isBig, colour) = (counter.Find(BigMark) != null, Digits(counter.Colour()));
        if (!isBig) ParticleSpawner.ParticlePool.Spawn($"counter_{colour}_blast", position: counter.Position);
        if (!isCounterSplashDone) StartClip(GamePlaySounds.instance.CounterObjectBlastSound);
        isCounterSplashDone = true;
        counter.RemovePart(Look);
        ClearCell(cell, counter, shrinks: false);
        affectedBlockTemp.AddOnce(cell);
        if (gameComplete) return;
        StartRoutine(isBig ? CounterBigGeneration(cell, colour) : CounterObjectAsPerPro(cell));
    }

    /// <summary>Leaves one object or cover on the cell of a counter.</summary>
    public IEnumerator<Wait> CounterObjectAsPerPro(BlockManager b)
    {
        yield return Wait.Seconds(0.4f);
        Board.Surprises.LeaveAfterCounter(b);
    }

    /// <summary>A big counter leaves stones on its cell and on the two beside it, or above and below.</summary>
    private IEnumerator<Wait> CounterBigGeneration(BlockManager b, string candyNo)
    {
        if (!doneForMegaBlast.AddOnce(b)) yield break;
        StartRoutine(GenerateMegaBlastLayer(b));
        HashSet<BlockManager> claimed = [.. new[] { b._RightAdjacentBlock, b._LeftAdjacentBlock, b._UpAdjacentBlock, b._DownAdjacentBlock }
            .OfType<BlockManager>().Where(cell => TakesStones(cell) && doneForMegaBlast.AddOnce(cell))];
        var isAcross = (dirForMegaBlastProb.Count == 0 ? Chance.Range(0, 2) : PickWeighted(dirForMegaBlast, dirForMegaBlastProb) ?? 0) == AcrossBlast;
        foreach (var cell in isAcross ? new[] { b._RightAdjacentBlock, b._LeftAdjacentBlock } : [b._UpAdjacentBlock, b._DownAdjacentBlock])
            if (cell is not null && claimed.Contains(cell)) StartRoutine(GenerateMegaBlastLayer(cell));
        ParticleSpawner.ParticlePool.Spawn($"counterBig_{candyNo}_blast", position: b._Block.Position, angle: isAcross ? 0 : 90);
        yield return Wait.Seconds(0.4f);
    }

    private static bool TakesStones(BlockManager cell) => cell.IsPlayable && cell._Block.Find(MegaBlast) == null
        && (cell._Candy == null || !KeepsStonesOff.Has(cell._Candy.Kind()));

    public IEnumerator<Wait> GenerateMegaBlastLayer(BlockManager b)
    {
        const int doubleStone = 11, doubleVacantStone = 29;
        yield return Wait.Seconds(0.4f);
        if (HiddenObjects.AreOn(b)) yield break;
        ShowCover(b, "MegaBlast2");
        if (b._BlockOuterSprite != null) b._BlockOuterSprite.Color = Color.White;
        // Its tag gives the cell back what it was.
        new SceneObject(MegaBlast, b._Block) { Tag = Digits(b._BlockType) };
        Board.Stones.Add(2);
        b._BlockType = b._Candy != null ? doubleStone : doubleVacantStone;
        Board.disableBadge(b._Candy);
    }
}
