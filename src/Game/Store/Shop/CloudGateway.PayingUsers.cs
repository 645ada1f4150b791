using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reports how players who have bought something play: a row for each of them in the cloud. Only players who allow
/// analytics have one.
/// </summary>
public sealed partial class CloudGateway
{
    private const string PayingTable = "PL_Payinguserdetails";

    /// <summary>The <see cref="PurchaseHistory.BuyerType"/> of players who have never bought anything.</summary>
    private const string NormalPlayer = "Normal";

    private static bool IsPayingReported =>
        IsCloudAvailable
        && ConsentController.AllowsAnalytics
        && UserProfile.Instance.Purchases.BuyerType != NormalPlayer;

    /// <summary>Saves the row, if the player has bought something.</summary>
    public void UpdatePayingPlayer()
    {
        if (!IsPayingReported || ShopCounts.Purchases < 1 || WaitsForUser(UpdatePayingPlayer))
            return;
        SavePayingPlayer();
    }

    public void SavePayingPlayer()
    {
        if (!IsPayingReported || WaitsForUser(SavePayingPlayer))
            return;
        var row = RowMapper.ToRow(PayingPlayerReport.Describe());
        Online.Ask(
            "save paying player",
            services => services.Tables.Save(PayingTable, row),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog("paying player", $": {answer.Outcome}");
            }
        );
    }
}
