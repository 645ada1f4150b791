namespace Pelloria.Game;

/// <summary>What a level can ask for. <see cref="Goals"/> keeps by these numbers which objectives are open.</summary>
public static class Objective
{
    public const int Score = 0;
    public const int Jelly = 1;
    public const int Orders = 2;
    public const int Stone = 3;

    /// <summary>Birds are to be freed. Other objects of several cells are orders.</summary>
    public const int Birds = 4;

    public const int Ingredients = 5;
    public const int Tray = 6;
    public const int Flowers = 7;

    /// <summary>A level can have it, but no win depends on it.</summary>
    public const int FirstBoss = 8;

    /// <inheritdoc cref="FirstBoss"/>
    public const int Bears = 9;

    /// <summary>The boss is to be beaten.</summary>
    public const int BossHealth = 10;

    /// <summary>How many objectives there are. A new one goes before this, and raises it.</summary>
    public const int Count = 11;
}
