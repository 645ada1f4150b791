using System.Globalization;
using System.Runtime.InteropServices;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends messages of players to the makers, with what support needs to know about the player and the device.
/// </summary>
internal static class SupportMessages
{
    /// <param name="email">Where the answer goes.</param>
    /// <param name="message">As it was typed.</param>
    /// <param name="queryType">What it is about, in the player's language.</param>
    /// <param name="callback">Hears whether the message has arrived.</param>
    internal static void Send(string email, string message, string queryType, Action<RequestStatus> callback)
    {
        if (!CloudAccess.IsAvailable)
        {
            CloudGateway.Instance.AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        // The row says who has written, and a new player may not have an id yet.
        PlayerIdentity.Fetch(status =>
        {
            if (status == RequestStatus.Success)
                Save(MakeRow(email, message, queryType), callback);
            else
                callback(status);
        });
    }

    private static void Save(Row row, Action<RequestStatus> callback) =>
        Online.Send(
            "write to the makers",
            services => services.Tables.Save("SupportData", row),
            answer => callback(answer.IsDone ? RequestStatus.Success : RequestStatus.Failure)
        );

    private static Row MakeRow(string email, string message, string queryType) => new()
    {
        ["GameName"] = BuildSettings.GameName,
        // All rows have the same game: without a key of its own each message would replace the one before.
        ["RequestId"] = Guid.NewGuid().ToString("N"),
        ["RegisterDate"] = DateText.WriteForReports(Clock.UtcNow),
        [CloudRow.IdColumn] = UserProfile.PlayerId,
        ["AppVersion"] = BuildInfo.Version,
        ["Coins"] = Text(Wallet.Balance),
        ["Comment"] = message,
        ["Email"] = Base64Text.Encode(email),
        ["FacebookId"] = Base64Text.Encode(FacebookManager.Instance.MyId),
        ["FreeCoins"] = Text(CoinTotal.Free.Count),
        // Ids of telephones for advertising.
        ["IDFA"] = CloudRow.MissingText,
        ["GAID"] = CloudRow.MissingText,
        // In this table players count as paying from their second purchase on, in most others from the first.
        ["IsPaying"] = ShopCounts.Purchases > 1 ? "1" : "0",
        // The kind of processor, as a desktop computer tells no model.
        ["Model"] = RuntimeInformation.OSArchitecture.ToString(),
        ["OS"] = RuntimeInformation.OSDescription,
        ["Platform"] = BuildInfo.Platform,
        ["PurchasedCoins"] = Text(CoinTotal.Purchased.Count),
        ["QueryType"] = queryType,
        ["SpentCoins"] = Text(CoinTotal.Spent.Count),
    };

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
