using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reports how players who have bought something play: a row for each of them in the cloud. Only players who allow the
/// use of their data have one.
/// </summary>
internal static class PayingPlayerUpload
{
    private const string Table = "PL_Payinguserdetails";

    /// <summary>The player allows it, and has bought something by the history on this device.</summary>
    private static bool MayReport =>
        CloudAccess.IsAvailable
        && ConsentController.AllowsUseOfData
        && UserProfile.Instance.Purchases.BuyerKind != BuyerType.NoBuyer;

    /// <summary>Saves the row, if purchases have been counted, too.</summary>
    internal static void SendIfPaying()
    {
        if (!MayReport || ShopCounts.Purchases < 1 || CloudAccess.DeferUntilSessionOpens(SendIfPaying))
            return;
        Send();
    }

    /// <summary>
    /// Saves the row even if the count of purchases is 0. Only the developer panel asks for that.
    /// </summary>
    internal static void Send()
    {
        if (!MayReport || CloudAccess.DeferUntilSessionOpens(Send))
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
