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

    internal const string Sounds = "HiddenObjectSounds";

    /// <summary>
    /// The picture with its paper, below the tile of the object's first cell. In it is what flies off once it is found.
    /// </summary>
    internal const string Picture = "root/HiddenObj";

    private const string FoundPicture = "root/candylayer";

    /// <summary>The damage that a found object does to the boss, in percent; a small bear does less.</summary>
    private const float FoundDamage = 8,
        SmallBearDamage = 5;

    /// <summary>Tags of the pictures of bears, over three cells and over two.</summary>
    internal const string LargeBear = "1",
        SmallBear = "2";

    /// <summary>The first cell of each object without paper. They are collected with the next fall.</summary>
    public readonly List<Cell> ReadyHiddenObjects = [];

    private int hiddenObjectCount;
    private TextView? hiddenObjectText;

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

    // ---- Hits ----

    /// <summary>Tears off a layer of a cell.</summary>
    /// <returns>False if no object lies there.</returns>
    public bool TearCover(Cell cell)
    {
        var hidden = cell.Tile.Get<HiddenObjectCell>();
        if (hidden == null)
            return false;
        hidden.CoversLeft--;
        Board.HiddenObjectPaper.Tear(hidden);
        if (hidden.FirstCell is { } first && hidden.AllCells.TrueForAll(IsUncovered))
            ReadyHiddenObjects.AddOnce(first);
        return true;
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
            hidden.AllCells.ForEach(FreeCell);
            AddPoints(5000);
            StartClip(GetSound(Sounds, "hiddenObject_collect"));
            var picture = first.Tile.Find(Picture);
            if (picture == null)
                continue;
            var damage = picture.Tag == SmallBear ? SmallBearDamage : FoundDamage;
            var found = TakeOut(picture);

            if (IsOpen(Objective.BossHealth))
                yield return StartRoutine(FlyAtBoss(found, damage));
            else if (!Board.Boss.IsHere)
                StartRoutine(ShowFound(found));
            else
                Destroy(found);
        }

        ReadyHiddenObjects.Clear();
    }

    private void FreeCell(Cell cell)
    {
        cell.Code = cell.Piece != null ? CellCode.Plain : CellCode.VacantPlain;
        Destroy(cell.Tile.Get<HiddenObjectCell>());
        NoteChanged(cell);
    }

    /// <summary>The found object turns upright as it leaves its cells.</summary>
    private SceneObject TakeOut(SceneObject picture)
    {
        var found = picture.Require(FoundPicture);
        found.SetParent(Object);
        found.SetLayer(FlightLayer, withChildren: true);
        found.Require<BoardSprite>().SortingOrder = 0;
        Destroy(picture);
        found.DoRotate(0, 0.3f).SetEase(Ease.Linear).OnComplete(() => found.ShowPart("candy_trail", true));
        return found;
    }

    /// <summary>A found bear flies at the boss like a rocket.</summary>
    private IEnumerator<Wait> FlyAtBoss(SceneObject found, float damage)
    {
        var boss = BossAnimations.Instance;
        if (boss != null)
            boss.PlaySound(BossSounds.RocketFound);
        yield return Wait.Seconds(0.7f);
        if (!IsUndecided || !IsOpen(Objective.BossHealth) || found == null)
        {
            Destroy(found);
            yield break;
        }

        found.Add<BossHitFlight>().StartAnimation(found.Position, Board.Boss.BossTarget with { Z = -1 });
        if (boss != null)
            boss.PlaySound(BossSounds.RocketFlies);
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

    // ---- Bears under jelly ----

    /// <summary>
    /// All cells of these bears, and those that still have jelly. No level has such bears: theirs lie under paper.
    /// </summary>
    public readonly List<List<Cell>> BearCells = [],
        BearCellsToHit = [];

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

    // ---- From the level ----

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
    /// What the level says of each bear: its upper or left cell, and how it lies. The size stands for a
    /// <see cref="BearShape"/>.
    /// </summary>
    private readonly List<(int Row, int Column, int Size, bool IsTurned)> bears = [];

    internal void FindCells(LevelDocument document)
    {
        if (document.Has("hiddenObjBlockX"))
        {
            hiddenRows = document.Ints("hiddenObjBlockX");
            hiddenColumns = document.Ints("hiddenObjBlockY");
            hiddenTypes = document.Ints("hiddenObjBlockType");
            LevelReader.RequireOneEach("hiddenObjBlockX", hiddenRows, hiddenColumns);
            LevelReader.RequireOneEach("hiddenObjBlockX", hiddenRows, hiddenTypes);
        }

        if (Board.Goals.IsOpen(Objective.Bears))
            FindBears(document);
        for (var i = 0; i < hiddenRows.Count; i++)
            AddPicture(hiddenRows[i], hiddenColumns[i], PictureLength, hiddenTypes[i] == StandingPicture);
        foreach (var (row, column, size, _) in bears)
        {
            var shape = BearShape.Of(size);
            AddPicture(row, column, shape.Length, shape.IsStanding);
        }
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
            var (row, column, isStanding) = (hiddenRows[i], hiddenColumns[i], hiddenTypes[i] == StandingPicture);
            Place(Footprints.CellsInLine("hiddenObjBlockX", row, column, PictureLength, isStanding), isStanding);
        }

        foreach (var (row, column, size, isTurned) in bears)
        {
            var shape = BearShape.Of(size);
            var cells = Footprints.CellsInLine("bearsBlockX", row, column, shape.Length, shape.IsStanding);
            PlaceBear(cells, shape, isTurned);
        }
    }
}
