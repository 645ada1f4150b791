using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Keeps the letters that the world has written to players, as text files in a folder. A player can read them without
/// the game, too. A world in memory has no folder, and keeps its letters in memory.
/// </summary>
public sealed class Letters(string? folder, WorldOptions options)
{
    private readonly Lock gate = new();

    /// <summary>Letters of a world without a folder, by their names. Stays empty with one.</summary>
    private readonly Dictionary<string, string> remembered = new(StringComparer.Ordinal);

    /// <summary>May come on any thread.</summary>
    public event Action<Letter>? Arrived;

    /// <param name="to">An e-mail address.</param>
    /// <param name="subject">Also in the file's name, together with the second: a letter takes the place of one that
    /// was written about the same in the same second.</param>
    /// <param name="text">What it says.</param>
    /// <param name="link">What its button does.</param>
    /// <param name="goesAfter">When a letter that holds something secret is deleted; null for others.</param>
    internal Letter Write(string to, string subject, string text, string link, TimeSpan? goesAfter = null)
    {
        var now = options.Clock();
        var name = now.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture) + $" {subject}.txt";
        var whole = LetterText.Write(to, subject, text, link, goodUntil: now + goesAfter);
        var letter = LetterText.Read(name, whole);
        Save(name, whole);
        Arrived?.Invoke(letter);
        return letter;
    }

    private void Save(string name, string whole)
    {
        lock (gate)
        {
            if (folder is null)
            {
                remembered[name] = whole;
                return;
            }

            PrivateFiles.MakeFolder(folder);
            PrivateFiles.Write(Path.Combine(folder, name), whole);
        }
    }

    /// <summary>Newest first.</summary>
    public IReadOnlyList<Letter> All()
    {
        DeleteExpired();
        lock (gate)
            return
            [
                .. Texts()
                    .OrderByDescending(one => one.Name, StringComparer.Ordinal)
                    .Select(one => LetterText.Read(one.Name, one.Text)),
            ];
    }

    internal void DeleteLettersTo(string address) => Remove(text => LetterText.IsTo(text, address));

    /// <summary>Takes away what was only good for a while.</summary>
    internal void DeleteExpired()
    {
        try
        {
            Remove(text => LetterText.IsExpired(text, options.Clock()));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Another program may hold it open: the next look tries again.
            options.Log($"An old letter cannot be taken away: {e.Message}");
        }
    }

    private void Remove(Func<string, bool> which)
    {
        lock (gate)
            foreach (var (name, text) in Texts().ToList())
            {
                if (!which(text))
                    continue;
                if (folder is null)
                    remembered.Remove(name);
                else
                    File.Delete(Path.Combine(folder, name));
            }
    }

    private IEnumerable<(string Name, string Text)> Texts()
    {
        if (folder is null)
            return remembered.Select(one => (one.Key, one.Value));
        return Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder, "*.txt").Select(path => (Path.GetFileName(path), File.ReadAllText(path)))
            : [];
    }
}
