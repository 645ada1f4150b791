using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends the makers a row about what a player does. Nothing is sent unless <see cref="IsAllowed"/>.
/// </summary>
internal static class AnalyticsReport
{
    internal static bool IsAllowed =>
        CloudAccess.IsAvailable && ConsentController.AllowsUseOfData && UserProfile.PlayerId.Length > 0;

    internal static void Send(string table, Row row)
    {
        if (!IsAllowed)
            return;
        Online.Send(
            $"report to {table}",
            services => services.Tables.Save(table, row),
            answer =>
            {
                if (!answer.IsDone)
                    CloudLog.WriteFailure(table, answer.Outcome);
            }
        );
    }
}
