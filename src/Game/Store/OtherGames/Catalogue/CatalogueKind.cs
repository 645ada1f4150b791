namespace Pelloria.Game;

/// <summary>The catalogues of other games: with banners, and from the list that comes with the game; each also for windows that are always wide.</summary>
public enum CatalogueKind
{
    Downloaded,
    BuiltIn,
    BuiltInWide,
    DownloadedWide,
}

/// <summary>How one catalogue differs from the others. Its template says how many games stand on a page, and how wide one is.</summary>
internal sealed record CatalogueManner
{
    /// <summary>Shows the games that came with this one; a tap on an icon leads to the store at once.</summary>
    internal bool IsBuiltIn { get; init; }

    internal bool IsAlwaysWide { get; init; }

    /// <summary>A single page has neither a dot nor arrows.</summary>
    internal bool HidesSingleDot { get; init; }

    /// <summary>Arrows also follow the pages that turn by themselves.</summary>
    internal bool ArrowsFollow { get; init; }

    /// <summary>A remembered game that is shown no longer makes room for the first one.</summary>
    internal bool FallsBack { get; init; }

    /// <summary>How much larger than an icon the frame of the chosen one is.</summary>
    internal float Rim { get; init; } = 5;

    /// <summary>The title of the message that there is no connection; none opens a window of its own.</summary>
    internal string? OfflineTitle { get; init; }

    private static readonly Dictionary<CatalogueKind, CatalogueManner> All = new()
    {
        [CatalogueKind.Downloaded] = new() { FallsBack = true, OfflineTitle = "txt_note" },
        [CatalogueKind.BuiltIn] = new() { IsBuiltIn = true, OfflineTitle = "txt_note" },
        [CatalogueKind.BuiltInWide] = new() { IsBuiltIn = true, IsAlwaysWide = true, HidesSingleDot = true },
        [CatalogueKind.DownloadedWide] = new() { HidesSingleDot = true, ArrowsFollow = true, Rim = 10 },
    };

    internal static CatalogueManner Of(CatalogueKind kind) => All[kind];
}
