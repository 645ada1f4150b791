using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Knows what the player has bought so far, on any device. Sales and offers depend on it.</summary>
internal static class CloudPurchases
{
    /// <summary>
    /// The <see cref="CatalogueProduct.CloudName"/> of all that the player has bought on any device, the oldest
    /// first. Empty until the cloud has answered.
    /// </summary>
    internal static IReadOnlyList<string> Kinds { get; private set; } = [];

    /// <summary>Another player has taken over this device.</summary>
    internal static void Forget() => Kinds = [];

    /// <summary>Reads the player's purchases from the cloud.</summary>
    internal static void Fetch()
    {
        List<PurchaseRow> found = [];
        var player = UserProfile.PlayerId;
        TableReader.Query(
            PurchaseUpload.Table,
            PurchaseUpload.PlayerIndex,
            CloudRow.KeyOfPlayer,
            row => found.Add(RowMapper.FromRow<PurchaseRow>(row)),
            _ =>
            {
                var isStillPlaying = player == UserProfile.PlayerId;
                if (isStillPlaying)
                    Take(found);
            }
        );
    }

    private static void Take(List<PurchaseRow> purchases)
    {
        Kinds = [.. purchases.OrderBy(one => DateText.Read(one.Date)).Select(one => one.Product ?? "")];
        UpdateWhatDependsOnPurchases();
    }

    private static void UpdateWhatDependsOnPurchases()
    {
        if (!AdRemoval.IsOwned && Kinds.Any(BringsAdRemoval))
            AdRemoval.Grant();
        PayingPlayers.Instance.UpdateHighestPaidPrice();
        CloudOffer.ChooseIfDue();
    }

    private static bool BringsAdRemoval(string kind) =>
        ProductCatalogue.FindByDescription(kind) is { } product && AdRemoval.IsIn(product);
}
