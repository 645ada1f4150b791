namespace Pelloria.Game;

/// <summary>How an edition sets up the package behind <see cref="UtilityPack"/>. This edition has none.</summary>
public sealed class UtilityPackData
{
    /// <summary>Name of the package's main class.</summary>
    public string ClassName = "";

    /// <summary>The page that <see cref="PlusOneButton"/> recommends.</summary>
    public string PlusOneLink = "";

    /// <summary>How that button looks: <see cref="PlusOneButton.Annotation"/>.</summary>
    public int Annotation;

    /// <summary>How large that button is: <see cref="PlusOneButton.Size"/>.</summary>
    public int Size;

    /// <summary>Which of the stores the edition is for, by the package's own numbers.</summary>
    public int CurrentPlatformIndex;
}
