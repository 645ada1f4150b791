using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Furnishes a place with what a line of the plan names: the wall first, then what is behind it, then the field. What
/// the line leaves open is chosen from what the road has shown by then.
/// </summary>
public static class Composer
{
    private const int Colours = 7,
        LeastInField = 8;

    /// <summary>Each further goal takes moves too, so all of them become smaller.</summary>
    private const double ShareOfOthers = 0.5;

    /// <summary>Walls that any level may have once its material is known, the usual ones first.</summary>
    private static readonly (string Name, int Weight)[] Materials =
    [
        ("biscuits", 6),
        ("thickbiscuits", 3),
        ("boxes", 3),
        ("clouds", 3),
        ("fruit", 3),
        ("wafers", 1),
    ];

    /// <summary>What keeps others company without being the level's subject.</summary>
    private static readonly string[] Guests =
    [
        "licorice",
        "jars",
        "toys",
        "gifts",
        "mines",
        "ovens",
        "cages",
        "packs",
        "thicklicorice",
        "shells",
        "breakers",
        "lockers",
        "bags",
        "goodbugs",
        "butterflies",
        "presents",
        "mysteries",
    ];

    /// <summary>By the end of the road more than half of the bare rooms and fields have a guest.</summary>
    private const int Far = 3500;

    /// <summary>Specials that may lie in a wall: whoever opens it there gets a tool.</summary>
    private static readonly int[] Tools = [LevelId.StripeSide, LevelId.WrapperL, LevelId.StripeUp];

    /// <param name="isKnown">Whether the road has shown a thing before this level.</param>
    /// <param name="effort">Above 1 there is more to do.</param>
    /// <returns>Null when the place has no room for all that the line names.</returns>
    public static Draft? Compose(
        PlannedLevel level,
        Place place,
        Func<string, bool> isKnown,
        double effort,
        Random random
    )
    {
        int[] palette = [.. Enumerable.Range(1, Colours)];
        random.Shuffle(palette);
        var draft = new Draft(place, palette[..Math.Min(level.Colours, place.Colours)])
        {
            IsTimed = level.IsTimed,
            Number = level.Number,
        };
        var things = level.Things.ConvertAll(name => Thing.All[name]);
        var share = effort / (1 + ShareOfOthers * (things.Count - 1));
        // Beside a boss nothing else is asked for.
        int CountOf(Thing thing) =>
            Math.Max(1, (int)Math.Round(thing.Usual * (thing.Name is "boss" or "snowboss" ? effort : share)));

        List<Thing> wanted = [.. things.Where(IsWall)];
        // Both vaults have the same walls, and each its own key.
        if (place.Kind == "vaults")
            wanted = [Thing.All["locks"], Thing.All["locks"]];
        var walls = Build(draft, wanted, isKnown, effort, random);
        if (walls is null)
            return null;
        List<Cell> room = [.. place.Of(Place.Core), .. place.Of(Place.Room)],
            field = place.Of(Place.Field);
        Thing? inRoom = null;
        if (place.Kind == "fence")
        {
            // Only what bursts there reaches anything behind a fence.
            if (!isKnown("jars"))
                return null;
            inRoom = Thing.All["jars"];
            inRoom.Put(draft, room);
            room = [];
        }

        if (room.Count == 0)
            room = field;
        var isClosedBelow = room.TrueForAll(cell => draft.Outline.Cells.Contains(cell with { Row = cell.Row + 1 }));
        var fieldIsBare = true;
        // Large things choose first: the others find room anywhere.
        foreach (
            var thing in things
                .Where(thing => thing != inRoom && !IsWall(thing))
                .OrderBy(thing =>
                    thing.Part switch
                    {
                        Part.Large => 0,
                        Part.Goal or Part.Tool => 2,
                        _ => 1,
                    }
                )
        )
        {
            var count = CountOf(thing);
            // The first one that can be behind the wall is what the level is about; others lie in the field.
            var isBehind = inRoom is null && (thing.Part is Part.Room or Part.Large) && Stays(thing);
            draft.Spots = [.. isBehind || thing.Part == Part.Large ? room : field];
            switch (thing.Part)
            {
                case Part.Room or Part.Field:
                    var cells = PlacesFor(draft, thing, isBehind ? room : field, count, isBehind);
                    if (cells.Count == 0)
                        return null;
                    thing.Put(draft, cells);
                    break;
                case Part.Large or Part.Column or Part.Goal or Part.Tool:
                    if (thing.PutFreely!(draft, count, random))
                        break;
                    if (thing.Part != Part.Large)
                        return null;
                    // Behind the wall is no room for it: a clear field will do.
                    isBehind = false;
                    draft.Spots = [.. field];
                    if (!thing.PutFreely(draft, count, random))
                        return null;
                    break;
                default:
                    continue;
            }

            if (isBehind)
                inRoom = thing;
            else
                fieldIsBare &= thing.Part is Part.Tool;
        }

        if (
            place.FitsItsThings
            && things.Exists(thing => thing.Part == Part.Large)
            && !Fit(draft, place.Of(Place.Core))
        )
            return null;

        draft.IsModest = true;
        // Guests: things that the road has shown keep an old one company.
        if (inRoom is null && (place.WantsThing || random.Next(Far) < level.Reached))
            inRoom = Invite(Part.Room, room, isBehind: true);
        if (fieldIsBare && random.Next(Far) < level.Reached && things.TrueForAll(thing => thing.Part != Part.Goal))
            fieldIsBare = Invite(Part.Field, field, isBehind: false) is null;

        draft.IsModest = false;
        var layers = things.FindAll(thing => thing.Part == Part.Layer);
        foreach (var layer in layers)
            fieldIsBare &= !Lay(draft, layer, room, field, CountOf(layer), fieldIsBare, random);

        draft.IsModest = true;
        if (
            layers.Count == 0
            && !draft.IsBossLevel
            && draft.Goals < Draft.MostGoals
            && (inRoom is null || place.Kind is "slide" or "sorting" || random.Next(3) > 0)
        )
            fieldIsBare &= !Lay(
                draft,
                Thing.All["jelly"],
                room,
                field,
                Math.Max(LeastInField, (int)(Thing.All["jelly"].Usual * share)),
                fieldIsBare,
                random
            );
        if (fieldIsBare && !draft.IsBossLevel && draft.Goals < Draft.MostGoals)
            Thing.All["sweets"].PutFreely!(draft, (int)Math.Round(Thing.All["sweets"].Usual * share), random);
        if (draft.Goals is 0 or > Draft.MostGoals)
            return null;

        draft.Idea =
            string.Format(CultureInfo.InvariantCulture, place.Idea, walls)
            + (
                inRoom is null
                    ? ""
                    : $" {char.ToUpperInvariant(inRoom.Words[0])}{inRoom.Words[1..]} {(inRoom.AreMany ? "wait" : "waits")} there."
            );
        if (place.Kind != "balloons")
            Empty(draft, place.Of(Place.Room));
        if (place.Kind == "vaults")
            LayKeys(draft, field);
        if (place.Kind == "chimneys" && isKnown("treats"))
            LetPresentsIn(draft);
        Thing.Complete(draft);
        return draft;

        // The walls of a vault are locks.
        bool IsWall(Thing thing) => thing.Part == Part.Wall || (place.Kind == "vaults" && thing.Name == "locks");

        // What sinks would leave at the foot of the board before anybody has come to it.
        bool Stays(Thing thing) => isClosedBelow || !thing.Sinks;

        Thing? Invite(Part part, List<Cell> cells, bool isBehind)
        {
            var known = Guests
                .Where(name =>
                    isKnown(name)
                    && Thing.All[name].Part == part
                    && Stays(Thing.All[name])
                    && !things.Contains(Thing.All[name])
                )
                .ToList();
            if (known.Count == 0)
                return null;
            var guest = Thing.All[known[random.Next(known.Count)]];
            var found = PlacesFor(draft, guest, cells, CountOf(guest), isBehind);
            if (found.Count == 0)
                return null;
            guest.Put(draft, found);
            return guest;
        }
    }

    /// <summary>Every third, fourth ... cell of a row, the same from both ends.</summary>
    public static List<Cell> Spread(List<Cell> row, int count)
    {
        List<Cell> best = [];
        for (var step = 2; step <= 4; step++)
            for (var first = 0; first < step; first++)
            {
                var found = row.Where((_, i) => Math.Min(i, row.Count - 1 - i) % step == first).ToList();
                // Two in the middle of an even row would touch.
                if (found.Zip(found.Skip(1)).Any(pair => pair.Second.Column - pair.First.Column == 1))
                    continue;
                if (found.Count > 0 && (best.Count == 0 || Math.Abs(found.Count - count) < Math.Abs(best.Count - count)))
                    best = found;
            }

        return best.Count > 0 ? best : row[..Math.Min(1, row.Count)];
    }

    /// <returns>What the first wall is made of, in words; null when not all that is wanted has room.</returns>
    private static string? Build(
        Draft draft,
        List<Thing> wanted,
        Func<string, bool> isKnown,
        double effort,
        Random random
    )
    {
        const double thin = 0.8;
        List<string> used = [];
        for (var mark = Place.FirstWall; mark <= Place.LastWall; mark++)
        {
            var cells = draft.Place.Of(mark);
            if (cells.Count == 0)
                continue;
            var isPlanned = wanted.Count > 0;
            var material = isPlanned ? wanted[0] : Choose();
            if (isPlanned)
                wanted.RemoveAt(0);
            used.Add(material.Name);
            draft.IsModest = !isPlanned && draft.Goals >= Draft.MostGoals - 1;
            material.Put(draft, cells);
            if (
                cells.TrueForAll(cell => cell.Row == cells[0].Row)
                && material.Name is "biscuits" or "thickbiscuits" or "wafers"
                && random.Next(3) == 0
                && isKnown("presents")
            )
                foreach (var (i, cell) in Spread(cells, 3).Index())
                    draft.Ids[cell] = Tools[Math.Min(i, 2 - i) & 1];
        }

        draft.IsModest = false;
        // What found no wall fills the foot of what is behind it.
        foreach (var thing in wanted)
        {
            List<Cell> behind = [.. draft.Place.Of(Place.Core).Concat(draft.Place.Of(Place.Room)).Where(draft.IsFree)];
            if (behind.Count == 0)
                return null;
            var top = behind[^Math.Min(behind.Count, (int)thing.Usual)].Row;
            thing.Put(draft, behind.FindAll(cell => cell.Row >= top));
        }

        return used.Count == 0 ? "" : Thing.All[used[0]].Words;

        Thing Choose()
        {
            var open = Materials
                .Where(one =>
                    isKnown(one.Name)
                    && !used.Contains(one.Name)
                    && (effort >= thin || one.Name is not ("thickbiscuits" or "wafers" or "boxes"))
                )
                .ToList();
            var number = random.Next(open.Sum(one => one.Weight));
            return Thing.All[open.First(one => (number -= one.Weight) < 0).Name];
        }
    }

    /// <summary>In a small core they fill it; elsewhere they stand in one row, in a room in the lowest.</summary>
    private static List<Cell> PlacesFor(Draft draft, Thing thing, List<Cell> cells, int count, bool isBehind)
    {
        const int small = 6,
            buds = 12;
        var free = cells.FindAll(draft.IsFree);
        if (free.Count == 0)
            return [];
        if (draft.Place.Kind == "shelves" && isBehind)
            return free;
        if (draft.Place.Kind == "press" && thing.Name == "pens")
            return draft.Place.Of(Place.Room);
        if (isBehind && free.Count <= small)
            return free;
        var rows = free.GroupBy(cell => cell.Row)
            .OrderByDescending(row => row.Key)
            .Select(row => row.ToList())
            .ToList();
        if (!isBehind)
        {
            // Many buds stand like on a chessboard, so that three of them soon meet.
            // Only whole rows: a stray one looks forgotten.
            if (thing.Name == "flowers")
                return
                [
                    .. rows.Where(row => row[0].Row > 0)
                        .Select(row => row.FindAll(cell => (cell.Row + draft.Outline.Aside(cell)) % 2 == 0))
                        .Aggregate(new List<Cell>(), (found, row) =>
                            found.Count >= Math.Max(count, buds) ? found : [.. found, .. row]
                        ),
                ];
            var widest = rows.Max(row => row.Count);
            var good = rows.Skip(rows.Count > 2 ? 1 : 0)
                .SkipLast(rows.Count > 2 ? 1 : 0)
                .Where(row => row.Count >= widest - 1)
                .ToList();
            return Spread((good.Count > 0 ? good : rows)[draft.Number % Math.Max(1, good.Count)], count);
        }

        var lowest = Spread(rows[0], count);
        // A second row stands above the gaps of the first one, where nothing below it is empty yet: it would fall
        // before the first move.
        if (
            rows.Count > 2
            && rows[0].TrueForAll(cell => draft.Place.MarkOf(cell) == Place.Core)
            && lowest.Count < count * 2 / 3
        )
            lowest.AddRange(Spread(rows[2], count - lowest.Count));
        return lowest;
    }

    /// <summary>Whether each yard has a large thing in its middle.</summary>
    private static bool Fit(Draft draft, List<Cell> yards)
    {
        var starts = yards
            .Select(cell => cell.Column)
            .Distinct()
            .Where(column => !yards.Exists(cell => cell.Column == column - 1))
            .ToList();
        return starts.TrueForAll(start =>
        {
            var end = start;
            while (yards.Exists(cell => cell.Column == end + 1))
                end++;
            var taken = yards
                .Where(cell => cell.Column >= start && cell.Column <= end && draft.IsTaken(cell))
                .Select(cell => cell.Column)
                .ToList();
            return taken.Count > 0 && taken.Min() - start == end - taken.Max();
        });
    }

    /// <summary>
    /// Fills what is behind the wall, and if that is little, or nothing else is there, a part of the field.
    /// </summary>
    /// <returns>Whether some lies in the field.</returns>
    private static bool Lay(
        Draft draft,
        Thing layer,
        List<Cell> room,
        List<Cell> field,
        int count,
        bool fieldIsBare,
        Random random
    )
    {
        // Under a thing it would wait until that is gone, and some stay for good.
        var behind = room.FindAll(draft.IsFree);
        if (behind.Count > count * 3 / 2)
            behind = behind[^(behind.Count(cell => cell.Row >= behind[^count].Row))..];
        var rest = Math.Max(count - behind.Count, fieldIsBare || random.Next(2) == 0 ? LeastInField : 0);
        List<Cell> open = room == field || rest < LeastInField ? [] : PartOf(field.FindAll(draft.IsFree), rest, random);
        if (behind.Count + open.Count > 0)
            layer.Put(draft, [.. behind, .. open]);
        return open.Count > 0;
    }

    /// <summary>A block, band or wedge of the field that can be told from the rest at a glance.</summary>
    private static List<Cell> PartOf(List<Cell> field, int count, Random random)
    {
        if (field.Count == 0)
            return [];
        var (top, bottom) = (field[0].Row, field[^1].Row);
        var (left, right) = (field.Min(cell => cell.Column), field.Max(cell => cell.Column));
        double Aside(Cell cell) => Math.Abs(cell.Column - (left + right) / 2.0);
        Func<Cell, double>[] orders =
        [
            Aside,
            cell => -Aside(cell),
            cell => cell.Row,
            cell => -cell.Row,
            cell => Aside(cell) + cell.Row,
            cell => Aside(cell) - cell.Row + bottom,
            cell => Math.Max(Aside(cell), Math.Abs(cell.Row - (top + bottom) / 2.0)),
        ];
        // Whole steps only: half a band looks like a mistake.
        return field
            .GroupBy(orders[random.Next(orders.Length)])
            .OrderBy(step => step.Key)
            .Aggregate(new List<Cell>(), (found, step) =>
                found.Count == 0 || found.Count + step.Count() / 2 <= count ? [.. found, .. step] : found
            );
    }

    /// <summary>So many keys that both vaults can be begun at once.</summary>
    private static void LayKeys(Draft draft, List<Cell> field)
    {
        const int keys = 3;
        foreach (var (side, colour) in draft.Palette.Take(2).Index())
            // Never two of a colour side by side.
            foreach (
                var cell in field.FindAll(cell =>
                    draft.IsFree(cell)
                    && cell.Row < keys
                    && cell.Column == (side == 0 ? 1 + cell.Row % 2 : draft.Outline.Columns - 2 - cell.Row % 2)
                )
            )
                draft.Ids[cell] = LevelId.Keys + colour - 1;
    }

    /// <summary>The outer chimneys bring a special now and then.</summary>
    private static void LetPresentsIn(Draft draft)
    {
        int[] holes = [.. draft.Place.Of(Place.Supply).Select(cell => cell.Column).Order()];
        if (holes.Length < 2 || draft.Entering.Count > 0)
            return;
        draft.LetIn(FromTopId.StripeSide, 1, 5, holes[0]);
        draft.LetIn(FromTopId.StripeUp, 1, 5, holes[^1]);
    }

    /// <summary>A room begins without sweets: they come in once the wall is open. What stands there stays.</summary>
    private static void Empty(Draft draft, List<Cell> room)
    {
        foreach (var cell in room)
            if (!draft.Ids.ContainsKey(cell) && !draft.IsTaken(cell))
                draft.Codes[cell] = Vacant(draft.Codes[cell]);

        static int Vacant(int code) =>
            code switch
            {
                CellCode.Plain => CellCode.VacantPlain,
                CellCode.Jelly => CellCode.VacantJelly,
                CellCode.StrongJelly => CellCode.VacantStrongJelly,
                >= CellCode.FirstStone and <= CellCode.LastStone => code
                    + CellCode.LastVacantStone
                    - CellCode.LastStone,
                _ => code,
            };
    }
}
