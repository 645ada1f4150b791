/*
 * Turns the result of one attempt at a level into an XML element and back. ToElement writes each
 * value as an attribute and Read fetches it by the same name, so a name must change in both, or
 * the value comes back as 0 or as a loss.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>How an attempt at a level has gone, as <see cref="AttemptHistory"/> keeps it.</summary>
public sealed class LevelAttempt
{
    internal const string ElementName = "AnalyticalLevelData";

    /// <summary>Values of the attribute "Status".</summary>
    private const string Won = "true",
        Lost = "false";

    public required int LevelNumber { get; init; }

    public bool IsWon { get; init; }

    public int TotalMoves { get; init; }

    public int RemainingMoves { get; init; }

    public int RetryCount { get; init; }

    public int RescueCount { get; init; }

    public int UsedPowerCount { get; init; }

    public int UsedBoostCount { get; init; }

    public int CoinBalance { get; init; }

    internal XElement ToElement() =>
        new(
            ElementName,
            new XAttribute("levelNo", LevelNumber),
            new XAttribute("Status", IsWon ? Won : Lost),
            new XAttribute("totalMove", TotalMoves),
            new XAttribute("remainingMove", RemainingMoves),
            new XAttribute("retryCount", RetryCount),
            new XAttribute("totalRescueCount", RescueCount),
            new XAttribute("usedPowerCount", UsedPowerCount),
            new XAttribute("usedBoostPowerCount", UsedBoostCount),
            new XAttribute("CoinBalance", CoinBalance)
        );

    /// <summary>
    /// Accepts an element that lacks attributes: a missing number becomes 0, even that of the
    /// level. The element's own name is not checked.
    /// </summary>
    internal static LevelAttempt Read(XElement element)
    {
        // Only the exact text "true" counts as won; "True" or a missing status reads as lost.
        return new LevelAttempt
        {
            LevelNumber = Number("levelNo"),
            IsWon = element.Attribute("Status")?.Value == Won,
            TotalMoves = Number("totalMove"),
            RemainingMoves = Number("remainingMove"),
            RetryCount = Number("retryCount"),
            RescueCount = Number("totalRescueCount"),
            UsedPowerCount = Number("usedPowerCount"),
            UsedBoostCount = Number("usedBoostPowerCount"),
            CoinBalance = Number("CoinBalance"),
        };

        // The last 0 is for a missing attribute, where ?. skips the conversion and gives null.
        int Number(string name) => element.Attribute(name)?.Value.ToIntOrDefault(0) ?? 0;
    }
}
