namespace Pelloria.Game;

/// <summary>
/// A level cannot be built. The message says where the fault is and what is wrong there, for those who make levels.
/// </summary>
/// <param name="place">
/// The element of the document. For faults that nobody has foreseen, the step of <see cref="LevelReader.ReadLevel"/>.
/// </param>
public sealed class LevelException(string place, string reason, Exception? cause = null)
    : Exception($"{place}: {reason}", cause);
