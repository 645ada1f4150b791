namespace Pelloria.Game;

/// <summary>The colours of doughnuts that come out of their boxes, in the level editor.</summary>
public sealed partial class EditorLevel
{
    public bool HasDoughnutColours;

    /// <summary>One for each colour, at its number. The first entry is not used.</summary>
    public readonly List<DoughnutSettings> DoughnutColours = ListOf<DoughnutSettings>(ColourOptionCount);
}
