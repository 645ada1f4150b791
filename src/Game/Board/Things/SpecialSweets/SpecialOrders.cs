namespace Pelloria.Game;

/// <summary>
/// The orders of levels that ask the player to set off specials, or to swap two of them. Each has an icon, some of
/// which are older than the names of the specials.
/// </summary>
internal static class SpecialOrders
{
    internal static IReadOnlyList<Order> OfStripes =>
    [
        SweetCounts.MakeOrder(OrderId.Stripe, icon: "objArrow"),
        SweetCounts.MakeOrder(OrderId.StripeWithWrapper, icon: "Stripe-+-Blast"),
        SweetCounts.MakeOrder(OrderId.StripeWithColourBomb, icon: "Stripe-+-Rainbow"),
        SweetCounts.MakeOrder(OrderId.StripeWithSpecial, icon: "Stripe-+-Special"),
    ];

    internal static IReadOnlyList<Order> OfWrappers =>
    [
        SweetCounts.MakeOrder(OrderId.Wrapper, icon: "objGranade"),
        SweetCounts.MakeOrder(OrderId.WrapperWithWrapper, icon: "Blast-+-Blast"),
        SweetCounts.MakeOrder(OrderId.WrapperWithColourBomb, icon: "Blast-+-Rainbow"),
        SweetCounts.MakeOrder(OrderId.WrapperWithSpecial, icon: "Blast-+-Special"),
    ];

    internal static IReadOnlyList<Order> OfColourBombs =>
    [
        SweetCounts.MakeOrder(OrderId.ColourBomb, icon: "butterfly"),
        SweetCounts.MakeOrder(OrderId.ColourBombWithColourBomb, icon: "Rainbow-+-Rainbow"),
        SweetCounts.MakeOrder(OrderId.ColourBombWithSpecial, icon: "Rainbow-+-Special"),
    ];

    internal static IReadOnlyList<Order> OfSpecialSweets =>
        [SweetCounts.MakeOrder(OrderId.SpecialWithSpecial, icon: "Special-+-Special")];
}
