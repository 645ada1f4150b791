namespace Pelloria.Game;

/// <summary>A colour of doughnuts that may come out of doughnut boxes, in the level editor.</summary>
public sealed class DoughnutSettings : ChanceSettings
{
    /// <summary>For how many sweets of its colour such a doughnut counts in an order.</summary>
    public string Worth = "0";
}
