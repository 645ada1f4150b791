using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Spiders, which spin webs.</summary>
public sealed class Spiders : ThingOnBoard
{
    private const int LessonLevel = 81, StepsToLaugh = 4;
    private const int SingleWeb = 0, SquareWeb = 1, WideWeb = 3, TallWeb = 5;

    internal static readonly int[] Webs = [SingleWeb, SquareWeb, WideWeb, TallWeb];

    /// <summary>Moves between two jumps.</summary>
    private int spiderInterval;

    /// <summary>Columns that spiders keep to; empty is all.</summary>
    private List<int> SpiderMoveColumnList = [];

    /// <summary>How many still come from above, and how often; or so many moves after the last one was beaten.</summary>
    private int topSpiderCounter, topSpiderInterval = 1, topSpiderAddMove, topSpiderAddCounter;

    internal readonly List<SceneObject> spiderContainer = [];

    /// <summary>The next jump begins with a laugh.</summary>
    internal bool spiderLaugh;

    private int spiderKilledInSingleMove;

    internal void Read(LevelDocument level)
    {
        if (level.Has("topSpiderCounter"))
        {
            topSpiderCounter = level.Int("topSpiderCounter");
            topSpiderInterval = level.Int("topSpiderInterval", topSpiderInterval);
            topSpiderAddMove = topSpiderAddCounter = level.Int("topSpiderAddMove", topSpiderAddMove);
        }

        spiderInterval = level.Int("spiderBugMove", spiderInterval);
        SpiderMoveColumnList = level.Ints("spiderMoveColumn", SpiderMoveColumnList);
    }

    private static spiderScript? SpiderIn(SceneObject creature) =>
        creature.Find("SpiderObject") is { } figure ? figure.Get<spiderScript>() : null;

    internal sealed class SpiderBehaviour : Creatures.CreatureBehaviour
    {
        internal override string Mark => ",spider";

        internal override string SmallFigure => "SpiderSmall";

        internal override int JumpPoints => 500;

        internal override void Dress(GamePlay board, SceneObject creature, bool fromEgg)
        {
            GamePlay.Dress(creature, "GamePlay/SpiderObject", "SpiderObject", new Vector3(0, 0, -1.01f));
            board.Spiders.spiderContainer.Add(creature);
        }

        internal override void Hurt(GamePlay board, SceneObject creature, BlockManager cell)
        {
            if (SpiderIn(creature) is var spider && spider != null) spider.spiderHitAnim();
            board.AddPoints(1000, cell);
        }

        internal override void Recover(GamePlay board, SceneObject creature)
        {
            if (SpiderIn(creature) is var spider && spider != null) spider.resetSpiderHealth();
        }

        internal override void CountBeaten(GamePlay board, SceneObject creature)
        {
            if (board.Spiders.spiderContainer.Remove(creature)) board.Spiders.spiderKilledInSingleMove++;
        }

        internal override IEnumerator<Wait> Leave(GamePlay board, SceneObject figure, BlockManager cell)
        {
            if (spiderSounds.instance != null) board.StartClip(spiderSounds.instance.spiderDeath);
            yield return Wait.Seconds(0.8f);
            board.Creatures.destroyBug(figure);
        }

        internal override float Crouch(GamePlay board, SceneObject creature)
        {
            if (SpiderIn(creature) is not { } spider || spider == null) return 0;
            spider.spiderJumpAnimations(board.Spiders.spiderLaugh ? spiderScript.Laugh : spiderScript.JumpUp);
            return board.Spiders.spiderLaugh ? 1.5f : 0.37f;
        }

        internal override void Jump(SceneObject creature, BlockManager to) => LetJump(creature, to, creature.Position.Z);

        internal override void ShowLanding(GamePlay board, SceneObject creature)
        {
            if (SpiderIn(creature) is var spider && spider != null) spider.spiderJumpAnimations(spiderScript.Land);
        }

        internal override void Settle(SceneObject creature) => creature.LocalPosition = creature.LocalPosition with { Z = 0 };
    }

    /// <summary>More for several that were beaten in one move.</summary>
    internal void Score()
    {
        const int perSpider = 5000;
        var killed = spiderKilledInSingleMove;
        spiderKilledInSingleMove = 0;
        if (killed > 0) AddPoints(killed == 1 ? perSpider : perSpider * (killed + 1));
    }

    // ---- Jumps ----

    internal IEnumerator<Wait> MoveSpider()
    {
        if (!IsUndecided || spiderInterval == 0) yield break;
        List<BlockManager> due = [], targets = Board.Creatures.Targets();
        if (UserProfile.CurrentLevel == LessonLevel && Board.CurrentHelpStep == 2 && HoldsKind(Grid[2, 3], ObjectKind.Bug))
        {
            // The lesson shows this jump.
            spiderLaugh = true;
            (due, targets) = ([Grid[2, 3]], [Grid[2, 5]]);
        }
        else
        {
            foreach (var cell in Grid)
            {
                if (cell._BlockType == CellCode.Snow || !HoldsKind(cell, ObjectKind.Bug) || cell._Candy!.CountOf(Creatures.CreatureType) != Creatures.SpiderBug) continue;
                var steps = (cell._Candy!.CountOf(Creatures.Countdown) ?? 0) + 1;
                cell._Candy!.SetCount(Creatures.Countdown, steps);
                if (steps % (StepsToLaugh * spiderInterval) == 0) spiderLaugh = true;
                if (steps % spiderInterval == 0) due.Add(cell);
            }
        }

        var preferred = SpiderMoveColumnList.Count == 0 ? targets : targets.FindAll(cell => SpiderMoveColumnList.Contains(cell._ColumnID));
        if (preferred.Count < due.Count) preferred = [.. preferred, .. targets.Take(due.Count - preferred.Count)];
        if (due.Count == 0 || preferred.Count < due.Count) yield break;
        ShuffleGenericList(due);
        ShuffleGenericList(preferred);

        // Where their webs may come.
        HashSet<BlockManager?> taken = [.. due.SelectMany(cell => new[] { cell._RightAdjacentBlock, cell._DownAdjacentBlock, cell._RightDownAdjacentBlock })];
        var laughs = spiderLaugh;
        foreach (var cell in due)
            if (preferred.Find(taken.Add) is { } target) StartRoutine(Board.Creatures.SwipeBug(cell, target));
        yield return Wait.Seconds(laughs ? 2.5f : 1.4f);
        Board.Creatures.EndJumps();
        yield return StartRoutine(Settle());
    }

    private static void LetJump(SceneObject spider, BlockManager to, float depth)
    {
        spider.GetOrAdd<SlerpTestSpider>().startAnimation(to._Block, depth);
        spider.DoScale(1.4f, 0.5f).SetEase(Ease.OutCirc);
        spider.DoScale(1, 0.5f).SetDelay(0.5f).SetEase(Ease.InCirc);
    }

    internal void StopLaughing() => spiderLaugh = false;

    // ---- From above ----

    /// <summary>They come by their interval, or some moves after the last one was beaten.</summary>
    internal IEnumerator<Wait> LetIn()
    {
        if (topSpiderCounter <= 0) yield break;
        var isDue = IsDue(topSpiderInterval, MovesMade);
        if (!isDue && spiderContainer.Count == 0 && topSpiderAddMove != 0)
        {
            isDue = topSpiderAddCounter == 0;
            topSpiderAddCounter = isDue ? topSpiderAddMove : topSpiderAddCounter - 1;
        }

        var targets = Board.Creatures.Targets();
        if (!isDue || targets.Count == 0) yield break;
        topSpiderCounter--;
        var cell = Chance.Pick(targets);
        MatchIndicator.PauseHints();
        yield return StartRoutine(SpiderFromTop(cell));
        if (HoldsKind(cell, ObjectKind.Candy)) Board.Creatures.GenerateBug(cell._Candy!, Creatures.SpiderBug, false);
    }

    /// <summary>A spider lets itself down beside a cell and jumps onto it.</summary>
    private IEnumerator<Wait> SpiderFromTop(BlockManager b)
    {
        var near = Grid.NeighboursOf(b).ToList();
        List<BlockManager> ring = [.. near.SelectMany(cell => cell._AdjacentBlocks).Where(cell => cell != b && cell._ColumnID != b._ColumnID && !near.Contains(cell))];
        var drop = ring.Count > 0 ? Chance.Pick(ring)._Block.Position : Board.BoardCentre;
        var top = GamePlayUI.instance!.TopPanel;
        var spider = Templates.Load("Prefabs/GamePlay/SpiderCameFromTop")?.Spawn(GameProcess.instance!.gameBoard!);
        if (spider == null) yield break;
        var sounds = spiderSounds.instance;
        spider.Position = new Vector3(drop.X, (top == null ? drop.Y + 3 : top.Position.Y) + 1, b._Block.Position.Z - 2);
        spider.DoMoveY(drop.Y, 2).SetEase(Ease.Linear);
        if (sounds != null) StartClip(sounds.spiderEntryOnWeb);
        yield return Wait.Seconds(2);
        var figure = spider.Require<spiderFromTopAnim>();
        figure.spiderReachedOnBlock();
        yield return Wait.Seconds(0.37f);
        if (sounds != null) StartClip(sounds.onePlaceToAnother);
        LetJump(spider, b, b._Block.Position.Z - 1);
        yield return Wait.Seconds(0.8f);
        figure.spiderJumpAnimations(spiderScript.Land);
        yield return Wait.Seconds(0.27f);
        if (sounds != null) StartClip(sounds.spiderBoardHit);
        EffectOver(b, "spider_web_line", 0.2f);
        yield return Wait.Seconds(1);
        Destroy(spider);
    }

    // ---- Webs ----

    /// <summary>Spins a web of one, two or four cells.</summary>
    internal void spiderGenerations(BlockManager b, int caseId)
    {
        Board.Surprises.NeedSweet(b);
        if (!Webs.Contains(caseId)) return;
        if (spiderSounds.instance != null) StartClip(spiderSounds.instance.webRelease, 0.7f);
        List<BlockManager?> cells = [b];
        if (caseId is SquareWeb or WideWeb) cells.Add(b._RightAdjacentBlock);
        if (caseId is SquareWeb or TallWeb) cells.Add(b._DownAdjacentBlock);
        if (caseId is SquareWeb) cells.Add(b._RightDownAdjacentBlock);
        foreach (var cell in cells)
        {
            if (cell is null) continue;
            var isSpun = canAttackWeb(cell);
            if (isSpun) SpinWeb(cell);
            if (isSpun || caseId == SingleWeb) ShowSpinning(cell);
        }
    }

    private bool canAttackWeb(BlockManager blk) => blk.IsPlayable
        && !Board.Birds.isPrincessBlock(blk, true) && !Board.BigWorms.isRingggWormBlock(blk) && !Board.Rings.isRingggBlock(blk) && !Board.BigBombs.isBigBombBlock(blk)
        && (blk._Candy == null || !Trait.KeepsWebsOff.Has(blk._Candy.Kind()));

    private void SpinWeb(BlockManager cell)
    {
        var cover = cell._BlockOuterSprite!;
        // The web remembers what it was spun over.
        cover.Object.Tag = Digits(cell._BlockType);
        cover.SetSprite("1_box");
        cell._BlockType = CellCode.Tray;
        StartRoutine(enableSpiderWeb(cell));
    }

    private static void ShowSpinning(BlockManager cell)
    {
        const string folder = "Particles/Prefabs/new updates - may-2016/";
        var root = GameProcess.instance!.gameBoard!;
        var web = Templates.Load(folder + "spider_web_animation-Single")?.Spawn(root);
        if (web == null) return;
        web.Position = cell._Block.Position with { Z = cell._BlockOuterSprite!.Object.Position.Z - 0.1f };
        var spray = Templates.Load(folder + "spider_web_create")?.Spawn(root);
        if (spray == null) return;
        spray.Position = web.Position - new Vector3(0, 0, 0.15f);
        spray.LocalAngle = 270;
    }

    /// <summary>A web that was torn at once is never seen.</summary>
    private IEnumerator<Wait> enableSpiderWeb(BlockManager blk)
    {
        yield return Wait.Seconds(0.7f);
        if (blk._BlockType != CellCode.Tray || blk._BlockOuterSprite is not { } web) yield break;
        web.Color = Color.White;
        web.Object.SetActive(true);
    }

    internal void TearWeb(BlockManager cell)
    {
        if (Board.Trays.flowerContainer.Contains(cell._Block)) return;
        HideCover(cell);
        var cover = cell._BlockOuterSprite;
        cell._BlockType = CellCode.Plain;
        if (cover == null || cover.Object.Name == "spider1") return;

        cover.FlipX = cover.FlipY = false;
        // The web remembers what it was spun over.
        cell._BlockType = cover.Object.Tag.TryParseInt(CellCode.Plain);
        cover.Object.Tag = SceneObject.NoTag;
        if (spiderSounds.instance != null) StartClip(spiderSounds.instance.webBreak);
        EffectOver(cell, "spider_web_break", 1.1f);
    }
}
