using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// How large the parts of a <see cref="MoreGamesTab"/> are, in units of its template. The tab with games for kids has a
/// message above the banner, and so less room.
/// </summary>
internal sealed record MoreGamesSizes
{
    internal static readonly MoreGamesSizes Upright = new()
    {
        Banner = new(576, 356),
        BannerIfTall = new(576, 356),
        SpaceAboveBanner = 60,
        SpaceBelowIcons = 90,
        SpaceBetweenRows = 35,
    };

    internal static readonly MoreGamesSizes UprightForKids = Upright with
    {
        SpaceAboveBanner = 100,
        SpaceBetweenRows = 55,
        KidsMessage = new(588, 100),
    };

    internal static readonly MoreGamesSizes Wide = new()
    {
        Banner = new(600, 370),
        BannerIfTall = new(515, 320),
        SpaceAboveBanner = 0,
        SpaceBelowIcons = 30,
    };

    internal static readonly MoreGamesSizes WideForKids = Wide with
    {
        Banner = new(490, 297),
        BannerIfTall = new(410, 250),
        SpaceAboveBanner = 75,
        KidsMessage = new(490, 75),
    };

    internal Vector2 Banner { get; init; }

    /// <summary>The banner's size on an extra tall display.</summary>
    internal Vector2 BannerIfTall { get; init; }

    internal float SpaceAboveBanner { get; init; }

    internal float SpaceBelowIcons { get; init; }

    /// <summary>Between the two rows of icons. Wide windows have only one.</summary>
    internal float SpaceBetweenRows { get; init; }

    internal Vector2 KidsMessage { get; init; }
}
