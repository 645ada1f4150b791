namespace Pelloria.Game;

/// <summary>The colours of doughnuts that come out of their boxes, in the level editor.</summary>
public sealed partial class EditorLevel
{
    public bool HasDoughnutColours;

    /// <summary>One for any colour, then one for each.</summary>
    public readonly List<DoughnutSettings> DoughnutColours = ListOf<DoughnutSettings>(ColourOptionCount);
}
