/*
 * Ties the names in level documents to the fields of EditorLevel and its objects, as a fixed
 * table. Each entry gives LargeObjectKind a switch or null, a way to the level's list, and the
 * elements that follow row and column, which the kind adds itself. Switches and properties are
 * handed over as references, so one lambda serves both reading and setting. Static fields are set
 * from top to bottom, so All has to stay below the kinds, or it would hold null for them.
 */
namespace Pelloria.Game;

/// <summary>
/// The kinds of objects that cover several cells, and the elements in which level documents have their properties.
/// Documents have older names for many kinds: "PrincessBlock" for birds, "RingBlock" for ice cakes.
/// </summary>
internal static class LargeObjectKinds
{
    /// <summary>
    /// Without MustBeInside, one cell on the board is enough for a bird to be saved.
    /// </summary>
    internal static readonly LargeObjectKind Birds = new(
        "PrincessBlock",
        level => ref level.HasBirds,
        level => level.Birds,
        Shape("PrincessSizeRow"),
        Width("PrincessSizeCol")
    );

    /// <summary>
    /// Colour and count are required by default: a honeycomb that lacks either is neither saved nor
    /// drawn.
    /// </summary>
    internal static readonly LargeObjectKind Honeycombs = new(
        "ShapedHCBlock",
        level => ref level.HasHoneycombs,
        level => level.Honeycombs,
        Shape("ShapedHCSizeRow"),
        Width("ShapedHCSizeCol"),
        new ObjectElement<HoneycombSettings>("ShapedHCColor", comb => ref comb.Colour),
        new ObjectElement<HoneycombSettings>("ShapedHCCount", comb => ref comb.Count)
    )
    {
        MustBeInside = true,
    };

    /// <summary>
    /// The bombs are optional, so a cake without them is still saved. Colours typed as "1/2" are
    /// written as "1,2", with ";" before the next cake.
    /// </summary>
    internal static readonly LargeObjectKind IceCakes = new(
        "RingBlock",
        level => ref level.HasIceCakes,
        level => level.IceCakes,
        Shape("RingSizeRow"),
        Width("RingSizeCol"),
        Numbers<IceCakeSettings>("RingColourId", cake => ref cake.BombColours),
        Numbers<IceCakeSettings>("RingColourCount", cake => ref cake.BombCounts)
    )
    {
        MustBeInside = true,
    };

    internal static readonly LargeObjectKind SlottedBombs = new(
        "newRingBlock",
        level => ref level.HasSlottedBombs,
        level => level.SlottedBombs,
        Shape("newRingSizeRow"),
        Width("newRingSizeCol"),
        Numbers<SlottedBombSettings>("newRingColourId", ring => ref ring.BombColours),
        Numbers<SlottedBombSettings>("newRingColourCount", ring => ref ring.BombCounts)
    )
    {
        MustBeInside = true,
    };

    /// <summary>
    /// Plates have no size element. A plate without a number of slices is still saved, and one
    /// without an entry in the document is read with DefaultSlices.
    /// </summary>
    internal static readonly LargeObjectKind JamPlates = new(
        "JamSliceBlock",
        level => ref level.HasJamPlates,
        level => level.JamPlates,
        new ObjectElement<JamPlateSettings>("JamSliceCount", plate => ref plate.Slices)
        {
            ValueIfMissing = JamPlateSettings.DefaultSlices,
            IsRequired = false,
        },
        Numbers<JamPlateSettings>("JamSliceColor", plate => ref plate.Colours)
    )
    {
        MustBeInside = true,
    };

    /// <summary>
    /// The shape is a plain element here, not a SizeElement, so shape 3 is written as "3" and not
    /// as "103".
    /// </summary>
    internal static readonly LargeObjectKind Popsicles = new(
        "IceCreamBlock",
        level => ref level.HasPopsicles,
        level => level.Popsicles,
        new ObjectElement<PopsicleSettings>("IceCreamShape", popsicle => ref popsicle.Shape),
        new ObjectElement<PopsicleSettings>("IceCreamBlockHealth", popsicle => ref popsicle.IceLayers)
    );

    /// <summary>
    /// The columns aren't made with Numbers because a missing entry has to leave EditorLevel.NotSet
    /// here.
    /// </summary>
    internal static readonly LargeObjectKind BigBombs = new(
        "BigBombBlock",
        level => ref level.HasBigBombs,
        level => level.BigBombs,
        new ObjectElement<BigBombSettings>("BigBombShape", bomb => ref bomb.Shape),
        new ObjectElement<BigBombSettings>("BigBombColumn", bomb => ref bomb.TargetColumns)
        {
            IsRequired = false,
            HasSeveralNumbers = true,
        }
    );

    /// <summary>
    /// The variation gets its mark from the cone's HasShape, as the shape does: 2 is written as
    /// "102". Reading it removes the mark but leaves HasShape alone. SizeElement hands over a
    /// ShapedObject, hence the cast.
    /// </summary>
    internal static readonly LargeObjectKind Cones = new(
        "coneBlock",
        level => ref level.HasCones,
        level => level.Cones,
        Shape("coneSizeRow"),
        Width("coneSizeCol"),
        new SizeElement("coneVariationId", SizeRole.Variation, cone => ref ((ConeSettings)cone).Variation)
    );

    /// <summary>
    /// Weak only fills in for a missing entry on reading. The health is still required, so a worm
    /// whose number was cleared isn't saved.
    /// </summary>
    internal static readonly LargeObjectKind BigWorms = new(
        "ringggWorm",
        level => ref level.HasBigWorms,
        level => level.BigWorms,
        // No slip: all levels have the worms' health under a name that begins like those of ice cakes.
        new ObjectElement<BigWormSettings>("RingBlockHealth", worm => ref worm.Health)
        {
            ValueIfMissing = BigWormSettings.Weak,
        }
    );

    /// <summary>
    /// With no switch, IsOn is true for every level, so only complete numbers and the place on the
    /// board decide what is saved.
    /// </summary>
    internal static readonly LargeObjectKind PositiveAreas = new(
        "posArea",
        switchOf: null,
        level => level.PositiveAreas,
        new ObjectElement<PositiveAreaSettings>("posAreaWidth", area => ref area.Width),
        new ObjectElement<PositiveAreaSettings>("posAreaHeight", area => ref area.Height)
    )
    {
        MustBeInside = true,
    };

    internal static readonly LargeObjectKind HiddenObjects = new(
        "hiddenObjBlock",
        level => ref level.HasHiddenObjects,
        level => level.HiddenObjects,
        new ObjectElement<HiddenObjectSettings>("hiddenObjBlockType", hidden => ref hidden.Type) { IsRequired = false }
    )
    {
        // One cell outside is enough to leave the object out of the save, for instance after rows
        // were taken away.
        MustBeInside = true,
    };

    internal static readonly LargeObjectKind BossRockets = new(
        "bearsBlock",
        level => ref level.HasBossRockets,
        level => level.BossRockets,
        Shape("bearsSizeRow"),
        Width("bearsSizeCol")
    )
    {
        MustBeInside = true,
    };

    internal static readonly LargeObjectKind Worms = new(
        "wormsBlock",
        level => ref level.HasWorms,
        level => level.Worms,
        Shape("wormsSizeRow"),
        Width("wormsSizeCol")
    );

    /// <summary>In the order of the document.</summary>
    internal static readonly LargeObjectKind[] All =
    [
        Birds,
        Honeycombs,
        IceCakes,
        SlottedBombs,
        JamPlates,
        Popsicles,
        BigBombs,
        Cones,
        BigWorms,
        PositiveAreas,
        HiddenObjects,
        BossRockets,
        Worms,
    ];

    /// <summary>
    /// Reading "103" stores "3" and sets HasShape; reading "3" stores the same text but clears
    /// HasShape, so it counts as rows.
    /// </summary>
    private static SizeElement Shape(string name) => new(name, SizeRole.ShapeOrRows, thing => ref thing.Shape);

    /// <summary>
    /// Never changes HasShape when read, but needs it when written: "4" becomes "104" for a shape
    /// and stays "4" for a rectangle.
    /// </summary>
    private static SizeElement Width(string name) => new(name, SizeRole.ShapeOrColumns, thing => ref thing.Width);

    /// <summary>An element with several numbers for each object: "1,2;3". There may be none.</summary>
    private static ObjectElement<T> Numbers<T>(string name, TextRef<T> property)
        where T : LargeObject =>
        new(name, property)
        {
            ValueIfMissing = "",
            IsRequired = false,
            HasSeveralNumbers = true,
        };
}
