using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps in a file how each attempt at a new level has gone. The file never leaves this machine, and the game does not
/// go by it: levels become easier by <see cref="LevelRecord.LevelRetry"/>.
/// </summary>
public sealed class AttemptHistory : Singleton<AttemptHistory>
{
    public const string FileName = "AnalyticalData.xml";

    private List<LevelAttempt> attempts = [];

    public int CountLost(int level) => attempts.Count(attempt => attempt.LevelNumber == level && !attempt.IsWon);

    public void Add(LevelAttempt attempt)
    {
        attempts.Add(attempt);
        PlayerFiles.Current.Save(FileName, TakeSnapshot);
    }

    /// <summary>
    /// Copies the attempts. The result writes them while the game goes on: after a year there are thousands, and the
    /// game would halt whenever such an attempt ends.
    /// </summary>
    private Action<Stream> TakeSnapshot()
    {
        LevelAttempt[] taken = [.. attempts];
        return file => Write(taken, file);
    }

    private static void Write(LevelAttempt[] all, Stream file)
    {
        var writeText = DocumentText.TakeSnapshot(ToDocument(all));
        writeText(file);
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
