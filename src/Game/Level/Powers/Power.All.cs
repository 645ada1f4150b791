namespace Pelloria.Game;

/// <summary>
/// The list of all powers, in the order of their numbers. Names in the player's file and in reports are older than the
/// game's: they stay, whatever a power is called on the screen.
/// </summary>
internal sealed partial record Power
{
    internal static readonly Power[] All = [.. MakeBar(), .. MakeBoosts(), MakeWateringCan()];

    internal static Power[] Boosts => field ??= Array.FindAll(All, power => power.Boost is not null);
}
