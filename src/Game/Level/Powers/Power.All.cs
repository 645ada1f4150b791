namespace Pelloria.Game;

/// <summary>The list of all powers, in the order of their numbers.</summary>
internal sealed partial record Power
{
    internal static readonly Power[] All = [.. MakeBar(), .. MakeBoosts(), MakeWateringCan()];

    internal static Power[] Boosts => field ??= Array.FindAll(All, power => power.Boost is not null);
}
