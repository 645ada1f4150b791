namespace Pelloria.Game;

/// <summary>Where a <see cref="BannerPlace"/> is from top to bottom.</summary>
public enum VerticalAlignment
{
    Top = 0,
    Center = 1,
    Bottom = 2,
}
