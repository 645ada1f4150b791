namespace Pelloria.Game;

/// <summary>
/// The objects of several cells that a level in the level editor can have, with a switch for most kinds.
/// </summary>
public sealed partial class EditorLevel
{
    public bool HasBirds;
    public readonly List<BirdSettings> Birds = ListOf<BirdSettings>(MaxObjectsPerKind);

    /// <summary>Whether the player has to free them. Otherwise they are only for show.</summary>
    public bool HasBirdGoal = true;

    /// <summary>Whether the saved level has birds that the player has to free.</summary>
    internal bool AsksForBirds(SavedBoard board) =>
        HasBirdGoal && LargeObjectKinds.Birds.SavedIn(this, board).Count > 0;

    /// <summary>
    /// Whether sweets fall onto cells that have lost their glass, before the whole bird is free. No window shows it.
    /// </summary>
    public bool AreBirdCellsFilled;

    /// <summary>Whether the glass takes two hits. No window shows it.</summary>
    public bool IsBirdGlassDouble;

    public bool HasHoneycombs;
    public readonly List<HoneycombSettings> Honeycombs = ListOf<HoneycombSettings>(MaxObjectsPerKind);

    public bool HasIceCakes;
    public readonly List<IceCakeSettings> IceCakes = ListOf<IceCakeSettings>(MaxObjectsPerKind);

    public bool HasSlottedBombs;
    public readonly List<SlottedBombSettings> SlottedBombs = ListOf<SlottedBombSettings>(MaxObjectsPerKind);

    /// <summary>What the bomb inside a ring turns sweets into when all small ones around it are full.</summary>
    public readonly List<ChanceSettings> SlottedBombSpecials = ListOf<ChanceSettings>(SpecialCodes.OfMostThings.Length);

    public bool HasJamPlates;
    public readonly List<JamPlateSettings> JamPlates = ListOf<JamPlateSettings>(MaxObjectsPerKind);

    public bool HasPopsicles;
    public readonly List<PopsicleSettings> Popsicles = ListOf<PopsicleSettings>(MaxObjectsPerKind);

    public bool HasBigBombs;
    public readonly List<BigBombSettings> BigBombs = ListOf<BigBombSettings>(MaxObjectsPerKind);

    internal const int MaxCones = 5;

    public bool HasCones;
    public readonly List<ConeSettings> Cones = ListOf<ConeSettings>(MaxCones);

    public bool HasBigWorms;
    public readonly List<BigWormSettings> BigWorms = ListOf<BigWormSettings>(MaxObjectsPerKind);

    /// <summary>Whether all of them have cages.</summary>
    public bool HasCagedBigWorms;

    /// <summary>They have no switch: all that are filled in belong to the level.</summary>
    public readonly List<PositiveAreaSettings> PositiveAreas = ListOf<PositiveAreaSettings>(MaxObjectsPerKind);

    /// <summary>What the matches may leave behind, in all areas alike.</summary>
    public readonly List<ChanceSettings> PositiveAreaSpecials = ListOf<ChanceSettings>(
        SpecialCodes.OfMostThings.Length
    );

    public bool HasHiddenObjects;
    public readonly List<HiddenObjectSettings> HiddenObjects = ListOf<HiddenObjectSettings>(MaxObjectsPerKind);

    public bool HasBossRockets;
    public readonly List<BossRocketSettings> BossRockets = ListOf<BossRocketSettings>(MaxObjectsPerKind);

    /// <summary>
    /// For rockets, what <see cref="AreBirdCellsFilled"/> and <see cref="IsBirdGlassDouble"/> are for birds. The game
    /// doesn't heed them, but files keep them.
    /// </summary>
    public bool AreRocketCellsFilled,
        IsRocketCoverDouble;

    public bool HasWorms;
    public readonly List<WormSettings> Worms = ListOf<WormSettings>(MaxObjectsPerKind);
}
