using System.Globalization;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Makes a board of an empty place: puts the walls, things and jelly on it that a line of the plan names. What the line
/// leaves open is chosen from what the levels before have shown.
/// </summary>
/// <param name="isKnown">Whether the road has shown a thing before this level, or shows it here.</param>
/// <param name="effort">Above 1 there is more to do than usual.</param>
internal sealed class Composer(
    PlannedLevel level,
    Place place,
    Func<string, bool> isKnown,
    double effort,
    Random random
)
{
    /// <summary>Fewer cells with a layer, such as jelly, look lost in a field.</summary>
    private const int LeastInField = 8;

    private readonly Draft draft = MakeDraft(level, place, random);
    private readonly List<Thing> things = level.Things.ConvertAll(name => Thing.All[name]);
    private readonly List<Cell> field = place.CellsOf(Place.Field);

    /// <summary>What the walls enclose; the field, if that is nothing.</summary>
    private List<Cell> room = [.. place.CellsOf(Place.Core), .. place.CellsOf(Place.Room)];

    /// <summary>There as soon as the walls stand.</summary>
    private ThingPlacer placer = null!;

    /// <summary>What was put behind the walls; null for nothing yet.</summary>
    private Thing? thingInRoom;

    /// <summary>
    /// Only plain sweets and tools lie in the field, and the line names no goal such as sweets to collect.
    /// </summary>
    private bool isFieldBare = true;

    private static Draft MakeDraft(PlannedLevel level, Place place, Random random)
    {
        int[] colours = [.. Enumerable.Range(1, Thing.Colours)];
        random.Shuffle(colours);
        return new Draft(place, palette: colours[..Math.Min(level.Colours, place.Colours)])
        {
            IsTimed = level.IsTimed,
            Number = level.Number,
            PlannedThings = level.Things,
        };
    }

    /// <summary>To be called once.</summary>
    /// <returns>
    /// null when the place has no room for all that the line names, or the level would have too many goals, or none.
    /// </returns>
    internal Draft? Compose() => TryFurnish() ? draft : null;

    private bool TryFurnish()
    {
        const double leastForThickWalls = 0.8;
        var walls = new WallBuilder(draft, isKnown, onlyThin: effort < leastForThickWalls, random);
        if (walls.Build(PlannedWalls) is not { } wall || !TryFillFences())
            return false;
        if (room.Count == 0)
            room = field;
        placer = new ThingPlacer(draft, room, field, random);

        // Large things choose first: the others find room anywhere.
        if (!things.Where(IsToBePlaced).OrderBy(PlacingOrder).All(TryPlace))
            return false;
        if (things.Exists(thing => thing.Part == Part.Large) && !Yards.AreFilledEvenly(draft))
            return false;

        draft.AddExtras(InviteGuests);
        LayPlannedLayers();
        draft.AddExtras(AddUsualGoals);
        if (draft.Goals is 0 or > Draft.MostGoals)
            return false;

        draft.Idea = DescribeIdea(wall);
        // By now things also bring goals of their own, such as the cookies of a jar.
        draft.AddExtras(() =>
        {
            PlaceFinish.Apply(draft, isKnown);
            DraftCompletion.Complete(draft);
        });
        return true;
    }

    // ---- What the plan names ----

    /// <summary>How many of a thing the level gets. Each further thing takes moves, too, so all become fewer.</summary>
    private int CountOf(Thing thing)
    {
        // Beside a boss nothing else is asked for.
        var share = Thing.IsBoss(thing.Name) ? effort : ShareOfEach;
        return Math.Max(1, (int)Math.Round(thing.Usual * share));
    }

    private double ShareOfEach
    {
        get
        {
            const double shareOfOthers = 0.5;
            return effort / (1 + shareOfOthers * (things.Count - 1));
        }
    }

    /// <summary>Both vaults have the same walls, and each its own key.</summary>
    private IEnumerable<Thing> PlannedWalls =>
        place.Kind == PlaceKind.Vaults ? [Thing.All["locks"], Thing.All["locks"]] : things.Where(IsWall);

    private bool IsWall(Thing thing)
    {
        var isLockOfVault = place.Kind == PlaceKind.Vaults && thing.Name == "locks";
        return thing.Part == Part.Wall || isLockOfVault;
    }

    /// <summary>Only what bursts behind a fence reaches anything there, and that is honey jars.</summary>
    /// <returns>False when the road has not shown them yet.</returns>
    private bool TryFillFences()
    {
        if (place.Kind != PlaceKind.Fence)
            return true;
        if (!isKnown("jars"))
            return false;
        thingInRoom = Thing.All["jars"];
        thingInRoom.PutOn(draft, room);
        room = [];
        return true;
    }

    private bool IsToBePlaced(Thing thing) => thing != thingInRoom && !IsWall(thing) && thing.Part != Part.Layer;

    private static int PlacingOrder(Thing thing) =>
        thing.Part switch
        {
            Part.Large => 0,
            Part.Goal or Part.Tool => 2,
            _ => 1,
        };

    /// <summary>
    /// The first thing that can be behind the wall is what the level is about; others lie in the field.
    /// </summary>
    /// <returns>False when there is no room.</returns>
    private bool TryPlace(Thing thing)
    {
        var isForRoom = thingInRoom is null && thing.Part is Part.Room or Part.Large && placer.StaysBehindWall(thing);
        var spot = placer.Put(thing, CountOf(thing), isForRoom ? Spot.BehindWall : Spot.Field);
        if (spot == Spot.BehindWall)
            thingInRoom = thing;
        if (spot == Spot.Field)
            isFieldBare &= thing.Part == Part.Tool;
        return spot != Spot.None;
    }

    // ---- Guests: known things that the line does not name ----

    private void InviteGuests()
    {
        if (thingInRoom is null && (place.NeedsThing || DrawGuestChance()))
            thingInRoom = Invite(Part.Room, Spot.BehindWall);
        if (isFieldBare && DrawGuestChance())
            isFieldBare = Invite(Part.Field, Spot.Field) is null;
    }

    /// <summary>By the end of the road more than half of the bare rooms and fields have a guest.</summary>
    private bool DrawGuestChance()
    {
        const int levelWhereAllAre = 3500;
        return random.Next(levelWhereAllAre) < level.Reached;
    }

    /// <returns>The guest; null if there is none, or no room for it.</returns>
    private Thing? Invite(Part part, Spot wanted)
    {
        var guests = Guests
            .FindFor(part, isKnown)
            .FindAll(guest => placer.StaysBehindWall(guest) && !things.Contains(guest));
        if (guests.Count == 0)
            return null;
        var guest = guests[random.Next(guests.Count)];
        return placer.Put(guest, CountOf(guest), wanted) == Spot.None ? null : guest;
    }

    // ---- Layers, and goals for those who have none ----

    private void LayPlannedLayers()
    {
        foreach (var layer in things.Where(thing => thing.Part == Part.Layer))
            Lay(layer, CountOf(layer));
    }

    private void AddUsualGoals()
    {
        var (jelly, sweets) = (Thing.All["jelly"], Thing.All["sweets"]);
        var hasLayer = things.Exists(thing => thing.Part == Part.Layer);
        if (!hasLayer && HasRoomForGoal && DrawJellyChance())
            Lay(jelly, Math.Max(LeastInField, (int)(jelly.Usual * ShareOfEach)));
        if (isFieldBare && HasRoomForGoal)
            placer.Put(sweets, (int)Math.Round(sweets.Usual * ShareOfEach), Spot.Field);
    }

    private bool HasRoomForGoal => !draft.IsBossLevel && draft.Goals < Draft.MostGoals;

    private bool DrawJellyChance() =>
        thingInRoom is null || place.Kind is PlaceKind.Slide or PlaceKind.Sorting || random.Next(3) > 0;

    /// <summary>
    /// Lays a layer over what is behind the wall. A part of the field gets it, too, if that is little or the field is
    /// bare, and otherwise half of the time.
    /// </summary>
    private void Lay(Thing layer, int count)
    {
        // Under a thing it would wait until that is gone, and some stay for good.
        var behindWall = Arrangement.FootOf(room.FindAll(draft.IsFree), count);
        var leastInField = isFieldBare || random.Next(2) == 0 ? LeastInField : 0;
        var countInField = Math.Max(count - behindWall.Count, leastInField);
        var hasRoom = room != field;
        var inField =
            hasRoom && countInField >= LeastInField
                ? Arrangement.PartOf(field.FindAll(draft.IsFree), countInField, random)
                : [];
        if (behindWall.Count + inField.Count > 0)
            layer.PutOn(draft, [.. behindWall, .. inField]);
        isFieldBare &= inField.Count == 0;
    }

    // ---- The end ----

    /// <param name="wall">What the first wall is made of, in words.</param>
    private string DescribeIdea(string wall)
    {
        var idea = string.Format(CultureInfo.InvariantCulture, place.Idea, wall);
        if (thingInRoom is null)
            return idea;
        var thing = char.ToUpperInvariant(thingInRoom.Words[0]) + thingInRoom.Words[1..];
        return $"{idea} {thing} {(thingInRoom.IsPlural ? "wait" : "waits")} there.";
    }
}
