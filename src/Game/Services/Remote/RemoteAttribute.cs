namespace Pelloria.Game;

/// <summary>The name under which the makers tune a field of <see cref="RemoteConfig"/> from outside.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RemoteAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>
    /// The value says what a gift box brings, such as "Coin_20". If the game does not know the gift, the old one stays.
    /// </summary>
    public bool IsGift { get; init; }
}
