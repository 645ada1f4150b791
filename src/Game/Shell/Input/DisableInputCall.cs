namespace Pelloria.Game;

/// <summary>Says who has shut the input's gate, and when.</summary>
/// <param name="File">The file and line of the code that did it.</param>
/// <param name="Time">Game time.</param>
internal sealed record DisableInputCall(string File, int Line, float Time, long Frame)
{
    internal string Place => $"{Path.GetFileName(File)}:{Line}";
}
