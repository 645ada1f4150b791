using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the makers' server for the time, as players can change the clock of their device.</summary>
internal static class ServerTime
{
    /// <summary>The page of the server that tells the time.</summary>
    private const string Page = "/vovavazu/talapi/GetServerTime.php";

    /// <param name="useTime">Is never called if the server does not answer.</param>
    internal static void FetchIfReachable(Action<DateTime> useTime) =>
        Fetch(answer =>
        {
            if (answer is { } now)
                useTime(now);
        });

    /// <param name="callback">Gets null if the server does not answer.</param>
    internal static void Fetch(Action<DateTime?> callback) =>
        Online.Send(
            "ask for the time",
            services => services.Web.Get(WebHost.Time, Page),
            answer =>
            {
                // The earliest date of all stands for an answer that is missing or cannot be read.
                var now = DateText.Read(answer.Value);
                var isKnown = now > DateTime.MinValue;
                callback(isKnown ? now : null);
            },
            RequestTimeout.QuickWeb
        );
}
