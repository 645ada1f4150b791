using System.Text;
using Pelloria.Engine;

namespace Pelloria.Tools.PlayRecord;

/// <summary>The lines of a record that one play makes. Errors that the game logs meanwhile are among them.</summary>
internal sealed class PlayLog : IDisposable
{
    private readonly StringBuilder lines = new();

    /// <param name="board">Tells this play from the others. The line with it is the first one.</param>
    internal PlayLog(string board)
    {
        Add($"{Comparison.BoardWord} {board}");
        Log.Written += AddError;
    }

    internal void Add(string line) => lines.Append(line).Append('\n');

    private void AddError(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            Add($"error {text.Split('\n')[0]}");
    }

    public override string ToString() => lines.ToString();

    public void Dispose() => Log.Written -= AddError;
}
