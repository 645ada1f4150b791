using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reports how players who have bought something play: a row for each of them in the cloud. Only players who allow
/// analytics have one.
/// </summary>
internal static class PayingPlayerUpload
{
    private const string Table = "PL_Payinguserdetails";

    /// <summary>The <see cref="PurchaseHistory.BuyerType"/> of players who have never bought anything.</summary>
    private const string NormalPlayer = "Normal";

    private static bool IsReported =>
        CloudAccess.IsAvailable
        && ConsentController.AllowsAnalytics
        && UserProfile.Instance.Purchases.BuyerType != NormalPlayer;

    /// <summary>Saves the row, if the player has bought something.</summary>
    internal static void SendIfPaying()
    {
        if (!IsReported || ShopCounts.Purchases < 1 || CloudAccess.DeferUntilSessionOpens(SendIfPaying))
            return;
        Send();
    }

    /// <summary>
    /// Saves the row even if no purchase has been counted on this device. Only the developer panel asks for that.
    /// </summary>
    internal static void Send()
    {
        if (!IsReported || CloudAccess.DeferUntilSessionOpens(Send))
            return;
        var row = RowMapper.ToRow(PayingPlayerReport.CreateRow());
        Online.Send(
            "save paying player",
            services => services.Tables.Save(Table, row),
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure("paying player", answer.Outcome);
            }
        );
    }
}
