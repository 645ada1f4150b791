namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// What documents of levels call the things of several cells. The elements with their corners begin with this name:
/// "coneBlockX" has the rows of all cones, and "coneBlockY" their columns.
/// </summary>
public static class LargeObjectName
{
    public const string Bird = "PrincessBlock";
    public const string BigWorm = "ringggWorm";
    public const string JamPlate = "JamSliceBlock";
    public const string CakeBox = "RingBlock";
    public const string SlottedBomb = "newRingBlock";
    public const string Popsicle = "IceCreamBlock";
    public const string BigBomb = "BigBombBlock";
    public const string Cone = "coneBlock";
    public const string HiddenObject = "hiddenObjBlock";
    public const string Bear = "bearsBlock";
    public const string HealingWorm = "wormsBlock";
    public const string Honeycomb = "ShapedHCBlock";
}
