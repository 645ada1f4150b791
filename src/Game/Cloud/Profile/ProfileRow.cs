using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A player's row in the cloud, for those who read it. Where the row lacks a text, it is empty here.
/// </summary>
public sealed class ProfileRow
{
    // ---- Who the player is ----

    [Column(ProfileColumn.PlayerId)]
    public string PlayerId { get; set; } = "";

    /// <summary>The player's social account; "11111111" without one.</summary>
    [Column(ProfileColumn.SocialId)]
    public string SocialId { get; set; } = "";

    [Column(ProfileColumn.UserName)]
    public string UserName { get; set; } = "";

    [Column(ProfileColumn.AvatarId)]
    public int AvatarId { get; set; }

    [Column(ProfileColumn.Email)]
    public string Email { get; set; } = "";

    // ---- Coins ----

    /// <summary>The balance. The three totals below say how it has come about.</summary>
    [Column(ProfileColumn.Coins)]
    public int Coins { get; set; }

    [Column(ProfileColumn.FreeCoins)]
    public int FreeCoins { get; set; }

    [Column(ProfileColumn.BoughtCoins)]
    public int BoughtCoins { get; set; }

    [Column(ProfileColumn.SpentCoins)]
    public int SpentCoins { get; set; }

    /// <summary>Coins that the makers grant, or take back, once.</summary>
    [Column(ProfileColumn.GrantedCoins)]
    public int GrantedCoins { get; set; }

    // ---- What they have played ----

    [Column(ProfileColumn.LastUnlockedLevel)]
    public int LastUnlockedLevel { get; set; }

    [Column(ProfileColumn.FirstPlayingDay)]
    public string FirstPlayingDay { get; set; } = "";

    [Column(ProfileColumn.SessionCount)]
    public int SessionCount { get; set; }

    [Column(ProfileColumn.RescueCount)]
    public int RescueCount { get; set; }

    [Column(ProfileColumn.MultiRescueCount)]
    public int MultiRescueCount { get; set; }

    [Column(ProfileColumn.League)]
    public string League { get; set; } = "";

    /// <summary>Level files that were made for this player, or "NA".</summary>
    [Column(ProfileColumn.OwnLevels)]
    public string OwnLevels { get; set; } = "";

    // ---- What they have bought ----

    [Column(ProfileColumn.ShopVisits)]
    public int ShopVisits { get; set; }

    [Column(ProfileColumn.PurchaseCount)]
    public int PurchaseCount { get; set; }

    /// <summary>"0" for every player of this edition.</summary>
    [Column(ProfileColumn.SellType)]
    public string SellType { get; set; } = "";

    /// <summary>"N" for every player of this edition.</summary>
    [Column(ProfileColumn.UserType)]
    public string UserType { get; set; } = "";

    /// <summary>0 for none, 1 to 99 while an offer runs, 100 more when it has ended.</summary>
    [Column(ProfileColumn.OfferId)]
    public int OfferId { get; set; }

    [Column(ProfileColumn.OfferDate)]
    public string OfferDate { get; set; } = "";

    // ---- Advertisements ----

    /// <summary>1 for every player of this edition, which does not go by it.</summary>
    [Column(ProfileColumn.ShowsAds)]
    public int ShowsAds { get; set; }

    /// <summary>1 in a new row. The makers can change it, for one player.</summary>
    [Column(ProfileColumn.AreAdsEnabled)]
    public int AreAdsEnabled { get; set; }

    [Column(ProfileColumn.AdsShown)]
    public int AdsShown { get; set; }

    /// <summary>The makers' other games on the player's devices.</summary>
    [Column(ProfileColumn.InstalledGames)]
    public string InstalledGames { get; set; } = "";

    // ---- The game and the device ----

    /// <summary>With which version the player began.</summary>
    [Column(ProfileColumn.FirstVersion)]
    public string FirstVersion { get; set; } = "";

    // ---- The row itself ----

    /// <summary>The day on which the row was made, like "2027-01-02".</summary>
    [Column(ProfileColumn.MadeOn)]
    public string MadeOn { get; set; } = "";

    internal static ProfileRow FromRow(Row row) => RowMapper.FromRow<ProfileRow>(row);
}
