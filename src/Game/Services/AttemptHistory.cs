using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How an attempt at a level has gone.</summary>
public sealed class LevelAttempt
{
    public required int LevelNumber { get; init; }

    public bool IsWon { get; init; }

    public int TotalMoves { get; init; }

    public int RemainingMoves { get; init; }

    public int RetryCount { get; init; }

    public int RescueCount { get; init; }

    public int UsedPowerCount { get; init; }

    public int UsedBoostCount { get; init; }

    public int CoinBalance { get; init; }
}

/// <summary>
/// Keeps in a file how each attempt at a new level has gone. The file never leaves this machine, and nothing depends on
/// it: levels become easier by <see cref="LevelRecord.LevelRetry"/>.
/// </summary>
public sealed class AttemptHistory : Singleton<AttemptHistory>
{
    public const string FileName = "AnalyticalData.xml";

    private List<LevelAttempt> attempts = [];

    public int GetRetryCount(int level) => attempts.Count(attempt => attempt.LevelNumber == level && !attempt.IsWon);

    public void Add(LevelAttempt attempt)
    {
        attempts.Add(attempt);
        PlayerFiles.Current.Save(FileName, () =>
        {
            // After a year there are thousands of attempts. Their text is made while the game goes on: here it would
            // halt at every first win.
            LevelAttempt[] taken = [.. attempts];
            return file => DocumentText.TakeSnapshot(Write(taken))(file);
        });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        var document = DocumentStorage.ReadStored(FileName, isEncrypted: false);
        if (document is not null)
            attempts = [.. document.Descendants("AnalyticalLevelData").Select(Read)];
    }

    private static XDocument Write(LevelAttempt[] all) =>
        new(new XElement("AnalyticalLevelDetails", new XElement("LevelDetails", all.Select(Write))));

    private static XElement Write(LevelAttempt one) =>
        new(
            "AnalyticalLevelData",
            new XAttribute("levelNo", one.LevelNumber),
            new XAttribute("Status", one.IsWon),
            new XAttribute("totalMove", one.TotalMoves),
            new XAttribute("remainingMove", one.RemainingMoves),
            new XAttribute("retryCount", one.RetryCount),
            new XAttribute("totalRescueCount", one.RescueCount),
            new XAttribute("usedPowerCount", one.UsedPowerCount),
            new XAttribute("usedBoostPowerCount", one.UsedBoostCount),
            new XAttribute(nameof(one.CoinBalance), one.CoinBalance)
        );

    private static LevelAttempt Read(XElement row)
    {
        return new LevelAttempt
        {
            LevelNumber = Number("levelNo"),
            IsWon = (string?)row.Attribute("Status") == "true",
            TotalMoves = Number("totalMove"),
            RemainingMoves = Number("remainingMove"),
            RetryCount = Number("retryCount"),
            RescueCount = Number("totalRescueCount"),
            UsedPowerCount = Number("usedPowerCount"),
            UsedBoostCount = Number("usedBoostPowerCount"),
            CoinBalance = Number(nameof(LevelAttempt.CoinBalance)),
        };

        int Number(string name) =>
            int.TryParse(
                (string?)row.Attribute(name),
                NumberStyles.Integer,
                CultureInfo.InvariantCulture,
                out var number
            )
                ? number
                : 0;
    }
}
