namespace Pelloria.Game;

/// <summary>A colour of doughnuts that may come out of doughnut boxes, in the level editor.</summary>
public sealed class DoughnutSettings : ChanceSettings
{
    /// <summary>For how many a doughnut of this colour counts.</summary>
    public string Worth = "0";
}
