namespace Pelloria.Game;

/// <summary>A level that cannot be built, and what is wrong with it.</summary>
public sealed class LevelException(string place, string reason, Exception? cause = null) : Exception($"{place}: {reason}", cause)
{
    /// <summary>The element of the document, or the step of the read.</summary>
    public string Place { get; } = place;
}
