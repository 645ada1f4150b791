using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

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
    private List<int> spiderColumns = [];

    /// <summary>How many still come from above, and how often; or so many moves after the last one was beaten.</summary>
    private int topSpidersLeft, topSpiderInterval = 1, topSpiderDelay, topSpiderDelayLeft;

    internal readonly List<SceneObject> SpidersOnBoard = [];

    /// <summary>The next jump begins with a laugh.</summary>
    internal bool ShouldSpiderLaugh;

    private int spidersBeatenInMove;

    internal void Read(LevelDocument level)
    {
        if (level.Has("topSpiderCounter"))
        {
            topSpidersLeft = level.Int("topSpiderCounter");
            topSpiderInterval = level.Int("topSpiderInterval", topSpiderInterval);
            topSpiderDelay = topSpiderDelayLeft = level.Int("topSpiderAddMove", topSpiderDelay);
        }

        spiderInterval = level.Int("spiderBugMove", spiderInterval);
        spiderColumns = level.Ints("spiderMoveColumn", spiderColumns);
    }

    private static Spider? SpiderIn(SceneObject creature) =>
        creature.Find("SpiderObject") is { } figure ? figure.Get<Spider>() : null;

    internal sealed class SpiderBehaviour : Creatures.CreatureBehaviour
    {
        internal override string Mark => ",spider";

        internal override string SmallFigure => "SpiderSmall";

        internal override int JumpPoints => 500;

        internal override void Dress(Board board, SceneObject creature, bool fromEgg)
        {
            Board.Dress(creature, "GamePlay/SpiderObject", "SpiderObject", new Vector3(0, 0, -1.01f));
            board.Spiders.SpidersOnBoard.Add(creature);
        }

        internal override void Hurt(Board board, SceneObject creature, Cell cell)
        {
            if (SpiderIn(creature) is var spider && spider != null) spider.TakeHit();
            board.AddPoints(1000);
        }

        internal override void Recover(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is var spider && spider != null) spider.Recover();
        }

        internal override void CountBeaten(Board board, SceneObject creature)
        {
            if (board.Spiders.SpidersOnBoard.Remove(creature)) board.Spiders.spidersBeatenInMove++;
        }

        internal override IEnumerator<Wait> Leave(Board board, SceneObject figure, Cell cell)
        {
            if (SpiderSounds.Instance != null) board.StartClip(SpiderSounds.Instance.SpiderDeath);
            yield return Wait.Seconds(0.8f);
            board.Creatures.RemoveFigure(figure);
        }

        internal override float Crouch(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is not { } spider || spider == null) return 0;
            spider.PlayMovement(board.Spiders.ShouldSpiderLaugh ? Spider.Laugh : Spider.JumpUp);
            return board.Spiders.ShouldSpiderLaugh ? 1.5f : 0.37f;
        }

        internal override void Jump(SceneObject creature, Cell to) => LetJump(creature, to, creature.Position.Z);

        internal override void ShowLanding(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is var spider && spider != null) spider.PlayMovement(Spider.Land);
        }

        internal override void Settle(SceneObject creature) => creature.LocalPosition = creature.LocalPosition with { Z = 0 };
    }

    /// <summary>More for several that were beaten in one move.</summary>
    internal void Score()
    {
        const int perSpider = 5000;
        var killed = spidersBeatenInMove;
        spidersBeatenInMove = 0;
        if (killed > 0) AddPoints(killed == 1 ? perSpider : perSpider * (killed + 1));
    }

    // ---- Jumps ----

    internal IEnumerator<Wait> Move()
    {
        if (!IsUndecided || spiderInterval == 0) yield break;
        List<Cell> due = [], targets = Board.Creatures.Targets();
        if (UserProfile.CurrentLevel == LessonLevel && Board.LessonStepNumber == 2 && HoldsKind(Grid[2, 3], PieceKind.Creature))
        {
            // The lesson shows this jump.
            ShouldSpiderLaugh = true;
            (due, targets) = ([Grid[2, 3]], [Grid[2, 5]]);
        }
        else
        {
            foreach (var cell in Grid)
            {
                if (cell.Code == CellCode.Snow || !HoldsKind(cell, PieceKind.Creature) || cell.Piece!.CountOf(Creatures.CreatureType) != Creatures.SpiderBug) continue;
                var steps = (cell.Piece!.CountOf(Creatures.Countdown) ?? 0) + 1;
                cell.Piece!.SetCount(Creatures.Countdown, steps);
                if (steps % (StepsToLaugh * spiderInterval) == 0) ShouldSpiderLaugh = true;
                if (steps % spiderInterval == 0) due.Add(cell);
            }
        }

        var preferred = spiderColumns.Count == 0 ? targets : targets.FindAll(cell => spiderColumns.Contains(cell.Column));
        if (preferred.Count < due.Count) preferred = [.. preferred, .. targets.Take(due.Count - preferred.Count)];
        if (due.Count == 0 || preferred.Count < due.Count) yield break;
        ShuffleList(due);
        ShuffleList(preferred);

        // Where their webs may come.
        HashSet<Cell?> taken = [.. due.SelectMany(cell => new[] { cell.Right, cell.Down, cell.DownRight })];
        var laughs = ShouldSpiderLaugh;
        foreach (var cell in due)
            if (preferred.Find(taken.Add) is { } target) StartRoutine(Board.Creatures.JumpTo(cell, target));
        yield return Wait.Seconds(laughs ? 2.5f : 1.4f);
        Board.Creatures.EndJumps();
        yield return StartRoutine(Settle());
    }

    private static void LetJump(SceneObject spider, Cell to, float depth)
    {
        spider.GetOrAdd<SpiderJump>().StartAnimation(to.Tile, depth);
        spider.DoScale(1.4f, 0.5f).SetEase(Ease.OutCirc);
        spider.DoScale(1, 0.5f).SetDelay(0.5f).SetEase(Ease.InCirc);
    }

    internal void StopLaughing() => ShouldSpiderLaugh = false;

    // ---- From above ----

    /// <summary>They come by their interval, or some moves after the last one was beaten.</summary>
    internal IEnumerator<Wait> LetIn()
    {
        if (topSpidersLeft <= 0) yield break;
        var isDue = IsDue(topSpiderInterval, MovesMade);
        if (!isDue && SpidersOnBoard.Count == 0 && topSpiderDelay != 0)
        {
            isDue = topSpiderDelayLeft == 0;
            topSpiderDelayLeft = isDue ? topSpiderDelay : topSpiderDelayLeft - 1;
        }

        var targets = Board.Creatures.Targets();
        if (!isDue || targets.Count == 0) yield break;
        topSpidersLeft--;
        var cell = Chance.Pick(targets);
        HintFinder.PauseHints();
        yield return StartRoutine(ComeDownBeside(cell));
        if (HoldsKind(cell, PieceKind.Sweet)) Board.Creatures.Make(cell.Piece!, Creatures.SpiderBug);
    }

    /// <summary>A spider lets itself down beside a cell and jumps onto it.</summary>
    private IEnumerator<Wait> ComeDownBeside(Cell ownCell)
    {
        var near = Grid.NeighboursOf(ownCell).ToList();
        List<Cell> ring = [.. near.SelectMany(cell => cell.Neighbours).Where(cell => cell != ownCell && cell.Column != ownCell.Column && !near.Contains(cell))];
        var drop = ring.Count > 0 ? Chance.Pick(ring).Tile.Position : Board.BoardCentre;
        var top = LevelScreen.Instance!.TopPanel;
        var spider = Templates.Load("Prefabs/GamePlay/SpiderCameFromTop")?.Spawn(LevelController.Instance!.BoardRoot!);
        if (spider == null) yield break;
        var sounds = SpiderSounds.Instance;
        spider.Position = new Vector3(drop.X, (top == null ? drop.Y + 3 : top.Position.Y) + 1, ownCell.Tile.Position.Z - 2);
        spider.DoMoveY(drop.Y, 2).SetEase(Ease.Linear);
        if (sounds != null) StartClip(sounds.SpiderEntryOnThread);
        yield return Wait.Seconds(2);
        var figure = spider.Require<SpiderOnThread>();
        figure.LeaveThread();
        yield return Wait.Seconds(0.37f);
        if (sounds != null) StartClip(sounds.SpiderLeap);
        LetJump(spider, ownCell, ownCell.Tile.Position.Z - 1);
        yield return Wait.Seconds(0.8f);
        figure.PlayMovement(Spider.Land);
        yield return Wait.Seconds(0.27f);
        if (sounds != null) StartClip(sounds.SpiderBoardHit);
        EffectOver(ownCell, "spider_web_line", 0.2f);
        yield return Wait.Seconds(1);
        Destroy(spider);
    }

    // ---- Webs ----

    /// <summary>Spins a web of one, two or four cells.</summary>
    internal void SpinWebs(Cell ownCell, int caseId)
    {
        Board.Surprises.EnsureSweet(ownCell);
        if (!Webs.Contains(caseId)) return;
        if (SpiderSounds.Instance != null) StartClip(SpiderSounds.Instance.WebRelease, 0.7f);
        List<Cell?> cells = [ownCell];
        if (caseId is SquareWeb or WideWeb) cells.Add(ownCell.Right);
        if (caseId is SquareWeb or TallWeb) cells.Add(ownCell.Down);
        if (caseId is SquareWeb) cells.Add(ownCell.DownRight);
        foreach (var cell in cells)
        {
            if (cell is null) continue;
            var isSpun = CanSpinOver(cell);
            if (isSpun) SpinWeb(cell);
            if (isSpun || caseId == SingleWeb) ShowSpinning(cell);
        }
    }

    private bool CanSpinOver(Cell cell) => cell.IsPlayable
        && !Board.Birds.HaveCell(cell) && !Board.BigWorms.AreOn(cell) && !Board.Rings.HaveCellToHit(cell) && !Board.BigBombs.AreOn(cell)
        && (cell.Piece == null || !Trait.KeepsWebsOff.Has(cell.Piece.Kind()));

    private void SpinWeb(Cell cell)
    {
        var cover = cell.Cover!;
        // The web remembers what it was spun over.
        cover.Object.Tag = Digits(cell.Code);
        cover.SetSprite("1_box");
        cell.Code = CellCode.Tray;
        StartRoutine(ShowWeb(cell));
    }

    private static void ShowSpinning(Cell cell)
    {
        const string folder = "Particles/Prefabs/new updates - may-2016/";
        var root = LevelController.Instance!.BoardRoot!;
        var web = Templates.Load(folder + "spider_web_animation-Single")?.Spawn(root);
        if (web == null) return;
        web.Position = cell.Tile.Position with { Z = cell.Cover!.Object.Position.Z - 0.1f };
        var spray = Templates.Load(folder + "spider_web_create")?.Spawn(root);
        if (spray == null) return;
        spray.Position = web.Position - new Vector3(0, 0, 0.15f);
        spray.LocalAngle = 270;
    }

    /// <summary>A web that was torn at once is never seen.</summary>
    private IEnumerator<Wait> ShowWeb(Cell cell)
    {
        yield return Wait.Seconds(0.7f);
        if (cell.Code != CellCode.Tray || cell.Cover is not { } web) yield break;
        web.Color = Color.White;
        web.Object.SetActive(true);
    }

    internal void TearWeb(Cell cell)
    {
        if (Board.Trays.TraysToFill.Contains(cell.Tile)) return;
        HideCover(cell);
        var cover = cell.Cover;
        cell.Code = CellCode.Plain;
        if (cover == null || cover.Object.Name == "spider1") return;

        cover.FlipX = cover.FlipY = false;
        // The web remembers what it was spun over.
        cell.Code = cover.Object.Tag.ToIntOrDefault(CellCode.Plain);
        cover.Object.Tag = SceneObject.NoTag;
        if (SpiderSounds.Instance != null) StartClip(SpiderSounds.Instance.WebBreak);
        EffectOver(cell, "spider_web_break", 1.1f);
    }
}
