using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Saucers wait at the end of some columns for <see cref="JellyMonsters"/>. One lights up when a monster walks or flies
/// onto its cell, which warns the player: after the next move the monster flies off (<see cref="JellyMonsterEscape"/>).
/// </summary>
public sealed class JellyMonsterSaucers : BoardThing
{
    /// <summary>The saucer below the tile of its cell. Templates and sounds call saucers "rockets".</summary>
    private const string Saucer = "robotSaucer";

    private const float SecondsBetweenLaughs = 5;

    private readonly List<Cell> topSaucerCells = [],
        bottomSaucerCells = [];

    /// <summary>Places saucers where monsters leave, if the level has monsters at all.</summary>
    internal void PlaceAll(LevelDocument document, LevelContents contents)
    {
        var hasMonsters =
            contents.CountThings(LevelId.JellyMonsters) > 0 || Board.JellyMonsterArrivals.HasPendingGroups;
        if (!hasMonsters)
            return;
        Place(bottomSaucerCells, document.GetTexts("movingObjBottomExitCol", []), atTop: false);
        Place(topSaucerCells, document.GetTexts("movingObjTopExitCol", []), atTop: true);
        StartRoutine(WatchSaucers());
    }

    private void Place(List<Cell> saucerCells, List<string> columns, bool atTop)
    {
        var template = atTop ? "rocket_animation_top" : "rocket_animation_bottom";
        var edgeOfCell = new Vector3(0, atTop ? 0.5f : -0.45f, -2.5f);
        saucerCells.AddRange(FindExits(columns, atTop));
        foreach (var cell in saucerCells)
            AddPart(cell.Tile, "Prefabs/GamePlay/" + template, Saucer, edgeOfCell);
    }

    /// <summary>The last cells of columns, but not where a teleport takes the monsters on.</summary>
    private IEnumerable<Cell> FindExits(List<string> columns, bool atTop) =>
        Enumerable
            .Range(0, Grid.ColumnCount)
            .Where(column => columns.Contains(FormatNumber(column)))
            .Select(column => Grid.EndCell(column, atTop))
            .OfType<Cell>()
            .Where(cell => !Board.Teleports.IsEnd(cell, isExit: atTop));

    internal static SceneObject? FindSaucer(Cell cell) => cell.Tile.Find(Saucer);

    /// <summary>Whether there is a saucer on this cell, or up to two steps on.</summary>
    internal bool IsNear(Cell cell, bool goesDown)
    {
        const int farthest = 2;
        for (var step = 0; step <= farthest; step++)
        {
            var row = cell.Row + (goesDown ? step : -step);
            if (Grid.CellAt(row, cell.Column) is { } ahead && FindSaucer(ahead) != null)
                return true;
        }

        return false;
    }

    /// <summary>A monster has reached the cell. If there is a saucer, it lights up.</summary>
    internal void LightSaucerOn(Cell cell)
    {
        if (FindSaucer(cell) is not { } saucer)
            return;
        SwitchLights(saucer, areOn: true);
        PlaySound(BoardClips.Instance.JellyMonsterRocketLights, delay: 0.1f);
        PlaySound(BoardClips.Instance.JellyMonsterRocketStart, delay: 0.15f);
    }

    internal static void SwitchLights(SceneObject saucer, bool areOn)
    {
        foreach (var part in (string[])["blueLight", "rocket_sparks", "rocket_sparkle-top"])
            saucer.ShowPart(part, areOn);

        var hull = saucer.Find("rocket-small");
        var animator = hull == null ? null : hull.Get<StateAnimator>();
        if (animator != null)
            animator.Enabled = areOn;
    }

    /// <summary>
    /// As long as the level lasts, monsters before a saucer laugh now and then, and saucers that nobody waits for go
    /// dark.
    /// </summary>
    private IEnumerator<Wait> WatchSaucers()
    {
        while (true)
        {
            List<Cell> occupied =
            [
                .. bottomSaucerCells.Where(cell => Board.JellyMonsters.IsOn(cell, goesDown: true)),
                .. topSaucerCells.Where(cell => Board.JellyMonsters.IsOn(cell, goesDown: false)),
            ];
            foreach (var cell in bottomSaucerCells.Concat(topSaucerCells).Except(occupied))
                if (FindSaucer(cell) is { } saucer)
                    SwitchLights(saucer, areOn: false);
            Board.JellyMonsters.ShowLaughing(occupied.ConvertAll(cell => cell.Piece!));
            yield return Wait.Seconds(SecondsBetweenLaughs);
        }
    }
}
