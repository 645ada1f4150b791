namespace Pelloria.Game;

/// <summary>
/// What designers call the orders: goals that ask for a number of one thing. They have known these names for years, in
/// this spelling.
/// </summary>
internal static class OrderNames
{
    /// <summary>
    /// The orders that can be chosen, in the order of the list. Levels may have others, such as stripes, and keep them.
    /// </summary>
    internal static readonly (int Id, string Name)[] All =
    [
        (OrderId.Sweet1, "Blue"),
        (OrderId.Sweet2, "Orange"),
        (OrderId.Sweet3, "Cream"),
        (OrderId.Sweet4, "Yellow"),
        (OrderId.Sweet5, "Green"),
        (OrderId.Sweet6, "Red"),
        (OrderId.Sweet7, "Pink"),
        (OrderId.GiftBox, "SurPower"),
        (OrderId.Licorice, "Tin"),
        (OrderId.HoneyJar, "HoneyComb"),
        (OrderId.Cherry, "Collectible"),
        (OrderId.PartyPack, "Partypack"),
        (OrderId.IceBag, "Ice Bag"),
        (OrderId.Cone, "Decorative"),
        (OrderId.LayerStack, "SixLayer"),
        (OrderId.Cloud, "Parachute"),
        (OrderId.IceCream, "IceCream"),
        (OrderId.CandyBag, "Candybag"),
        (OrderId.Butterfly, "Butterfly"),
        (OrderId.PretzelJar, "PretzelJar"),
        (OrderId.SpreadJam, "SpreadCloude"),
        (OrderId.Cage, "OpenClose"),
        (OrderId.Mine, "StoveMine"),
        (OrderId.Oven, "EMOpenClose"),
        (OrderId.SlottedBomb, "BigBomb"),
        (OrderId.Popsicle, "PopSicle"),
        (OrderId.Cookie, "Cookie"),
        (OrderId.HiddenObject, "HiddenObj"),
        (OrderId.WobbleToy, "WobbleToy"),
        (OrderId.PowerBreaker, "PowerBreak"),
        (OrderId.Gift, "Gift"),
        (OrderId.Pineapple, "Pineapple"),
        (OrderId.BigWorm, "BigWorm"),
        (OrderId.LockerCake, "LockerCake"),
        (OrderId.Lock, "LockObj"),
        (OrderId.BigBomb, "Big Bomb"),
        (OrderId.Honeycomb, "ShapedHC"),
        (OrderId.FrozenFruit, "FrozenFruit"),
        (OrderId.ShelledLicorice, "ColorShell"),
        (OrderId.JamSlice, "JamSlice"),
        (OrderId.GoodBug, "BugPos"),
    ];

    internal static string Of(int id) => Array.Find(All, row => row.Id == id).Name ?? $"Order {id}";
}
