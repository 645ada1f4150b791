using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Spiders jump to another cell every few moves, and spin webs over those that they leave. Two hits beat one. Some
/// stand on the board as the level begins, others come down from above. They are creatures, as bugs are, and share the
/// rules in Creatures.cs.
/// </summary>
public sealed class Spiders : ThingOnBoard
{
    /// <summary>The level of the lesson about spiders.</summary>
    private const int LessonLevel = 81;

    /// <summary>Before every fourth of its jumps a spider laughs.</summary>
    private const int JumpsToLaugh = 4;

    /// <summary>
    /// Forms of webs by their number in levels: one cell, two by two, two beside each other, two above each other.
    /// </summary>
    private const int SingleWeb = 0,
        SquareWeb = 1,
        WideWeb = 3,
        TallWeb = 5;

    internal static readonly int[] Webs = [SingleWeb, SquareWeb, WideWeb, TallWeb];

    /// <summary>Moves between two jumps. With 0, spiders never jump.</summary>
    private int spiderInterval;

    /// <summary>Columns into which spiders jump. An empty list is all of them.</summary>
    private List<int> spiderColumns = [];

    /// <summary>How many spiders still come from above, and after every how many moves.</summary>
    private int topSpidersLeft,
        topSpiderInterval = 1;

    /// <summary>Moves without any spider on the board after which one comes early; 0 is never.</summary>
    private int topSpiderDelay,
        topSpiderDelayLeft;

    internal readonly List<SceneObject> SpidersOnBoard = [];

    private int spidersBeatenInMove;

    /// <summary>The spiders that jump next begin with a laugh.</summary>
    internal bool ShouldSpiderLaugh { get; private set; }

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

    /// <summary>What spiders do in their own way, where all creatures do something.</summary>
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
            if (SpiderIn(creature) is var spider && spider != null)
                spider.TakeHit();
            board.AddPoints(1000);
        }

        internal override void Recover(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is var spider && spider != null)
                spider.Recover();
        }

        internal override void CountBeaten(Board board, SceneObject creature)
        {
            if (board.Spiders.SpidersOnBoard.Remove(creature))
                board.Spiders.spidersBeatenInMove++;
        }

        internal override IEnumerator<Wait> Leave(Board board, SceneObject figure, Cell cell)
        {
            if (SpiderSounds.Instance != null)
                board.StartClip(SpiderSounds.Instance.SpiderDeath);
            yield return Wait.Seconds(0.8f);
            board.Creatures.RemoveFigure(figure);
        }

        internal override float Crouch(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is not { } spider || spider == null)
                return 0;
            spider.PlayMovement(board.Spiders.ShouldSpiderLaugh ? Spider.Laugh : Spider.JumpUp);
            return board.Spiders.ShouldSpiderLaugh ? 1.5f : 0.37f;
        }

        internal override void Jump(SceneObject creature, Cell to) => LetJump(creature, to, creature.Position.Z);

        internal override void ShowLanding(Board board, SceneObject creature)
        {
            if (SpiderIn(creature) is var spider && spider != null)
                spider.PlayMovement(Spider.Land);
        }

        internal override void Settle(SceneObject creature) =>
            creature.LocalPosition = creature.LocalPosition with { Z = 0 };
    }

    /// <summary>At the end of a move: points for the spiders that it has beaten. Several count for more.</summary>
    internal void Score()
    {
        const int perSpider = 5000;
        var beaten = spidersBeatenInMove;
        spidersBeatenInMove = 0;
        if (beaten > 0)
            AddPoints(beaten == 1 ? perSpider : perSpider * (beaten + 1));
    }

    // ---- Jumps ----

    /// <summary>After a move: spiders whose interval has run out jump, each to a cell of its own.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (!IsUndecided || spiderInterval == 0)
            yield break;
        List<Cell> due,
            targets = Board.Creatures.Targets();
        var isJumpOfLesson =
            UserProfile.CurrentLevel == LessonLevel
            && Board.LessonStepNumber == 2
            && HoldsKind(Grid[2, 3], PieceKind.Creature);
        if (isJumpOfLesson)
        {
            ShouldSpiderLaugh = true;
            (due, targets) = ([Grid[2, 3]], [Grid[2, 5]]);
        }
        else
            due = CountMove();

        var preferred =
            spiderColumns.Count == 0 ? targets : targets.FindAll(cell => spiderColumns.Contains(cell.Column));
        if (preferred.Count < due.Count)
            preferred = [.. preferred, .. targets.Take(due.Count - preferred.Count)];
        if (due.Count == 0 || preferred.Count < due.Count)
            yield break;
        ShuffleList(due);
        ShuffleList(preferred);

        // No spider jumps to where the web of another one may come.
        HashSet<Cell?> taken = [.. due.SelectMany(cell => new[] { cell.Right, cell.Down, cell.DownRight })];
        var laughs = ShouldSpiderLaugh;
        foreach (var cell in due)
            if (preferred.Find(taken.Add) is { } target)
                StartRoutine(Board.Creatures.JumpTo(cell, target));
        yield return Wait.Seconds(laughs ? 2.5f : 1.4f);
        Board.Creatures.EndJumps();
        yield return StartRoutine(Settle());
    }

    /// <summary>Each spider counts the moves that it has seen.</summary>
    /// <returns>The cells of those that jump after this one.</returns>
    private List<Cell> CountMove()
    {
        List<Cell> due = [];
        foreach (var cell in Grid)
        {
            // Under snow they don't count.
            if (cell.Code == CellCode.Snow || !HoldsKind(cell, PieceKind.Creature))
                continue;
            var creature = cell.Piece!;
            if (creature.CountOf(Creatures.CreatureType) != Creatures.SpiderBug)
                continue;
            var moves = (creature.CountOf(Creatures.Countdown) ?? 0) + 1;
            creature.SetCount(Creatures.Countdown, moves);
            if (moves % (JumpsToLaugh * spiderInterval) == 0)
                ShouldSpiderLaugh = true;
            if (moves % spiderInterval == 0)
                due.Add(cell);
        }

        return due;
    }

    private static void LetJump(SceneObject spider, Cell to, float depth)
    {
        spider.GetOrAdd<SpiderJump>().StartAnimation(to.Tile, depth);
        spider.DoScale(1.4f, 0.5f).SetEase(Ease.OutCirc);
        spider.DoScale(1, 0.5f).SetDelay(0.5f).SetEase(Ease.InCirc);
    }

    internal void StopLaughing() => ShouldSpiderLaugh = false;

    // ---- From above ----

    /// <summary>After a move, a new spider may come down from above.</summary>
    internal IEnumerator<Wait> LetIn()
    {
        if (topSpidersLeft <= 0)
            yield break;
        var isDue = IsDue(topSpiderInterval, MovesMade);
        if (!isDue && SpidersOnBoard.Count == 0 && topSpiderDelay != 0)
        {
            isDue = topSpiderDelayLeft == 0;
            topSpiderDelayLeft = isDue ? topSpiderDelay : topSpiderDelayLeft - 1;
        }

        var targets = Board.Creatures.Targets();
        if (!isDue || targets.Count == 0)
            yield break;
        topSpidersLeft--;
        var cell = Chance.Pick(targets);
        HintFinder.PauseHints();
        yield return StartRoutine(ComeDownBeside(cell));
        if (HoldsKind(cell, PieceKind.Sweet))
            Board.Creatures.Make(cell.Piece!, Creatures.SpiderBug);
    }

    /// <summary>A spider lets itself down beside a cell and jumps onto it.</summary>
    private IEnumerator<Wait> ComeDownBeside(Cell ownCell)
    {
        var near = Grid.NeighboursOf(ownCell).ToList();
        List<Cell> ring =
        [
            .. near.SelectMany(cell => cell.Neighbours)
                .Where(cell => cell != ownCell && cell.Column != ownCell.Column && !near.Contains(cell)),
        ];
        var drop = ring.Count > 0 ? Chance.Pick(ring).Tile.Position : Board.BoardCentre;
        var top = LevelScreen.Instance!.TopPanel;
        var spider = Templates.Load("Prefabs/GamePlay/SpiderCameFromTop")?.Spawn(LevelController.Instance!.BoardRoot!);
        if (spider == null)
            yield break;
        var sounds = SpiderSounds.Instance;
        spider.Position = new Vector3(
            drop.X,
            (top == null ? drop.Y + 3 : top.Position.Y) + 1,
            ownCell.Tile.Position.Z - 2
        );
        spider.DoMoveY(drop.Y, 2).SetEase(Ease.Linear);
        if (sounds != null)
            StartClip(sounds.SpiderEntryOnThread);
        yield return Wait.Seconds(2);
        var figure = spider.Require<SpiderOnThread>();
        figure.LeaveThread();
        yield return Wait.Seconds(0.37f);
        if (sounds != null)
            StartClip(sounds.SpiderLeap);
        LetJump(spider, ownCell, ownCell.Tile.Position.Z - 1);
        yield return Wait.Seconds(0.8f);
        figure.PlayMovement(Spider.Land);
        yield return Wait.Seconds(0.27f);
        if (sounds != null)
            StartClip(sounds.SpiderBoardHit);
        EffectOver(ownCell, "spider_web_line", 0.2f);
        yield return Wait.Seconds(1);
        Destroy(spider);
    }

    // ---- Webs ----

    /// <summary>Spins a web over a cell that a spider has left, and over cells to its right and below.</summary>
    /// <param name="form">One of <see cref="Webs"/>. Any other number leaves no web.</param>
    internal void SpinWebs(Cell ownCell, int form)
    {
        Board.Surprises.EnsureSweet(ownCell);
        if (!Webs.Contains(form))
            return;
        if (SpiderSounds.Instance != null)
            StartClip(SpiderSounds.Instance.WebRelease, 0.7f);
        List<Cell?> cells = [ownCell];
        if (form is SquareWeb or WideWeb)
            cells.Add(ownCell.Right);
        if (form is SquareWeb or TallWeb)
            cells.Add(ownCell.Down);
        if (form is SquareWeb)
            cells.Add(ownCell.DownRight);
        foreach (var cell in cells)
        {
            if (cell is null)
                continue;
            var isSpun = CanSpinOver(cell);
            if (isSpun)
                SpinWeb(cell);
            if (isSpun || form == SingleWeb)
                ShowSpinning(cell);
        }
    }

    private bool CanSpinOver(Cell cell) =>
        cell.IsPlayable
        && !Board.Birds.HaveCell(cell)
        && !Board.BigWorms.AreOn(cell)
        && !Board.Rings.AreOn(cell)
        && !Board.BigBombs.AreOn(cell)
        && (cell.Piece == null || !Trait.KeepsWebsOff.Has(cell.Piece.Kind()));

    /// <summary>A cell under a web has the code of a tray, which is no tray as it isn't registered as one.</summary>
    private void SpinWeb(Cell cell)
    {
        var cover = cell.Cover!;
        // TearWeb gives the cell this code back.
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
        if (web == null)
            return;
        web.Position = cell.Tile.Position with { Z = cell.Cover!.Object.Position.Z - 0.1f };
        var spray = Templates.Load(folder + "spider_web_create")?.Spawn(root);
        if (spray == null)
            return;
        spray.Position = web.Position - new Vector3(0, 0, 0.15f);
        spray.LocalAngle = 270;
    }

    /// <summary>A web that was torn at once is never seen.</summary>
    private IEnumerator<Wait> ShowWeb(Cell cell)
    {
        yield return Wait.Seconds(0.7f);
        if (cell.Code != CellCode.Tray || cell.Cover is not { } web)
            yield break;
        web.Color = Color.White;
        web.Object.SetActive(true);
    }

    /// <summary>One hit on a cell with the code of a tray.</summary>
    internal void TearWeb(Cell cell)
    {
        if (Board.Trays.TraysToFill.Contains(cell.Tile))
            return;
        HideCover(cell);
        var cover = cell.Cover;
        cell.Code = CellCode.Plain;
        if (cover == null || cover.Object.Name == "spider1")
            return;

        cover.FlipX = cover.FlipY = false;
        cell.Code = cover.Object.Tag.ToIntOrDefault(CellCode.Plain);
        cover.Object.Tag = SceneObject.NoTag;
        if (SpiderSounds.Instance != null)
            StartClip(SpiderSounds.Instance.WebBreak);
        EffectOver(cell, "spider_web_break", 1.1f);
    }
}
