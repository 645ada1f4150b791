using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Collects what is written into the player's row in the cloud, besides their coins.</summary>
internal static class ProfileValues
{
    /// <summary>The social account to which the player's row belongs; empty without one.</summary>
    internal static string SocialId
    {
        get
        {
            var id = FacebookManager.Instance.MyId;
            return id == FacebookManager.DefaultId ? "" : id;
        }
    }

    /// <summary>All values of a row that is made now.</summary>
    internal static Row CollectNewRow()
    {
        var values = CommonProfileValues
            .Collect(UserProfile.LastUnlockedLevel)
            .Concat(ConsentController.Consent.ToColumns());
        if (ErasureRequest.IsPending)
            values = values.Concat(ErasureUpload.MakeColumns());
        return new Row(values)
        {
            [ProfileColumn.SocialId] = SocialId.Length > 0 ? SocialId : FacebookManager.DefaultId,
            // A name from the friends' network comes with the first update.
            [ProfileColumn.UserName] = PlayerName.Chosen.Length > 0 ? PlayerName.Chosen : PlayerName.Guest,
            [ProfileColumn.OwnLevels] = CloudRow.MissingText,
            [ProfileColumn.GrantedCoins] = 0,
            [ProfileColumn.AreAdsEnabled] = 1,
            [ProfileColumn.OfferId] = 0,
            [ProfileColumn.OfferDate] = CloudRow.MissingText,
            [ProfileColumn.FirstVersion] = BuildInfo.Version,
            [ProfileColumn.MadeOn] = CloudRow.Today,
            [ProfileColumn.League] = LeagueManager.Instance.League.ToString(),
        };
    }

    /// <summary>
    /// Collects what is to change in a row that is there already. If the time of the makers' offer to this player is
    /// over, it is closed first, so that the row says so.
    /// </summary>
    /// <param name="opensNextLevel">Counts the level after the last open one as open.</param>
    /// <returns>Gets the row as it is stored, and gives the new values. It runs beside the game, where nothing of the
    /// game may be asked, so all values are taken now.</returns>
    internal static Func<Row, Row> PrepareUpdates(bool opensNextLevel = false)
    {
        var lastLevel = opensNextLevel ? UserProfile.LastUnlockedLevel + 1 : UserProfile.LastUnlockedLevel;
        var values = CommonProfileValues.Collect(lastLevel);

        if (!OfferController.Instance.HasOffer)
            CloudOffer.Current.CloseIfOver();
        AddOffer(values);
        // Without an account the row keeps the one it has.
        if (SocialId.Length > 0)
            values[ProfileColumn.SocialId] = SocialId;

        var name = PlayerName.Current;
        var valuesIfMissing = new Row
        {
            [ProfileColumn.UserName] = name.Length > 0 ? name : PlayerName.Guest,
            [ProfileColumn.FirstVersion] = BuildInfo.Version,
            [ProfileColumn.MadeOn] = CloudRow.Today,
        };
        return stored => new Row(values.Concat(valuesIfMissing.Where(one => IsMissing(stored.Text(one.Key)))));

        static bool IsMissing(string text) => text is "" or PlayerName.Guest;
    }

    /// <summary>Adds the makers' offer to this player.</summary>
    private static void AddOffer(Row values)
    {
        var offer = CloudOffer.Current;
        // Until it has been read, the row knows more about the offer than this device.
        if (offer.Date.Length == 0)
            return;
        values[ProfileColumn.OfferId] = offer.StoredId;
        values[ProfileColumn.OfferDate] = offer.Date;
    }
}
