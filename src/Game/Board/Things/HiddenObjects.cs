using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Hidden objects lie over two or three cells in a line, under two layers of paper. Each hit on a cell tears off a
/// layer there. In most levels they are sweets, which fly to their goal once they lie open. In levels with a boss they
/// are bears, which fly at the boss and hurt him.
/// </summary>
public sealed class HiddenObjects : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.HiddenObject, "HiddenObj", board => ref board.HiddenObjects.hiddenObjectCount, board => ref board.HiddenObjects.hiddenObjectText)
            {
                // Rockets find the paper by themselves. While this order is open, they look for popsicles, too.
                RocketsSeekShapes = board => board.Popsicles.PopsicleCells,
                HintsFind = board => board.HiddenObjects.FindFirstWithPaper(),
                Placed = level => level.CountEntries("hiddenObjBlockX"),
            },
        ],
    };

    private const string Sounds = "HiddenObjectSounds";

    /// <summary>
    /// The picture with its paper, below the tile of the object's first cell, and in it what flies off once it is
    /// found.
    /// </summary>
    private const string Picture = "root/HiddenObj",
        FoundPicture = "root/candylayer";

    /// <summary>The damage that a found object does to the boss, in percent; a small bear does less.</summary>
    private const float FoundDamage = 8,
        SmallBearDamage = 5;

    /// <summary>Tags of the pictures of bears.</summary>
    private const string LargeBear = "1",
        SmallBear = "2";

    /// <summary>
    /// Bears under jelly: all their cells, and those that still have jelly. Levels lay bears under paper, so there are
    /// none.
    /// </summary>
    public readonly List<List<Cell>> BearCells = [],
        BearCellsToHit = [];

    /// <summary>The first cell of each object without paper. They are collected with the next fall.</summary>
    public readonly List<Cell> ReadyHiddenObjects = [];

    private int hiddenObjectCount;
    private TextView? hiddenObjectText;

    /// <summary>
    /// What the level says of each sweet: its upper or left cell, and whether it lies across or is a
    /// <see cref="StandingPicture"/>.
    /// </summary>
    private List<int> hiddenRows = [],
        hiddenColumns = [],
        hiddenTypes = [];

    private const int StandingPicture = 1,
        PictureLength = 3;

    /// <summary>
    /// What the level says of each bear: its upper or left cell, and how it lies. <see cref="BearShape.Of"/> knows the
    /// sizes.
    /// </summary>
    private readonly List<(int Row, int Column, int Size, bool IsTurned)> bears = [];

    /// <summary>
    /// The cells of all sweets and bears, for the reader of the level, which makes them plain ones: paper takes all
    /// hits there, and what a goal counts could never be cleared below it.
    /// </summary>
    internal readonly HashSet<(int Row, int Column)> PictureCells = [];

    /// <summary>Lays a hidden sweet over three cells.</summary>
    public void Place(List<Cell> cells, bool isStanding)
    {
        var picture = Hide("HiddenObj", cells, isTurned: false);
        if (picture != null && !isStanding)
            picture.LocalAngle = 90;
    }

    /// <summary>Lays a bear over two or three cells.</summary>
    /// <param name="isTurned">It lies the other way round.</param>
    internal void PlaceBear(List<Cell> cells, BearShape shape, bool isTurned)
    {
        var picture = Hide(shape.IsSmall ? "HiddenObjBoss2" : "HiddenObjBoss1", cells, isTurned);
        if (picture == null)
            return;
        var (place, angle) = isTurned ? shape.Turned : shape.Straight;
        picture.LocalPosition = new Vector3(place, 0);
        picture.Tag = shape.IsSmall ? SmallBear : LargeBear;
        picture.LocalAngle = angle;
    }

    private SceneObject? Hide(string template, List<Cell> cells, bool isTurned)
    {
        LoadSoundSet(Sounds);
        for (var i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            cell.Code = CellCode.StrongJelly;
            var hidden = cell.Tile.Add<HiddenObjectCell>();
            (hidden.FirstCell, hidden.AllCells) = (cells[0], cells);
            hidden.Index = isTurned ? cells.Count - 1 - i : i;
        }

        return AddPart(cells[0].Tile.Require("root"), "Prefabs/GamePlay/" + template, "HiddenObj", Vector3.Zero);
    }

    /// <summary>The first object with paper, at which a hint can point.</summary>
    private SceneObject? FindFirstWithPaper()
    {
        foreach (var cell in Grid)
            if (cell.Tile.Get<HiddenObjectCell>() is { CoversLeft: > 0, FirstCell: { } first })
                return first.Tile.Find("root/HiddenObj/root");
        return null;
    }

    /// <summary>
    /// Whether a cell belongs to an object that has not been found. Nothing that a goal counts may be laid there, for
    /// the paper takes all hits.
    /// </summary>
    internal static bool AreOn(Cell cell) => cell.Tile.Get<HiddenObjectCell>() != null;

    internal static bool IsCovered(Cell cell)
    {
        var hidden = cell.Tile.Get<HiddenObjectCell>();
        return hidden != null && hidden.CoversLeft >= 1;
    }

    private static bool IsUncovered(Cell cell) => !IsCovered(cell);

    internal bool HaveBearCellToHit(Cell cell) => GroupOf(BearCellsToHit, cell) >= 0;

    /// <summary>A cell has lost its jelly.</summary>
    internal void RemoveBearCellToHit(Cell cell)
    {
        foreach (var bear in BearCellsToHit)
            bear.Remove(cell);
    }

    /// <summary>Jelly has come back onto a cell of a bear: rockets may strike there again.</summary>
    internal void AddBearCellToHit(Cell cell)
    {
        for (var bear = 0; bear < BearCells.Count && bear < BearCellsToHit.Count; bear++)
            if (BearCells[bear].Contains(cell))
                BearCellsToHit[bear].AddOnce(cell);
    }

    // ---- Hits ----

    /// <summary>Tears off a layer of a cell.</summary>
    /// <returns>False if no object lies there.</returns>
    public bool TearCover(Cell cell)
    {
        var hidden = cell.Tile.Get<HiddenObjectCell>();
        if (hidden == null)
            return false;
        hidden.CoversLeft--;
        if (Board.Boss.IsInLevel)
            TearPaperOfBear(hidden);
        else
            TearPaperOfSweet(hidden);
        if (hidden.FirstCell is { } first && hidden.AllCells.TrueForAll(IsUncovered))
            ReadyHiddenObjects.AddOnce(first);
        return true;
    }

    private void TearPaperOfSweet(HiddenObjectCell hidden) => TearPaper(hidden, PictureOf(hidden), pieces: 3);

    private void TearPaperOfBear(HiddenObjectCell hidden)
    {
        var picture = PictureOf(hidden);
        if (picture != null)
            TearPaper(
                hidden,
                picture,
                pieces: picture.Tag switch
                {
                    LargeBear => 3,
                    SmallBear => 2,
                    _ => 0,
                }
            );
    }

    private static SceneObject? PictureOf(HiddenObjectCell hidden) =>
        hidden.FirstCell is { } first ? first.Tile.Find(Picture) : null;

    /// <summary>The paper of one cell goes, and its neighbours show a torn edge.</summary>
    /// <param name="pieces">How many pieces the layer has, one for each cell. With 0 the edges stay as they
    /// are.</param>
    private void TearPaper(HiddenObjectCell hidden, SceneObject? picture, int pieces)
    {
        if (picture == null)
            return;
        // This hit is already counted: with one layer left, it has torn the upper one.
        var isUpper = hidden.CoversLeft == 1;
        var paper = picture.Find(isUpper ? "root/layer1" : "root/layer2");
        var torn = paper == null ? null : paper.Find(Digits(hidden.Index));
        // A cell that lies open can be hit until its object is collected.
        if (torn == null || paper == null || !torn.Require<BoardSprite>().Enabled)
            return;
        torn.Require<BoardSprite>().Enabled = false;
        ReleaseWrapper(torn);

        var edges = picture.Get<TornPaper>();
        if (edges == null)
            return;
        for (var i = 0; i < pieces; i++)
        {
            if (!HasPaper(i))
                continue;
            var isTornBefore = i > 0 && !HasPaper(i - 1);
            var isTornAfter = i < pieces - 1 && !HasPaper(i + 1);
            var edge = edges.Edge(isUpper, pieces, i, isTornBefore, isTornAfter);
            if (edge.Length > 0)
                SetPicture(paper.Find(Digits(i)), edge);
        }

        bool HasPaper(int i) => paper.Find(Digits(i)) is { } piece && piece.Require<BoardSprite>().Enabled;
    }

    private void ReleaseWrapper(SceneObject torn)
    {
        if (torn.Part("wrapper") is not { } scrap)
            return;
        scrap.SetLayer(FlightLayer, withChildren: true);
        scrap.SetParent(Object);
        scrap.SetActive(true);
        Destroy(scrap, 1.5f);
        StartClip(GetSound(Sounds, "hiddenObject_layer"));
    }

    // ---- Found ----

    /// <summary>Objects without paper leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var first in ReadyHiddenObjects.ToList())
        {
            hiddenObjectCount++;
            var hidden = first.Tile.Get<HiddenObjectCell>();
            if (hidden == null)
                continue;
            foreach (var cell in hidden.AllCells)
            {
                cell.Code = cell.Piece != null ? CellCode.Plain : CellCode.VacantPlain;
                Destroy(cell.Tile.Get<HiddenObjectCell>());
                NoteChanged(cell);
            }

            AddPoints(5000);
            StartClip(GetSound(Sounds, "hiddenObject_collect"));
            var picture = first.Tile.Find(Picture);
            if (picture == null)
                continue;
            var damage = picture.Tag == SmallBear ? SmallBearDamage : FoundDamage;
            var found = picture.Require(FoundPicture);
            found.SetParent(Object);
            found.SetLayer(FlightLayer, withChildren: true);
            found.Require<BoardSprite>().SortingOrder = 0;
            Destroy(picture);
            found.DoRotate(0, 0.3f).SetEase(Ease.Linear).OnComplete(() => found.ShowPart("candy_trail", true));

            if (IsOpen(Objective.BossHealth))
                yield return StartRoutine(FlyAtBoss(found, damage));
            else if (!Board.Boss.IsHere)
                StartRoutine(ShowFound(found));
            else
                Destroy(found);
        }

        ReadyHiddenObjects.Clear();
    }

    /// <summary>A found bear flies at the boss like a rocket.</summary>
    private IEnumerator<Wait> FlyAtBoss(SceneObject found, float damage)
    {
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(boss.BossRocketFree);
        yield return Wait.Seconds(0.7f);
        if (!IsUndecided || !IsOpen(Objective.BossHealth) || found == null)
        {
            Destroy(found);
            yield break;
        }

        found.Add<BossHitFlight>().StartAnimation(found.Position, Board.Boss.BossTarget with { Z = -1 });
        if (boss != null)
            boss.PlaySound(boss.RocketTravellingToBoss);
        yield return Wait.Seconds(0.81f);
        Destroy(found);
        Board.Boss.ShowBossHit("mole_hit", null);
        Board.Boss.Hit(damage);
    }

    /// <summary>A found sweet shows itself in the middle of the board, then flies to its goal.</summary>
    private IEnumerator<Wait> ShowFound(SceneObject found)
    {
        if (IconOf(OrderId.HiddenObject) is not { } icon)
        {
            Destroy(found);
            yield break;
        }

        found.DoScale(1.5f, 0.25f);
        found.DoMove(Board.BoardCentre, 0.7f).SetEase(Ease.InCubic);
        yield return Wait.Seconds(0.45f);
        if (found == null)
            yield break;
        found.DoScale(1.25f, 0.25f);
        yield return Wait.Seconds(0.25f);
        if (found == null)
            yield break;
        found.ShowPart("candy_release", true);
        yield return Wait.Seconds(1);
        if (found == null || icon == null)
            yield break;
        var end = icon.Position - new Vector3(0, 0.2f, 1.5f);
        SendToGoal(found, icon, [found.Position, end], 0.6f, Ease.InQuad, CollectHiddenObject);
        found.DoScale(1.5f, 0.4f);
        yield return Wait.Seconds(0.4f);
        if (found != null)
            found.DoScale(0.3f, 0.2f).SetEase(Ease.InSine);
    }

    private void CollectHiddenObject(FlightArrival arrival) => EndFlight(arrival, GoalFlights.IconHit);

    // ---- From the level ----

    internal void FindCells(LevelDocument document)
    {
        if (document.Has("hiddenObjBlockX"))
        {
            (hiddenRows, hiddenColumns, hiddenTypes) = (
                document.Ints("hiddenObjBlockX"),
                document.Ints("hiddenObjBlockY"),
                document.Ints("hiddenObjBlockType")
            );
            LevelReader.RequireOneEach("hiddenObjBlockX", hiddenRows, hiddenColumns);
            LevelReader.RequireOneEach("hiddenObjBlockX", hiddenRows, hiddenTypes);
        }

        if (Board.Goals.IsOpen(Objective.Bears))
            FindBears(document);
        for (var i = 0; i < hiddenRows.Count; i++)
            AddPicture(hiddenRows[i], hiddenColumns[i], PictureLength, hiddenTypes[i] == StandingPicture);
        foreach (var (row, column, size, _) in bears)
            AddPicture(row, column, BearShape.Of(size).Length, BearShape.Of(size).IsStanding);
    }

    private void FindBears(LevelDocument document)
    {
        var rows = document.Ints("bearsBlockX");
        var columns = document.Ints("bearsBlockY");
        var sizes = document.Ints("bearsSizeRow");
        var turns = document.Has("bearsFlip") ? document.Bools("bearsFlip") : [];
        LevelReader.RequireOneEach("bearsBlockX", rows, columns);
        LevelReader.RequireOneEach("bearsBlockX", rows, sizes);
        LevelReader.RequireOneEach("bearsBlockX", rows, turns);
        for (var i = 0; i < rows.Count; i++)
            bears.Add((rows[i], columns[i], sizes[i], turns[i]));
    }

    private void AddPicture(int row, int column, int length, bool isStanding)
    {
        for (var i = 0; i < length; i++)
            PictureCells.Add(isStanding ? (row + i, column) : (row, column + i));
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < hiddenRows.Count; i++)
        {
            var isStanding = hiddenTypes[i] == StandingPicture;
            Place(
                Footprints.CellsInLine("hiddenObjBlockX", hiddenRows[i], hiddenColumns[i], PictureLength, isStanding),
                isStanding
            );
        }

        foreach (var (row, column, size, isTurned) in bears)
        {
            var shape = BearShape.Of(size);
            PlaceBear(
                Footprints.CellsInLine("bearsBlockX", row, column, shape.Length, shape.IsStanding),
                shape,
                isTurned
            );
        }
    }

    internal void CoverBear(int shape, int i, List<List<int>> rows, List<List<int>> columns) =>
        CellShapes.Cover(CellShapes.Strip(shape), bears[i].Row, bears[i].Column, i, rows, columns);
}
