/*
 * Describes ice cakes for the level editor: their bomb limits and pictures, the level's switch and
 * list, and the table that ties document elements to their fields. The table hands out the switch
 * and fields by reference, so they can be changed through it.
 */
namespace Pelloria.Game;

/// <summary>An ice cake in the level editor, with balloons around it.</summary>
public sealed class IceCakeSettings : RingSettings
{
    internal override int MostInSmall => 6;

    internal override int MostInLarge => 9;

    private protected override (string Ring, string Bomb) Pictures => ("ring", "balloon_");
}

// ---- In a level ----

public sealed partial class EditorLevel
{
    public bool HasIceCakes;
    public readonly List<IceCakeSettings> IceCakes = ListOf<IceCakeSettings>(LargeObjectsOfKind);
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    /// <summary>
    /// Colours and counts are no keys, unlike the two sizes, and have empty text as padding.
    /// </summary>
    internal static readonly LargeObjectKind IceCakes = Make(
        "RingBlock",
        level => ref level.HasIceCakes,
        level => level.IceCakes,
        isWhole: true,
        [
            new("RingSizeRow", ring => ref ring.Shape, IsSize: true),
            new("RingSizeCol", ring => ref ring.Width, IsSize: true),
            new("RingColourId", ring => ref ring.BombColours, Pad: "", IsKey: false, Between: ';'),
            new("RingColourCount", ring => ref ring.BombCounts, Pad: "", IsKey: false, Between: ';'),
        ]
    );
}
