using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets new jelly monsters in after a move, as the level says: those that walk down come from above, those that fly up
/// from below. A new monster takes the place of a sweet.
/// </summary>
public sealed partial class JellyMonsters
{
    /// <summary>Monsters that come from above and walk down, and those that come from below and fly up.</summary>
    private readonly List<Group> comingFromAbove = [],
        comingFromBelow = [];

    /// <summary>Monsters of one colour that come one by one from one side.</summary>
    /// <param name="Colour">0 is any colour of the level.</param>
    /// <param name="Patience">Moves without any monster on the board after which one comes early; 0 is never.</param>
    private sealed record Group(int Colour, int Patience)
    {
        /// <summary>How many still come.</summary>
        public required int Count { get; set; }

        /// <summary>
        /// One comes after every so many moves. In a list such as "3/5" each number is used once, but the last one
        /// stays.
        /// </summary>
        public required string Intervals { get; set; }

        public int PatienceLeft { get; private set; } = Patience;

        public void RegainPatience() => PatienceLeft = Patience;

        /// <summary>A move has ended without any monster on the board.</summary>
        /// <returns>Whether one comes early for that.</returns>
        public bool LosePatience()
        {
            if (Patience == 0 || --PatienceLeft >= 0)
                return false;
            RegainPatience();
            return true;
        }
    }

    /// <param name="name">How the level's elements for this side begin.</param>
    private static IEnumerable<Group> ReadGroups(LevelDocument level, string name)
    {
        if (!level.Has(name))
            return [];
        var colours = level.Ints(name);
        var counts = level.Ints(name + "Counter");
        var intervals = level.Texts(name + "Interval");
        if (counts.Count < colours.Count || intervals.Count < colours.Count)
            throw new LevelException(name, "needs a counter and an interval for each id");
        // The level editor leaves out what was not filled in.
        List<int> patience =
        [
            .. level
                .Texts(name + "AddMove")
                .Take(colours.Count)
                .Select(text => text.Length == 0 ? 0 : LevelDocument.Int(name + "AddMove", text)),
        ];
        return colours.Select(
            (colour, i) =>
                new Group(colour + 1, patience.ElementAtOrDefault(i)) { Count = counts[i], Intervals = intervals[i] }
        );
    }

    /// <summary>In this move, one has come only because the board had none. No second one does.</summary>
    private bool hasOneComeEarly;

    /// <summary>After a move, new monsters fly in from above and from below.</summary>
    internal IEnumerator<Wait> LetIn()
    {
        hasOneComeEarly = false;
        yield return StartRoutine(LetIn(comingFromAbove, goesDown: true));
        yield return StartRoutine(LetIn(comingFromBelow, goesDown: false));
    }

    private IEnumerator<Wait> LetIn(List<Group> groups, bool goesDown)
    {
        var due = FindDue(groups);
        if (due.Count == 0)
            yield break;

        // Each starts as far from its saucer as there are sweets.
        var rows = SweetsByRow();
        if (!goesDown)
            rows.Reverse();
        foreach (var group in due)
        {
            if (rows.Find(row => row.Count > 0) is not { } row)
                break;
            var cell = Chance.Pick(row);
            row.Remove(cell);
            group.Count--;
            yield return StartRoutine(Bring(cell, group.Colour, goesDown));
        }

        groups.RemoveAll(group => group.Count <= 0);
    }

    private List<List<Cell>> SweetsByRow() =>
        [.. Grid.Rows.Select(row => row.FindAll(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet)))];

    /// <summary>The groups of which a monster comes after this move. Counts the move for all others.</summary>
    private List<Group> FindDue(List<Group> groups)
    {
        List<Group> due = [];
        foreach (var group in groups)
        {
            if (IsDue(FirstInterval(group.Intervals), MovesMade))
            {
                group.Intervals = WithoutFirstInterval(group.Intervals);
                due.Add(group);
                continue;
            }

            if (AnyOnBoard || hasOneComeEarly)
            {
                group.RegainPatience();
                continue;
            }

            hasOneComeEarly = group.LosePatience();
            if (hasOneComeEarly)
                due.Add(group);
        }

        return due;
    }

    /// <summary>A monster flies to a cell and takes the place of its sweet.</summary>
    /// <param name="colour">0 is any colour of the level.</param>
    private IEnumerator<Wait> Bring(Cell cell, int colour, bool goesDown)
    {
        HintFinder.PauseHints();
        if (colour == 0)
            colour = AnyLevelColour();
        yield return StartRoutine(FlyIn(cell, colour, goesDown));
        yield return Wait.Seconds(0.5f);
        if (!HoldsKind(cell, PieceKind.Sweet))
            yield break;
        Make(cell.Piece!, colour, goesDown);
        NoteToMatch(cell);
    }

    private IEnumerator<Wait> FlyIn(Cell cell, int colour, bool goesDown)
    {
        const float time = 1.5f;
        var monster = Templates
            .Load("Prefabs/GamePlay/jelly_monster_small" + Digits(colour))
            ?.Spawn(LevelController.Instance!.BoardRoot!);
        if (monster == null)
            yield break;
        monster.Position = StartOfFlight(cell, goesDown) with { Z = -99 };
        if (monster.GetBelow<TrailView>(withInactive: true) is var trail && trail != null)
            trail.Clear();
        var place = cell.Tile.Position;
        monster.DoMove(new Vector2(place.X, place.Y), time).SetEase(Ease.InCubic);
        monster.LocalScale = new Vector3(2, 2, 1);
        monster.DoScale(1, time).SetEase(Ease.Linear);
        yield return Wait.Seconds(time);
        monster.RemovePart("parent");
        EffectOver(cell, "jelly_monster_splash" + Digits(colour), 1);
        StartClip(BoardClips.Instance.JellyMonsterEntry);
        StartRoutine(RemoveFlyingMonster(monster));
    }

    /// <summary>
    /// Monsters that will walk down fall straight from above. Those that will fly up come from an upper corner of the
    /// screen.
    /// </summary>
    private Vector3 StartOfFlight(Cell cell, bool goesDown)
    {
        if (goesDown)
            return new Vector3(cell.Tile.Position.X, UpperCorner(isLeft: false).Y + 1, 0);
        var isLeft = cell.Column < Grid.ColumnCount / 2;
        var outward = isLeft ? -2 : 2;
        return UpperCorner(isLeft) + new Vector3(outward, -1, 0);
    }

    /// <summary>Of the screen. Boards that are shown without a screen get a place that is high enough.</summary>
    private static Vector3 UpperCorner(bool isLeft)
    {
        var corner = LevelScreen.Instance!.Object.Find(isLeft ? "SafeArea/topLeft" : "SafeArea/topRight");
        return corner == null ? new Vector3(isLeft ? -2 : 2, 3, 0) : corner.Position;
    }

    private IEnumerator<Wait> RemoveFlyingMonster(SceneObject monster)
    {
        yield return Wait.Seconds(0.6f);
        Destroy(monster);
    }
}
