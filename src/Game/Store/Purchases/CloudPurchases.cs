using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Knows what the player had bought on any device when the cloud was last asked. <see cref="PurchaseHistory"/> has what
/// was bought here since. Sales and offers depend on it.
/// </summary>
internal static class CloudPurchases
{
    /// <summary>
    /// The <see cref="CatalogueProduct.CloudName"/> of all that the player has bought on any device, the oldest
    /// first. Empty until the cloud has answered.
    /// </summary>
    internal static IReadOnlyList<string> ProductNames => Names;

    [PerPlayer]
    private static readonly List<string> Names = [];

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
                    SetPurchases(found);
            }
        );
    }

    private static void SetPurchases(List<PurchaseRow> purchases)
    {
        Names.Clear();
        Names.AddRange(purchases.OrderBy(one => DateText.Read(one.Date)).Select(one => one.Product ?? ""));
        UpdateWhatDependsOnPurchases();
    }

    private static void UpdateWhatDependsOnPurchases()
    {
        if (!AdRemoval.IsOwned && ProductNames.Any(BringsAdRemoval))
            AdRemoval.Grant();
        PayingPlayers.Instance.UpdateHighestPaidPrice();
        CloudOffer.ChooseIfPending();
    }

    private static bool BringsAdRemoval(string cloudName) =>
        ProductCatalogue.FindByCloudName(cloudName) is { } product && AdRemoval.IsIn(product);
}
