namespace Pelloria.Game;

/// <summary>
/// One of the maker's other games, as a list names it. There are two lists: one comes with this game, a longer one is
/// downloaded. The downloaded one also has a row for this game itself, which says which of the others are shown.
/// <see cref="OtherGameReader"/> reads both.
/// </summary>
public sealed class OtherGame
{
    public string GameId = "",
        GameName = "";

    /// <summary>Names of picture files. Both are empty in the row for this game itself.</summary>
    public string IconName = "",
        BannerName = "";

    /// <summary>The game's id in the store.</summary>
    public string PackageName = "";

    /// <summary>The stores for which the game is meant.</summary>
    public string Platform = "";

    /// <summary>Changes when the game gets new pictures; empty if the list does not say.</summary>
    public string PictureDate = "";

    /// <summary>In the list that comes with this game, and so its icon does, too.</summary>
    public bool IsBuiltIn;

    /// <summary>Whether the game is meant for the store that this game comes from, as the lists call it.</summary>
    public bool IsOffered => Platform.Contains("GOOGLE", StringComparison.Ordinal);

    // ---- Only in the row for this game itself ----

    /// <summary>The ids of the games to show, in their order, with semicolons between them.</summary>
    public string ShownGameIds = "",
        KidsGameIds = "";

    /// <summary>
    /// Tells the store that a visitor comes from this game. In the list that comes with this game all rows have it.
    /// </summary>
    public string ReferralSuffix = "";
}
