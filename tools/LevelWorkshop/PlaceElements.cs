namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// The elements of a level's document that follow from its place: teleports, sugar sticks, belts and lifts, and areas
/// that make specials.
/// </summary>
internal static class PlaceElements
{
    /// <returns>In the order of the document.</returns>
    internal static IEnumerable<string> Of(Place place)
    {
        if (place.Teleports.Count > 0)
            yield return $"<teleportBlocks>{string.Concat(place.Teleports.Select(EndsOf))}</teleportBlocks>";
        foreach (var (one, other) in place.Fences)
            yield return StickBetween(one, other, place.FenceHits);
        if (place.Lanes.Exists(lane => !lane.IsLift))
            yield return OfBelts(place.Lanes.Where(lane => !lane.IsLift));
        if (place.Lanes.Exists(lane => lane.IsLift))
            yield return LaneElement("SwipeCol", "ColId", place.Lanes.Where(lane => lane.IsLift));
        if (place.SpecialArea is { } area)
            foreach (var element in Of(area))
                yield return element;
    }

    internal static string OfBelts(IEnumerable<Lane> belts) => LaneElement("SwipeRow", "RowId", belts);

    internal static IEnumerable<string> Of(SpecialArea area)
    {
        yield return $"<posAreaX>{area.Corner.Row}</posAreaX>";
        yield return $"<posAreaY>{area.Corner.Column}</posAreaY>";
        yield return $"<posAreaWidth>{area.Width}</posAreaWidth>";
        yield return $"<posAreaHeight>{area.Height}</posAreaHeight>";
        if (area.OnlyUpright)
            yield return "<PosAreaPowerList>1</PosAreaPowerList><PosAreaPowerProb>100</PosAreaPowerProb>";
    }

    private static string EndsOf((Cell In, Cell Out) teleport)
    {
        var (entry, exit) = teleport;
        return $"{entry.Row}_{entry.Column};{exit.Row}_{exit.Column};";
    }

    /// <param name="hits">0 for a stick that stays.</param>
    private static string StickBetween(Cell one, Cell other, int hits) =>
        $"<Stick><Block1Row>{one.Row}</Block1Row><Block1Col>{one.Column}</Block1Col>"
        + $"<Block2Row>{other.Row}</Block2Row><Block2Col>{other.Column}</Block2Col>"
        + $"<IsBreakable>{hits > 0}</IsBreakable><Count>{Math.Max(1, hits)}</Count></Stick>";

    /// <param name="element">That of all belts, or of all lifts.</param>
    /// <param name="index">The element in it for their rows, or their columns.</param>
    private static string LaneElement(string element, string index, IEnumerable<Lane> lanes)
    {
        // In their order, as the level editor writes them.
        var sorted = lanes.OrderBy(lane => lane.Index).ToList();
        return $"<{element}><{index}>{Join(lane => lane.Index)}</{index}>"
            + $"<Direction>{Join(lane => lane.IsForward ? 1 : 0)}</Direction>"
            + $"<Interval>{Join(lane => lane.Interval)}</Interval></{element}>";

        string Join(Func<Lane, int> value) => string.Join(',', sorted.Select(value));
    }
}
