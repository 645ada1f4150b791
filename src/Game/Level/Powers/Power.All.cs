namespace Pelloria.Game;

/// <summary>The list of all powers: those of the bar, then the boosts, then the watering can.</summary>
internal sealed partial record Power
{
    internal static readonly Power[] All = [.. MakeBar(), .. MakeBoosts(), MakeWateringCan()];

    internal static Power[] Boosts => field ??= Array.FindAll(All, power => power.Boost is not null);
}
