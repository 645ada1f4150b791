namespace Pelloria.Game;

/// <summary>How an edition sets up the package behind <see cref="UtilityPack"/>. This edition has none.</summary>
public sealed class UtilityPackData
{
    public string ClassName = "",
        PlusOneLink = "";
    public int Annotation,
        Size,
        CurrentPlatformIndex;
}
