namespace Pelloria.Game;

/// <summary>What <see cref="ErasureUpload.LookForRequest"/> has found in the player's row in the cloud.</summary>
internal static class ErasureElsewhere
{
    internal static bool IsRequested { get; private set; }

    /// <summary>Null also if the row names none that can be read.</summary>
    internal static DateTime? Deadline { get; private set; }

    /// <param name="deadline">As the row has it.</param>
    internal static void Note(string deadline) => (IsRequested, Deadline) = (true, ErasureDeadline.Parse(deadline));
}
