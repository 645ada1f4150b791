namespace Pelloria.Game;

/// <summary>
/// Finds what the <see cref="ThingRules"/> say by the numbers that levels use: forms of things, ways in from the top,
/// and orders.
/// </summary>
internal static class ThingTables
{
    // These tables are made from top to bottom: each may use only those above it.

    /// <summary>Things that are no pieces: covers, and what lies over several cells.</summary>
    private static readonly ThingRules[] NoPieces =
    [
        Clouds.Rules, LayerStacks.Rules, FrozenFruits.Rules, SpreadJams.Rules,
        Popsicles.Rules, HiddenObjects.Rules, Cones.Rules,
        CakeBoxes.Rules, SlottedBombs.Rules, BigBombs.Rules, BigWorms.Rules,
    ];

    private static readonly ThingRules[] Things = [.. ThingKinds.All, .. NoPieces];

    internal static readonly ThingForm[] Forms = [.. Things.SelectMany(thing => thing.Forms)];

    internal static readonly Dictionary<int, ThingForm> FormsById = Forms
        .Where(form => form.Id != ThingForm.NoLevelId)
        .SelectMany(form => form.Ids.Select(id => (id, form)))
        .ToDictionary(pair => pair.id, pair => pair.form);

    /// <summary>The ways in from the top of all forms. Each is told here what it brings.</summary>
    internal static readonly FromTopKind[] FromTop =
    [
        .. Forms.SelectMany(form => form.FromTop.Select(way => way with { Form = form })),
    ];

    internal static readonly Dictionary<int, FromTopKind> FromTopById = FromTop
        .SelectMany(kind => kind.Ids.Select(id => (id, kind)))
        .ToDictionary(pair => pair.id, pair => pair.kind);

    /// <summary>The id of an order is its place, so none may be missing.</summary>
    internal static readonly Order[] Orders =
    [
        .. Things
            .SelectMany(thing => thing.Orders.Select(order => order with { Forms = FormsOf(order, thing) }))
            .OrderBy(order => order.Id)
            .Select(RequirePlace),
    ];

    private static Order RequirePlace(Order order, int place) =>
        order.Id == place ? order : throw new InvalidOperationException($"The order {place} has no row, or two");

    /// <summary>
    /// The forms that count for an order. Specials and endless things have none: there are always enough of them.
    /// </summary>
    private static IReadOnlyList<ThingForm> FormsOf(Order order, ThingRules thing)
    {
        if (order.FormId is { } id)
            return [FormsById[id]];
        var isEndless = (thing.Traits & (Trait.Special | Trait.Endless)) != 0;
        return isEndless ? [] : thing.Forms;
    }
}
