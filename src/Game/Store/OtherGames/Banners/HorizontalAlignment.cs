namespace Pelloria.Game;

/// <summary>Where a <see cref="BannerPlace"/> is from left to right.</summary>
public enum HorizontalAlignment
{
    Left = 0,
    Center = 1,
    Right = 2,
}
