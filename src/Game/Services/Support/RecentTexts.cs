namespace Pelloria.Game;

/// <summary>
/// Texts that have been written to the log lately, and are not to be written again. A fault may come in each frame.
/// </summary>
/// <param name="pause">All texts are forgotten after so many milliseconds.</param>
internal sealed class RecentTexts(long pause)
{
    private readonly HashSet<string> texts = [];

    /// <summary>When the texts were forgotten last, by the system's clock.</summary>
    private long since = Environment.TickCount64;

    /// <returns>False if the text was added lately.</returns>
    internal bool TryAdd(string text)
    {
        if (Environment.TickCount64 - since >= pause)
        {
            texts.Clear();
            since = Environment.TickCount64;
        }

        return texts.Add(text);
    }

    internal void Remove(string text) => texts.Remove(text);
}
