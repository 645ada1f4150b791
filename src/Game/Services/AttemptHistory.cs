using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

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
            return file =>
            {
                var writeText = DocumentText.TakeSnapshot(ToDocument(taken));
                writeText(file);
            };
        });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        var document = DocumentStorage.ReadStored(FileName, isEncrypted: false);
        if (document is not null)
            attempts = [.. document.Descendants(LevelAttempt.ElementName).Select(LevelAttempt.Read)];
    }

    private static XDocument ToDocument(LevelAttempt[] all) =>
        new(new XElement("AnalyticalLevelDetails", new XElement("LevelDetails", all.Select(one => one.ToElement()))));
}
