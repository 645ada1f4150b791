namespace Pelloria.Game;

/// <summary>What <see cref="ErasureUpload.LookForRequest"/> has found in the player's row in the cloud.</summary>
internal static class ErasureElsewhere
{
    /// <summary>In Unix seconds; null if nobody has asked.</summary>
    private static string? deadline;

    internal static bool IsRequested => deadline is not null;

    internal static string ShownDeadline => ErasureRequest.Show(ErasureRequest.ParseDeadline(deadline ?? ""));

    internal static void Note(string date) => deadline = date;
}
