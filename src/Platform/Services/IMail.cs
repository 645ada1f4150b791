namespace Pelloria.Platform;

/// <summary>A letter to the player. Following its link does what it says.</summary>
public sealed record Letter(string Name, string To, string Subject, string Text, string Link);

/// <summary>Letters that the <see cref="World"/> on this machine has written to its players.</summary>
public interface IMail
{
    /// <summary>Newest first.</summary>
    Task<IReadOnlyList<Letter>> GetLetters();

    /// <summary>Whether the link was still good.</summary>
    Task<bool> Follow(string link);

    /// <summary>May come on any thread.</summary>
    event Action<Letter>? Arrived;
}
